#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Finds positions by hash. It takes no part in comparing what stands at them.
class HashIndex {
public:
    using Position = std::uint32_t;
    static constexpr Position None = ~Position{0};

    /// Nothing has been indexed since the last `Clear`.
    bool IsOff() const noexcept { return _cells.empty(); }
    bool HasRoomFor(std::size_t count) const noexcept { return count * 3 <= _cells.size() * 2; }

    /// Starts anew, with room for so many. The memory it has grown stays, here and in `Clear`.
    void Restart(std::size_t count);
    void Clear() noexcept { _cells.clear(); }

    /// The first position with this hash that `isRight` accepts, or `None`.
    template <class Predicate>
    Position Find(std::size_t hash, Predicate isRight) const {
        const std::uint32_t tag = TagOf(hash);
        for (std::size_t cell = HomeOf(tag);; cell = After(cell)) {
            const auto [position, itsTag] = _cells[cell];
            if (position == None || (itsTag == tag && isRight(position))) return position;
        }
    }

    void Add(std::size_t hash, Position position) noexcept;
    void Remove(std::size_t hash, Position position) noexcept;

private:
    struct Cell {
        Position At = None;
        std::uint32_t Tag = 0;
    };

    // Many hashes are the number itself: the multiplication spreads them over the upper bits.
    static std::uint32_t TagOf(std::size_t hash) noexcept {
        return static_cast<std::uint32_t>((hash * 0x9E3779B97F4A7C15) >> 32);
    }
    std::size_t HomeOf(std::uint32_t tag) const noexcept { return tag >> _shift; }
    std::size_t After(std::size_t cell) const noexcept { return (cell + 1) & (_cells.size() - 1); }

    std::vector<Cell> _cells;
    int _shift = 0;
};

}  // namespace Ovrin
