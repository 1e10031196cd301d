#pragma once

#include <memory>

#include "match3/generators/ITileGenerator.h"
#include "match3/rules/IGridCollapser.h"
#include "match3/rules/IGridResolver.h"
#include "match3/rules/IMatchProcessor.h"

namespace Brannoc {

/// The rules of a board.
struct GridModules {
    std::shared_ptr<const IGridResolver> Resolver;
    std::shared_ptr<const IGridCollapser> Collapser;
    std::shared_ptr<const IMatchProcessor> Processor;
    std::shared_ptr<ITileGenerator> Generator;

    /// The rules of the game's own boards, which differ in how tiles are drawn.
    static GridModules OfTheGame(std::shared_ptr<ITileGenerator> generator);
};

}  // namespace Brannoc
