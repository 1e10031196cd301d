/*
 * Plays the effects of special tiles through the grid's `PlayVfx`. Beams are started all at once
 * and the routine ends without waiting. The colour effect goes in steps: a glow on the source,
 * then bridges to the hit cells one after another, then glows on those, each step holding up the
 * next.
 */
#include "game/features/battle-view/board/SpecialTileVfx.h"

#include <algorithm>
#include <memory>

#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"
#include "game/features/battle-view/board/GridView.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"

namespace Havrel {

namespace {

/// From straight up, against the clock.
float AngleOf(Vector2Int way) {
    // Rows count downwards, so up is (0, -1) and gives 0, left gives 90, down 180 and right -90.
    return ToDegrees(std::atan2(static_cast<float>(-way.X), static_cast<float>(-way.Y)));
}

// Also ends when the effect is gone, so a destroyed one can't hold up the cascade.
Routine WaitForSoftCompletion(Ref<BattleVfxInstance> vfx) {
    while (vfx && !vfx->IsSoftCompleted())
        co_yield NextFrame;
}

}  // namespace

Routine BeamTileVfx::PlayAnimation(Activation activation) const {
    const auto arm = [&](float degrees, int cellsToCross) {
        // No cells, no beam: in column 0 the arm to the left is left out. Two or more cells share
        // the longer prefab.
        if (cellsToCross > 0)
            activation.Grid->PlayVfx(cellsToCross == 1 ? OneTilePrefab : TwoTilesPrefab, activation.Cell,
                                     degrees, activation.Tint, activation.Speed);
    };
    const auto [column, row] = activation.Cell;
    if (IsHorizontal) {
        arm(0, GridView::Columns - 1 - column);
        arm(180, column);
    }
    if (IsVertical) {
        arm(90, row);
        arm(270, GridView::Rows - 1 - row);
    }
    co_return;
}

Routine ColorTileVfx::PlayAnimation(Activation activation) const {
    const auto glowAt = [&](const Ref<BattleVfxInstance>& glow, Vector2Int cell) {
        // `PlayVfx` runs as the routine is made, so the glow starts here and only the waiting is
        // left for later.
        return WaitForSoftCompletion(
            activation.Grid->PlayVfx(glow, cell, 0, activation.Tint, activation.Speed));
    };
    co_yield glowAt(SourceGlowPrefab, activation.Cell);

    std::vector<Vector2Int>& targets = activation.HitCells;
    // The source may be among its own hits; a bridge to itself would have length 0 and no
    // direction.
    std::erase(targets, activation.Cell);
    // Largest angle first, so the bridges go round clockwise, starting from straight down.
    std::ranges::stable_sort(targets, std::greater(),
                             [&](Vector2Int cell) { return AngleOf(cell - activation.Cell); });
    // Five targets go as 0, then 1 and 2, then 3 and 4: three waits, 0.12 seconds at the default
    // delay.
    for (std::size_t i = 0; i < targets.size(); ++i) {
        // The first goes alone, the others in pairs.
        if (i == 0 || i % 2 == 1) co_yield std::make_shared<WaitForSecondsEnumerator>(GrabDelay);
        StartBridge(activation, targets[i]);
    }

    std::vector<Routine> glows;
    for (const Vector2Int target : targets)
        glows.push_back(glowAt(TargetGlowPrefab, target));
    // All the glows are already running, so this lasts as long as the slowest.
    co_yield WaitForAll(glows);
}

void ColorTileVfx::StartBridge(const Activation& activation, Vector2Int target) const {
    const Vector2Int way = target - activation.Cell;
    const auto distance = static_cast<float>(way.Magnitude());
    // A target 3 across and 4 down is 5 away: it gets the long bridge at scale 5.
    const auto& original = distance <= 2   ? SmallBridgePrefab
                           : distance <= 4 ? MediumBridgePrefab
                                           : LongBridgePrefab;
    if (auto* const bridge = activation.Grid->PlayVfx(original, activation.Cell, AngleOf(way),
                                                      activation.Tint, activation.Speed))
        bridge->GetTransform()->SetLocalScale(Vector3::One() * distance);
}

}  // namespace Havrel
