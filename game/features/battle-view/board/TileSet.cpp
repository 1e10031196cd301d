/*
 * Looks up what a tile is drawn with by colour, type or impact, and checks each index against its
 * array, so an odd value gives a fallback or null and never reads past the end.
 */
#include "game/features/battle-view/board/TileSet.h"

namespace Havrel {

namespace {

const TileSet::OfColor* Find(const TileSet& set, ColorType color) {
    // A negative value turns into a huge unsigned one, so the single comparison below rejects it
    // too.
    const auto index = static_cast<std::size_t>(color);
    return index < set.Colors.size() ? &set.Colors[index] : nullptr;
}

}  // namespace

const TileVisuals& TileSet::GetVisuals(TileType type, ColorType color) const {
    const OfColor* const of = Find(*this, color);
    const auto index = static_cast<std::size_t>(type);
    // Looks the same in every colour, so it doesn't depend on whether the colour was found.
    if (type == TileType::Morvokh) return MorvokhVisuals;
    return of && index < of->Visuals.size() ? of->Visuals[index] : FallbackVisuals;
}

Color TileSet::GetProjectileColor(ColorType color) const {
    const OfColor* const of = Find(*this, color);
    return of ? of->Projectile : Color::White();
}

TileProjectile* TileSet::GetProjectile(ColorType color, bool isHoming) const {
    const OfColor* const of = Find(*this, color);
    return of ? (isHoming ? of->HomingProjectile : of->BasicProjectile).Get() : nullptr;
}

ProjectileImpactView* TileSet::GetProjectileImpact(ColorType color, ImpactType impactType) const {
    const OfColor* const of = Find(*this, color);
    const auto index = static_cast<std::size_t>(impactType);
    // Null stands both for an index out of range and for an impact that was never assigned.
    return of && index < of->Impacts.size() ? of->Impacts[index].Get() : nullptr;
}

}  // namespace Havrel
