#pragma once

#include <vector>

#include "match3/rules/IMatchProcessor.h"
#include "match3/rules/TileGroups.h"

namespace Brannoc {

/// Removes the tiles that match and all that they hit. A large enough group leaves a special tile behind, in
/// the place of one of its own.
class StandardMatchProcessor : public IMatchProcessor {
public:
    static constexpr int CrossCreationCount = 4;
    static constexpr int ColorMatchCreationCount = 5;

    void ProcessMatches(const TileGrid& grid, TileGroups& groups, ProcessorResults& results,
                        const std::optional<TileSwap>& swap, Random& random) const override;

protected:
    /// The special type that a group earns, `Base` if none.
    virtual TileType GetGroupSpecialTile(TileGroup group) const;
    /// The special tile that a tile turns into, none if it can't.
    virtual TilePtr MakeSpecialTile(const BaseTile& tile, TileType specialType) const;
};

}  // namespace Brannoc
