#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "match3/board/Vector2Int.h"
#include "match3/tiles/Suit.h"
#include "match3/tiles/TileKind.h"

namespace Brannoc {

class TilePool;

/// One tile of a board. The board moves it; apart from its place it never changes.
class BaseTile {
public:
    /// What the views know it by. A tile that takes another's place may go on under its uid.
    int Uid() const noexcept { return _uid; }
    ColorType TypeIndex() const noexcept { return _color; }
    TileType SpecialTypeIndex() const noexcept { return _specialType; }
    Vector2Int Coordinates() const noexcept { return _coordinates; }

    const TileKind& Kind() const noexcept { return *_kind; }
    bool HasEffect() const noexcept { return _kind->HasEffect; }
    bool TapToTrigger() const noexcept { return _kind->TapToTrigger; }
    bool CanMove() const noexcept { return _kind->CanMove; }
    bool CanBeMatched() const noexcept { return _kind->CanBeMatched; }
    bool RemovedWhenMatched() const noexcept { return _kind->RemovedWhenMatched; }
    Brannoc::Suit Suit() const noexcept { return _suit; }

    /// Adds the tiles that this one hits when it is matched.
    void GetAdditonalMatchedTiles(const TileGrid& grid, std::vector<TilePtr>& hits) const {
        if (_kind->AddHits) _kind->AddHits(*this, grid, hits);
    }

    /// Another tile of this kind, with the same uid.
    TilePtr Clone() const;
    TilePtr Clone(Vector2Int coordinates) const;
    /// A tile to take the place of this one.
    TilePtr Replacement(const TileKind& kind, int uid, ColorType color, TileType specialType) const;

    std::string ToString() const;

private:
    friend class TileGrid;
    friend class TilePool;
    friend class TilePtr;

    const TileKind* _kind = nullptr;
    TilePool* _pool = nullptr;
    std::uint32_t _references = 0;
    int _uid = 0;
    ColorType _color = ColorType::NoColor;
    TileType _specialType = TileType::None;
    Vector2Int _coordinates;
    Brannoc::Suit _suit = Suit::None;
};

}  // namespace Brannoc
