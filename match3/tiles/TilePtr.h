#pragma once

#include <cstddef>
#include <functional>
#include <utility>

#include "match3/tiles/TilePool.h"

namespace Brannoc {

/// Shares a tile: it stays readable as long as anything refers to it, long after a move has taken it off the
/// board. Equal when it is the very same tile. A board and all that refers to its tiles stay on one thread.
class TilePtr {
public:
    TilePtr() noexcept = default;
    TilePtr(std::nullptr_t) noexcept {}
    explicit TilePtr(const BaseTile& tile) noexcept : _tile(const_cast<BaseTile*>(&tile)) {
        ++_tile->_references;
    }
    TilePtr(const TilePtr& other) noexcept : _tile(other._tile) {
        if (_tile) ++_tile->_references;
    }
    TilePtr(TilePtr&& other) noexcept : _tile(std::exchange(other._tile, nullptr)) {}
    TilePtr& operator=(TilePtr other) noexcept {
        std::swap(_tile, other._tile);
        return *this;
    }
    ~TilePtr() {
        if (_tile && --_tile->_references == 0) _tile->_pool->TakeBack(*_tile);
    }

    const BaseTile* Get() const noexcept { return _tile; }
    const BaseTile& operator*() const noexcept { return *_tile; }
    const BaseTile* operator->() const noexcept { return _tile; }
    explicit operator bool() const noexcept { return _tile != nullptr; }

    friend bool operator==(const TilePtr&, const TilePtr&) noexcept = default;

private:
    friend class TileGrid;

    BaseTile* _tile = nullptr;
};

}  // namespace Brannoc

template <>
struct std::hash<Brannoc::TilePtr> {
    std::size_t operator()(const Brannoc::TilePtr& tile) const noexcept {
        return std::hash<const Brannoc::BaseTile*>()(tile.Get());
    }
};
