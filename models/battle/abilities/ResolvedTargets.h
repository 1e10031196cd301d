#pragma once

#include <variant>
#include <vector>

#include "match3/tiles/TilePtr.h"

namespace Havrel {

class IBattleCharacterModel;

/// What an ability was last aimed at, if at anything: characters, or tiles of the board.
using ResolvedTargets =
    std::variant<std::monostate, std::vector<IBattleCharacterModel*>, std::vector<Brannoc::TilePtr>>;

}  // namespace Havrel
