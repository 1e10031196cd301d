#pragma once

#include <array>
#include <span>
#include <utility>

#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/AnimationCurve.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/features/battle-view/board/TileVisuals.h"
#include "game/services/graphics/passes/CustomLight2D.h"
#include "match3/board/Vector2Int.h"
#include "match3/tiles/TilePtr.h"

namespace Havrel {

/// One gem on the board. Its routines are empty when there is no clip to play.
class TileView final : public Component {
public:
    Wired<SpriteRenderer> GemRenderer;
    Wired<SpriteRenderer> Glow;
    /// What the clips light as the gem burns, for all around it.
    Wired<CustomLight2D> Light;
    /// One for each side that light comes from.
    std::array<Wired<SpriteRenderer>, 4> Relief;
    Wired<ClipPlayer> Player;
    /// Shines behind special tiles.
    Wired<SpriteRenderer> SpecialAura;

    const TilePtr& Tile() const noexcept { return _tile; }
    /// Where it lies or is heading. Its tile may be further on.
    Vector2Int Cell;

    void Dress(TilePtr tile, const TileVisuals& visuals, Color lightColor);
    void Reset();
    /// Shows what falls on it from these.
    void CatchLight(std::span<const CustomLight2D* const> lights);

    /// From one local place to another. A later move takes over, and a speed of 0 arrives at once.
    Routine Move(Vector3 from, Vector3 to, float speed, float delay, const AnimationCurve* bounce);

    Routine PlayActivateAnimation(Handler<> softCompleted, float speed);
    Routine PlayRemoveAnimation(float speed) { return Play(_visuals.RemoveAnimation, speed); }
    Routine PlayConvertAnimation(float speed) { return Play(_visuals.ConvertAnimation, speed); }
    Routine PlaySpecialSpawnAnimation(float speed) { return Play(_visuals.SpecialSpawnAnimation, speed); }
    Routine PlayBoardSpawnAnimation() { return Play(_visuals.BoardSpawnAnimation, 1); }
    Routine PlayHintTapAnimation() { return Play(_visuals.HintTapAnimation, 1); }
    Routine PlayHintSwapAnimation(Vector2Int from, Vector2Int to);

    /// For the activation clip to call.
    void TileActivationSoftCompleted() { std::exchange(_onSoftCompleted, nullptr)(); }

private:
    Routine Play(const TileVisuals::Clip& clip, float speed);
    Routine DoPlay(TileVisuals::Clip clip, float speed, int life);

    TilePtr _tile;
    TileVisuals _visuals;
    Handler<> _onSoftCompleted;
    // Counted up, to end the routines of an earlier move or an earlier tile.
    int _move = 0;
    int _life = 0;
};

}  // namespace Havrel
