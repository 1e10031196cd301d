#pragma once

#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {

/// A pooled effect that is one clip, with a point from which those who wait may go on.
class BattleVfxInstance : public Component {
public:
    Wired<ClipPlayer> Player;
    ClipPlayer::Clip Clip;

    /// Starts at once. `onEnded` runs exactly once, whether or not anybody steps the routine. That is empty
    /// when it is skipped or has no clip, and `onEnded` then never runs.
    Routine PlayAnimation(bool skip, float speed, Handler<> onEnded);
    /// Sprites keep their alpha.
    void ApplySpriteColorOverride(Color color) const;
    /// Its clip has come to the event "SoftComplete", or to its end.
    bool IsSoftCompleted() const noexcept { return _softCompleted || !Player->IsPlaying(); }

    void OnAnimationEvent(const AnimationEvent& event) { _softCompleted |= event.Argument == "SoftComplete"; }
    void OnCreated() override;

private:
    std::vector<SpriteRenderer*> _spriteRenderers;
    std::vector<ParticleSystem*> _particleSystems;
    bool _softCompleted = false;
};

using BattleVfxInstanceBundledRef = BundledReference<BattleVfxInstance>;

}  // namespace Havrel
