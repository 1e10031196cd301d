/*
 * Puts together the rules of the game's boards: each call makes a new resolver, collapser and
 * processor, and takes the generator from the caller.
 */
#include "match3/board/GridModules.h"

#include "match3/rules/HvGridResolver.h"
#include "match3/rules/HvMatchProcessor.h"
#include "match3/rules/StandardGridCollapser.h"

namespace Brannoc {

GridModules GridModules::OfTheGame(std::shared_ptr<ITileGenerator> generator) {
    return {std::make_shared<HvGridResolver>(), std::make_shared<StandardGridCollapser>(),
            std::make_shared<HvMatchProcessor>(), std::move(generator)};
}

}  // namespace Brannoc
