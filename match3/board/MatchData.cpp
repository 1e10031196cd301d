/*
 * Records what one operation did to a board, with a set of tiles for each kind of change. The sets
 * are checked against each other as they fill: a tile cannot be both removed and modified, and an
 * added one must be in none of the other sets. A breach throws before anything is recorded.
 * `Clear` readies the record for the next operation.
 */
#include "match3/board/MatchData.h"

#include "core/errors/Errors.h"

namespace Brannoc {

bool MatchData::ModifiesGrid() const noexcept {
    return !_matchedTiles.empty() || !_removedTiles.empty() || !_modifiedTiles.empty() ||
           !_movedTiles.empty() || !_addedTiles.empty();
}

void MatchData::Clear() noexcept {
    OriginTile = nullptr;
    NoMoreMatches = false;
    for (Tiles* tiles : {&_matchedTiles, &_removedTiles, &_modifiedTiles, &_movedTiles, &_addedTiles})
        tiles->clear();
    _tileWaves.Clear();
    _additionalMatches.Clear();
}

void MatchData::CopyFrom(const MatchData& other) {
    // Without this, `Clear` would wipe the very record that is to be copied.
    if (this == &other) return;
    Clear();
    OriginTile = other.OriginTile;
    NoMoreMatches = other.NoMoreMatches;
    _matchedTiles = other._matchedTiles;
    _removedTiles = other._removedTiles;
    _modifiedTiles = other._modifiedTiles;
    _movedTiles = other._movedTiles;
    _addedTiles = other._addedTiles;
    _tileWaves = other._tileWaves;
}

void MatchData::MatchTile(const TilePtr& tile) {
    if (tile->CanBeMatched()) _matchedTiles.Add(tile);
}

void MatchData::RemoveTile(const TilePtr& tile) {
    if (_modifiedTiles.Contains(tile)) throw InvalidOperationException("Cannot delete modified tile");
    _removedTiles.Add(tile);
}

void MatchData::ModifyTile(const TilePtr& tile) {
    if (_removedTiles.Contains(tile)) throw InvalidOperationException("Cannot modify removed tile");
    _modifiedTiles.Add(tile);
}

void MatchData::MoveTile(const TilePtr& tile) {
    // The order matters: a moved tile can still be removed, but a removed one can no longer move.
    if (_removedTiles.Contains(tile)) throw InvalidOperationException("Cannot move removed tile");
    if (tile->CanMove()) _movedTiles.Add(tile);
}

void MatchData::AddTile(const TilePtr& tile) {
    for (const Tiles* tiles : {&_matchedTiles, &_removedTiles, &_modifiedTiles, &_movedTiles}) {
        if (tiles->Contains(tile)) throw InvalidOperationException("Cannot add a pre-existing tile");
    }
    _addedTiles.Add(tile);
}

void MatchData::SetTileWaves(const OrderedDictionary<TilePtr, int>& waves) {
    _tileWaves.Clear();
    std::vector<int>& uids = _tileWaves.Items();
    // Runs until every uid is placed, so waves must count from 0 up. A number without tiles gives
    // an empty list: with a in wave 0, b in 2 and c in 0, the lists are a c, none, b.
    for (int wave = 0; uids.size() < waves.size(); ++wave) {
        for (const auto& [tile, itsWave] : waves)
            if (itsWave == wave) uids.push_back(tile->Uid());
        _tileWaves.Close();
    }
}

}  // namespace Brannoc
