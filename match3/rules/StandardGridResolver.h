#pragma once

#include "match3/rules/IGridResolver.h"

namespace Brannoc {

/// Matches runs of three or more tiles of one suit, across or up and down.
class StandardGridResolver : public IGridResolver {
public:
    static constexpr int MinCount = 3;

    StandardGridResolver() = default;

    void ResolveGrid(const TileGrid& grid, TileGroups& groups) const override;
    bool SwapCreatesMatch(const TileGrid& grid, const TileSwap& swap) const override;
    bool TileCreatesMatch(const TileGrid& grid, const BaseTile& tile, Vector2Int at,
                          bool backwardsOnly = false) const override;
    int GetTileInitialMatchCount(const TileGrid& grid, const BaseTile& tile) const override;

protected:
    explicit StandardGridResolver(bool squaresMatch) : _squaresMatch(squaresMatch) {}

private:
    bool _squaresMatch = false;
};

}  // namespace Brannoc
