#include "support/collections/HashIndex.h"

#include <algorithm>
#include <bit>

namespace Ovrin {

void HashIndex::Restart(std::size_t count) {
    const std::size_t size = std::bit_ceil(std::max<std::size_t>(count * 3 / 2 + 1, 16));
    _cells.assign(size, {});
    _shift = 32 - std::countr_zero(size);
}

void HashIndex::Add(std::size_t hash, Position position) noexcept {
    const std::uint32_t tag = TagOf(hash);
    std::size_t cell = HomeOf(tag);
    while (_cells[cell].At != None)
        cell = After(cell);
    _cells[cell] = {position, tag};
}

void HashIndex::Remove(std::size_t hash, Position position) noexcept {
    std::size_t hole = HomeOf(TagOf(hash));
    while (_cells[hole].At != position)
        hole = After(hole);

    // Whoever stands behind the hole moves up, unless that would put it before its home.
    const std::size_t mask = _cells.size() - 1;
    for (std::size_t cell = After(hole); _cells[cell].At != None; cell = After(cell)) {
        const std::size_t home = HomeOf(_cells[cell].Tag);
        if (((cell - home) & mask) >= ((cell - hole) & mask)) {
            _cells[hole] = _cells[cell];
            hole = cell;
        }
    }
    _cells[hole] = {};
}

}  // namespace Ovrin
