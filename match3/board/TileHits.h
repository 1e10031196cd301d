#pragma once

#include <span>

#include "match3/board/PackedLists.h"
#include "match3/tiles/TilePtr.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

/// Which tiles hit which others when they were matched.
class TileHits {
public:
    /// The tiles that one hit, none for most.
    std::span<const TilePtr> Of(const TilePtr& tile) const {
        const std::size_t* hits = _indices.Find(tile);
        return hits ? _hits[*hits] : std::span<const TilePtr>();
    }

    /// Finds what a tile hits on a board, unless that is known.
    void Add(const TilePtr& tile, const TileGrid& grid) {
        if (!_indices.TryAdd(tile, _hits.size())) return;
        tile->GetAdditonalMatchedTiles(grid, _hits.Items());
        _hits.Close();
    }

    void Clear() noexcept {
        _indices.clear();
        _hits.Clear();
    }

private:
    OrderedDictionary<TilePtr, std::size_t> _indices;
    PackedLists<TilePtr> _hits;
};

}  // namespace Brannoc
