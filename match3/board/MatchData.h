#pragma once

#include <utility>

#include "match3/board/TileHits.h"
#include "support/collections/OrderedSet.h"

namespace Brannoc {

/// What one operation did to a board. The tiles stand in the order in which they came into it, and stay
/// readable for as long as the record is kept.
class MatchData {
public:
    using Tiles = OrderedSet<TilePtr>;

    explicit MatchData(TilePtr originTile = {}) : OriginTile(std::move(originTile)) {}
    MatchData(MatchData&&) = default;
    MatchData& operator=(MatchData&&) = default;

    /// The tile that the operation started from, if any.
    TilePtr OriginTile;
    /// After the refill no move is left.
    bool NoMoreMatches = false;

    const Tiles& GetMatchedTiles() const noexcept { return _matchedTiles; }
    const Tiles& GetRemovedTiles() const noexcept { return _removedTiles; }
    /// Tiles that took the place of others.
    const Tiles& GetModifiedTiles() const noexcept { return _modifiedTiles; }
    const Tiles& GetMovedTiles() const noexcept { return _movedTiles; }
    const Tiles& GetAddedTiles() const noexcept { return _addedTiles; }
    bool ModifiesGrid() const noexcept;

    /// The uids of the matched tiles: first those that matched by themselves, then those that they hit, then
    /// those hit by these, and so on.
    const PackedLists<int>& TileWaves() const noexcept { return _tileWaves; }
    const TileHits& AdditionalMatches() const noexcept { return _additionalMatches; }

    void Clear() noexcept;
    /// Takes over everything but the additional matches.
    void CopyFrom(const MatchData& other);

    void MatchTile(const TilePtr& tile);
    void RemoveTile(const TilePtr& tile);
    void ModifyTile(const TilePtr& tile);
    void MoveTile(const TilePtr& tile);
    void AddTile(const TilePtr& tile);
    void SetTileWaves(const OrderedDictionary<TilePtr, int>& waves);
    void SetAdditionalMatches(TileHits&& hits) { std::swap(_additionalMatches, hits); }

private:
    Tiles _matchedTiles;
    Tiles _removedTiles;
    Tiles _modifiedTiles;
    Tiles _movedTiles;
    Tiles _addedTiles;
    PackedLists<int> _tileWaves;
    TileHits _additionalMatches;
};

}  // namespace Brannoc
