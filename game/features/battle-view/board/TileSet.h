#pragma once

#include <array>
#include <memory>

#include "battle/playback/payloads/ImpactType.h"
#include "core/life/Ref.h"
#include "data/ColorType.h"
#include "data/TileType.h"
#include "engine/math/Color.h"
#include "game/features/battle-view/board/TileProjectile.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle-view/board/TileVisuals.h"
#include "game/ui/timelines/ProjectileImpactView.h"

namespace Havrel {

class SpecialTileVfx;

/// All that the board is drawn with. What isn't one of the five colours gets the fallback, or nothing.
struct TileSet {
    static constexpr int ColorCount = 5;
    static constexpr int TypeCount = static_cast<int>(TileType::Morvokh) + 1;
    static constexpr int ImpactCount = static_cast<int>(ImpactType::Blocked) + 1;

    struct OfColor {
        Color Projectile;
        std::array<TileVisuals, TypeCount> Visuals;
        Ref<TileProjectile> BasicProjectile;
        Ref<TileProjectile> HomingProjectile;
        std::array<Ref<ProjectileImpactView>, ImpactCount> Impacts;
    };

    const TileVisuals& GetVisuals(TileType type, ColorType color) const;
    Color GetProjectileColor(ColorType color) const;
    TileProjectile* GetProjectile(ColorType color, bool isHoming) const;
    ProjectileImpactView* GetProjectileImpact(ColorType color, ImpactType impactType) const;

    Ref<TileView> Prefab;
    std::array<OfColor, ColorCount> Colors;
    TileVisuals FallbackVisuals;
    TileVisuals MorvokhVisuals;
    /// By the type of the tile; null for those without an effect.
    std::array<std::shared_ptr<const SpecialTileVfx>, TypeCount> SpecialVfx;
};

}  // namespace Havrel
