#pragma once

#include <optional>

#include "match3/board/Match3InstanceData.h"

namespace Havrel::Rules {

/// Any swap, from the tile that makes the match; without one, any tap.
std::optional<TileSwap> FindHint(const Match3InstanceData& board, Random& random);

}  // namespace Havrel::Rules
