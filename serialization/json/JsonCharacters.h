#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>

#include "core/Namespaces.h"

namespace Ovrin {

/// What is more than itself in a JSON string: a quotation mark, a backslash, a control character, or a part
/// of a character beyond ASCII.
inline bool IsSpecial(char character) noexcept {
    return static_cast<signed char>(character) < ' ' || character == '"' || character == '\\';
}

/// Of eight characters, the number before the first special one.
inline std::size_t CountPlain(std::uint64_t characters) noexcept {
    // The highest bit of each byte tells whether it is special. A borrow can only spoil the bytes above the
    // first special one.
    static_assert(std::endian::native == std::endian::little);
    constexpr std::uint64_t each = 0x0101010101010101;
    const std::uint64_t special = (((characters ^ each * '"') - each) | ((characters ^ each * '\\') - each) |
                                   (characters - each * ' ') | characters) &
                                  each * 0x80;
    return static_cast<std::size_t>(std::countr_zero(special)) / 8;
}

/// The first special character, or `end`.
inline const char* FindSpecial(const char* at, const char* end) noexcept {
    while (end - at >= 8) {
        std::uint64_t characters;
        std::memcpy(&characters, at, 8);
        const std::size_t plain = CountPlain(characters);
        at += plain;
        if (plain < 8) return at;
    }
    while (at != end && !IsSpecial(*at))
        ++at;
    return at;
}

/// Copies up to the first special character or the end, which it returns. There has to be room for eight
/// characters more than are copied.
inline const char* CopyPlain(const char* at, const char* end, char*& to) noexcept {
    while (end - at >= 8) {
        std::uint64_t characters;
        std::memcpy(&characters, at, 8);
        std::memcpy(to, &characters, 8);
        const std::size_t plain = CountPlain(characters);
        at += plain;
        to += plain;
        if (plain < 8) return at;
    }
    while (at != end && !IsSpecial(*at))
        *to++ = *at++;
    return at;
}

}  // namespace Ovrin
