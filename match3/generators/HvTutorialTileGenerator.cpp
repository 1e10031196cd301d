/*
 * Fills boards as the current tutorial step says: by cell for a first board, from a queue of
 * colours after a forced move, and by weight otherwise. `BeginTiles` reads the step,
 * `GenerateTile` uses it up, and `EndTiles` tells the tutorial. The queue may last for several
 * refills.
 */
#include "match3/generators/HvTutorialTileGenerator.h"

#include "core/errors/Errors.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "data/StartBattleTutorialStep.h"
#include "match3/generators/EmptyCell.h"
#include "serialization/records/RecordCast.h"

namespace Brannoc {
namespace {

ColorType ScriptedColor(const Havrel::StartBattleTutorialStep& step, Vector2Int at) {
    const auto columns = static_cast<int>(step.StartGrid.size());
    // The script holds columns of rows; a board larger than the script throws.
    if (at.X >= columns || at.Y >= static_cast<int>(step.StartGrid[at.X]->size()))
        throw IndexOutOfRangeException();
    return (*step.StartGrid[at.X])[at.Y];
}

}  // namespace

void HvTutorialTileGenerator::BeginTiles(const TileGrid&) {
    const auto step = _tutorial ? _tutorial->GetCurrentTutorialStep() : nullptr;
    _startBattle = RecordCast<Havrel::StartBattleTutorialStep>(step);
    const auto* forcedAction = RecordCast<Havrel::ForcedBattleActionTutorialStep>(step.get());
    // A queue already begun goes on: of 5 colours, a refill of 3 leaves 2 for the next.
    if (forcedAction && !_replacingTiles)
        _replacingTiles.emplace(forcedAction->SpawnTiles.begin(), forcedAction->SpawnTiles.end());
}

TilePtr HvTutorialTileGenerator::GenerateTile(const EmptyCell& cell, Random& random) {
    constexpr int Attempts = 10;
    // What is prescribed may match, and is meant to.
    const bool isPrescribed = _startBattle || _replacingTiles;
    for (int attempt = 1;; ++attempt) {
        TilePtr tile = DrawTile(cell, random);
        // The tenth draw stands even if it matches. Prescribed tiles must pass at once, as another
        // try would take a further colour from the queue.
        if (isPrescribed || attempt == Attempts || !cell.WouldMatch(*tile)) return tile;
    }
}

TilePtr HvTutorialTileGenerator::DrawTile(const EmptyCell& cell, Random& random) {
    ColorType color;
    if (_startBattle) {
        color = ScriptedColor(*_startBattle, cell.At);
    } else if (_replacingTiles && !_replacingTiles->empty()) {
        color = _replacingTiles->front();
        _replacingTiles->pop_front();
    } else {
        return GenerateNewTile(cell.Grid, random, NextTileUid);
    }
    return cell.Grid.MakeTile(DefaultTile, NextTileUid, color, TileType::None);
}

void HvTutorialTileGenerator::EndTiles(const std::vector<TilePtr>& tiles) {
    // A queue holds the report back until it is empty and tiles have come; without one, each call
    // reports.
    if (_replacingTiles && (tiles.empty() || !_replacingTiles->empty())) return;
    // Dropped before the tutorial is told, since `BeginTiles` takes new colours only when no queue
    // is there.
    _replacingTiles.reset();
    if (_tutorial) _tutorial->OnGridAction();
}

}  // namespace Brannoc
