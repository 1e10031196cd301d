#pragma once

#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/services/graphics/scene/LayerOrderingByZPositionComponent.h"

namespace Havrel {

/// The mark on the floor that tells an enemy's colour and the columns in which it can be hit.
class BattleEnemyHitzone final : public Component {
public:
    Wired<SpriteRenderer> Base;
    Wired<SpriteRenderer> Highlight;
    Wired<ClipPlayer> Animation;
    Wired<LayerOrderingByZPositionComponent> Ordering;

    void SetBaseColor(Color color) const { Base->SetColor(color); }
    void SetHighlightColor(Color color) const { Highlight->SetColor(color); }
    void PlaySpawnAnimation() const { Animation->Play("Spawn"); }
    Routine PlayDeathAnimation() const { return Animation->Play("Death"); }
};

}  // namespace Havrel
