#pragma once

#include <span>
#include <vector>

#include "core/errors/Errors.h"

namespace Talvera {

/// Adds the other's entries. For a key that both have, `resolve(own, other)` gives the value.
template <class Map, class Resolver>
void Merge(Map& self, Map other, Resolver resolve) {
    for (auto& [key, value] : other)
        self.Set(key, self.Contains(key) ? resolve(self[key], value) : std::move(value));
}

/// A resolver for maps of lists.
inline constexpr auto ListMergeResolver = []<class List>(List first, const List& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
};

/// Runs of this many; the last may be shorter.
template <class T>
std::vector<std::span<const T>> Partition(std::span<const T> values, std::size_t chunkSize) {
    if (chunkSize == 0) throw ArgumentOutOfRangeException("chunkSize");
    std::vector<std::span<const T>> chunks;
    for (; !values.empty(); values = values.subspan(chunks.back().size()))
        chunks.push_back(values.first(std::min(chunkSize, values.size())));
    return chunks;
}

}  // namespace Talvera
