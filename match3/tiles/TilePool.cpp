/*
 * Hands out tiles from blocks of 64 and reuses those given back, so a block is added when none is
 * idle.
 */
#include "match3/tiles/TilePool.h"

#include "match3/tiles/TilePtr.h"

namespace Brannoc {
namespace {

// With colour 2, a kind that matches across types gets 3; one bound to special type 3 gets 1 + 2 +
// 24 = 27.
Suit SuitOf(const TileKind& kind, ColorType color, TileType specialType) {
    if (!kind.CanBeMatched) return Suit::None;
    const auto family = kind.CanMatchWithOtherType ? 0 : static_cast<unsigned>(specialType);
    return static_cast<Suit>(1 + static_cast<unsigned>(color) + 8 * family);
}

}  // namespace

TilePtr TilePool::Make(const TileKind& kind, int uid, ColorType color, TileType specialType,
                       Vector2Int coordinates) {
    if (_idle.empty()) AddBlock();
    BaseTile& tile = *_idle.back();
    _idle.pop_back();
    // TakeBack drops this count again through DropUser.
    ++_users;
    tile._kind = &kind;
    tile._pool = this;
    tile._uid = uid;
    tile._color = color;
    tile._specialType = specialType;
    tile._coordinates = coordinates;
    tile._suit = SuitOf(kind, color, specialType);
    return TilePtr(tile);
}

void TilePool::AddBlock() {
    // Room for every tile of every block, so that the push_back in TakeBack, which is noexcept,
    // never has to allocate.
    _idle.reserve((_blocks.size() + 1) * BlockSize);
    BaseTile* block = _blocks.emplace_back(std::make_unique<BaseTile[]>(BlockSize)).get();
    for (std::size_t i = BlockSize; i-- > 0;)
        _idle.push_back(block + i);
}

}  // namespace Brannoc
