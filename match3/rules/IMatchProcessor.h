#pragma once

#include <optional>

#include "match3/board/TileSwap.h"
#include "match3/rules/TileGroups.h"
#include "support/random/Random.h"

namespace Brannoc {

class TileGrid;
struct ProcessorResults;

/// Decides what becomes of the tiles that match.
class IMatchProcessor {
public:
    virtual ~IMatchProcessor() = default;

    /// May merge the groups and change their order. The swap is the move of the player that made the match.
    virtual void ProcessMatches(const TileGrid& grid, TileGroups& groups, ProcessorResults& results,
                                const std::optional<TileSwap>& swap, Random& random) const = 0;
};

}  // namespace Brannoc
