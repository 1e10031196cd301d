#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "match3/GridController.h"
#include "match3/board/BoardText.h"
#include "match3/board/Match3InstanceData.h"
#include "match3/board/MatchData.h"
#include "match3/generators/HvTileGenerator.h"

namespace Brannoc {

/// A board under the game's rules, with the match data of its last operation.
struct TestBoard : Match3InstanceData {
    explicit TestBoard(Brannoc::TileGrid grid, int seed = 1);
    /// From a diagram.
    explicit TestBoard(std::string_view diagram) : TestBoard(ParseTileGrid(diagram)) {}

    HvTileGenerator& Generator() const { return static_cast<HvTileGenerator&>(*Modules.Generator); }

    /// Makes one of the moves that are possible and all that follows from it, until the board is at rest.
    /// Each operation on the board is reported.
    template <class Step>
    void PlayRandomMove(Ovrin::Random& player, Step onStep);

    MatchData Data;
};

template <class Step>
void TestBoard::PlayRandomMove(Ovrin::Random& player, Step onStep) {
    auto moves = GridController::GetAllTileTaps(*this);
    const auto swaps = GridController::GetAllTileSwaps(*this);
    moves.insert(moves.end(), swaps.begin(), swaps.end());
    const TileSwap move = moves.at(player.Next(static_cast<int>(moves.size())));
    if (move.FromCoord == move.ToCoord) {
        GridController::UseTileEffect(*this, move.FromCoord, Data, true);
    } else {
        GridController::SwapTiles(*this, move, Data);
        onStep();
        GridController::ProcessGrid(*this, Data, true, move);
    }
    onStep();
    do {
        GridController::ProcessGrid(*this, Data, true);
        onStep();
        if (Data.NoMoreMatches) {
            GridController::ShuffleGrid(*this, Data);
            onStep();
        }
    } while (Data.ModifiesGrid());
}

/// A diagram as a board prints it.
inline std::string Drawn(std::string_view diagram) { return ToText(ParseTileGrid(diagram)); }

/// Cells one after the other: "(0, 1) (2, 3)".
template <class Tiles>
std::string CellsOf(const Tiles& tiles) {
    std::string text;
    for (const TilePtr& tile : tiles) {
        if (!text.empty()) text += ' ';
        text +=
            '(' + std::to_string(tile->Coordinates().X) + ", " + std::to_string(tile->Coordinates().Y) + ')';
    }
    return text;
}

}  // namespace Brannoc
