#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>

#include "core/Namespaces.h"

namespace Ovrin {

/// The first byte that is more than itself in a JSON string: a quotation mark, a backslash, a control
/// character, or a part of a character beyond ASCII. `end` when there is none.
inline const char* FindSpecial(const char* at, const char* end) noexcept {
    // Eight bytes at once: the highest bit of each tells whether it is special. A borrow can only spoil the
    // bytes above the first special one.
    static_assert(std::endian::native == std::endian::little);
    constexpr std::uint64_t each = 0x0101010101010101;
    for (; end - at >= 8; at += 8) {
        std::uint64_t bytes;
        std::memcpy(&bytes, at, 8);
        const std::uint64_t special =
            (((bytes ^ each * '"') - each) | ((bytes ^ each * '\\') - each) | (bytes - each * ' ') | bytes) &
            each * 0x80;
        if (special) return at + std::countr_zero(special) / 8;
    }
    while (at != end && static_cast<signed char>(*at) >= ' ' && *at != '"' && *at != '\\')
        ++at;
    return at;
}

}  // namespace Ovrin
