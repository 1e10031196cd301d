#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "match3/tiles/BaseTile.h"

namespace Brannoc {

/// Makes the tiles of one board, in the memory of those that nothing refers to any more. It lives on until
/// the last of its tiles is gone, however long the board has been.
class TilePool {
    struct Leave {
        void operator()(TilePool* pool) const noexcept { pool->DropUser(); }
    };

public:
    using Owner = std::unique_ptr<TilePool, Leave>;
    static Owner Create() { return Owner(new TilePool); }

    TilePtr Make(const TileKind& kind, int uid, ColorType color, TileType specialType,
                 Vector2Int coordinates);

private:
    friend class TilePtr;

    static constexpr std::size_t BlockSize = 64;

    TilePool() = default;
    void AddBlock();
    void TakeBack(BaseTile& tile) noexcept {
        _idle.push_back(&tile);  // there is room for all
        DropUser();
    }
    void DropUser() noexcept {
        if (--_users == 0) delete this;
    }

    std::vector<std::unique_ptr<BaseTile[]>> _blocks;
    std::vector<BaseTile*> _idle;
    std::size_t _users = 1;  // the board and every tile in use
};

}  // namespace Brannoc
