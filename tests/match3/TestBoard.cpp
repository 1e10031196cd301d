/*
 * Builds the board and starts the generator's uids at the tile count, past those a diagram gives.
 */
#include "tests/match3/TestBoard.h"

namespace Brannoc {

TestBoard::TestBoard(Brannoc::TileGrid grid, int seed)
    : Match3InstanceData(std::move(grid), GridModules::OfTheGame(std::make_shared<HvTileGenerator>()),
                         Ovrin::Random(seed)) {
    Generator().NextTileUid = static_cast<int>(TileGrid.Tiles().size());
}

}  // namespace Brannoc
