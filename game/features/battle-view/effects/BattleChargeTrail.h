#pragma once

#include "core/events/Event.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {

/// The streak from a matched gem to the portrait that it charges.
class BattleChargeTrail final : public Component {
public:
    Wired<SpriteRenderer> TrailRenderer;
    Wired<ClipPlayer> Animation;
    /// Its length at scale 1.
    float ScaleFactor = 10;
    Event<> OnTrailHit;

    /// Plays at once; `onAnimationEnd` runs once.
    Routine Initialize(Vector3 start, Vector3 end, Color color, Handler<> onAnimationEnd) {
        Transform& place = *GetTransform();
        const Vector3 direction = end - start;
        place.SetPosition(start);
        place.SetLocalScale({place.LocalScale().X, direction.Length() / ScaleFactor, place.LocalScale().Z});
        place.SetRotation(Quaternion::Euler(0, 0, ToDegrees(std::atan2(-direction.X, direction.Y))));
        TrailRenderer->SetColor(color);
        return Animation->Play(Animation->DefaultClip, std::move(onAnimationEnd));
    }
};

}  // namespace Havrel
