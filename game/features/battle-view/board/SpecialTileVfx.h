#pragma once

#include <vector>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/math/Color.h"
#include "game/features/battle-view/board/BattleVfxInstance.h"
#include "match3/board/Vector2Int.h"

namespace Havrel {

class GridView;

/// Shows what a special tile hits.
class SpecialTileVfx : public Trackable {
public:
    struct Activation {
        Ref<GridView> Grid;
        Vector2Int Cell;
        Color Tint;
        float Speed;
        std::vector<Vector2Int> HitCells;
    };

    /// Ends when the cascade may go on. What it has started plays to its end by itself.
    virtual Routine PlayAnimation(Activation activation) const = 0;
};

/// Beams along the row, the column or both, wherever there are cells to cross.
class BeamTileVfx final : public SpecialTileVfx {
public:
    bool IsHorizontal = false;
    bool IsVertical = false;
    Ref<BattleVfxInstance> OneTilePrefab;
    Ref<BattleVfxInstance> TwoTilesPrefab;

    Routine PlayAnimation(Activation activation) const override;
};

/// A glow on the bomb, bridges to the cells that it hits, and glows on those.
class ColorTileVfx final : public SpecialTileVfx {
public:
    float GrabDelay = 0.04f;
    Ref<BattleVfxInstance> SourceGlowPrefab;
    Ref<BattleVfxInstance> TargetGlowPrefab;
    Ref<BattleVfxInstance> SmallBridgePrefab;
    Ref<BattleVfxInstance> MediumBridgePrefab;
    Ref<BattleVfxInstance> LongBridgePrefab;

    Routine PlayAnimation(Activation activation) const override;

private:
    void StartBridge(const Activation& activation, Vector2Int target) const;
};

}  // namespace Havrel
