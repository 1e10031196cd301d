/*
 * Keeps one bit for each place in two 64-bit words, so that sets are tested, counted and
 * subtracted without allocating.
 */
#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>

#include "core/Namespaces.h"

namespace Ovrin {

/// Some of a record's fields, by their places in its type.
class FieldSet {
public:
    // `IsEmpty` and `Count` name both words outright, so they have to change along with this
    // number.
    static constexpr std::size_t Capacity = 128;

    // Place 70 is bit 6 of word 1. The place has to be below `Capacity`; nothing checks it here.
    constexpr void Add(std::size_t place) noexcept { _words[place / 64] |= std::uint64_t{1} << place % 64; }

    constexpr bool Contains(std::size_t place) const noexcept { return _words[place / 64] >> place % 64 & 1; }

    constexpr bool IsEmpty() const noexcept { return (_words[0] | _words[1]) == 0; }
    constexpr std::size_t Count() const noexcept {
        return static_cast<std::size_t>(std::popcount(_words[0]) + std::popcount(_words[1]));
    }

    constexpr FieldSet Without(const FieldSet& other) const noexcept {
        FieldSet left = *this;
        for (std::size_t i = 0; i < left._words.size(); ++i)
            left._words[i] &= ~other._words[i];
        return left;
    }

private:
    std::array<std::uint64_t, Capacity / 64> _words{};
};

}  // namespace Ovrin
