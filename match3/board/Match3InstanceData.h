#pragma once

#include <utility>
#include <vector>

#include "match3/board/GridModules.h"
#include "match3/board/TileGrid.h"
#include "match3/board/TileMove.h"
#include "match3/rules/ProcessorResults.h"
#include "match3/rules/TileGroups.h"
#include "support/random/Random.h"

namespace Brannoc {

/// One board with its rules and its random draws. A copy can be played on by itself, on the same thread: it
/// shares the rules, and with them the generator's uids.
struct Match3InstanceData {
    Match3InstanceData(Brannoc::TileGrid grid, GridModules modules, Ovrin::Random random)
        : TileGrid(std::move(grid)), Modules(std::move(modules)), Random(std::move(random)) {}

    Brannoc::TileGrid TileGrid;
    GridModules Modules;
    /// Everything random on the board and in its battle comes from here.
    Ovrin::Random Random;

    /// What the operations on the board work with. It keeps its memory from one to the next.
    struct {
        TileGroups Groups;
        ProcessorResults Results;
        std::vector<TileMove> Moves;
        std::vector<TilePtr> Tiles;
    } Workspace;

    /// Tiles that wait to take the places of others.
    std::vector<TileMove> Replacements;
};

}  // namespace Brannoc
