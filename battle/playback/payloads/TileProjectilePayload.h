#pragma once

#include "battle/playback/payloads/ImpactType.h"
#include "engine/math/Vector3.h"
#include "match3/tiles/BaseTile.h"
#include "match3/tiles/TilePtr.h"

namespace Havrel {

class IBattleCharacterModel;

/// The flight of one tile.
struct TileProjectilePayload {
    TilePtr Tile;
    Vector2Int TileCoords;
    IBattleCharacterModel* Target = nullptr;  // none for one that flies at nobody
    Havrel::ImpactType ImpactType = Havrel::ImpactType::Neutral;
    bool IsHoming = false;
    float CascadeSpeedModifier = 1;
    /// Where the flight has ended, for the impact.
    Vector3 FinalPosition{};
};

}  // namespace Havrel
