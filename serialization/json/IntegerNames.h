/*
 * Gives error messages their words for integers: a table of names by type, and the message for a
 * number that doesn't fit.
 */
#pragma once

#include <cstdint>
#include <string>

#include "core/Namespaces.h"

// What messages call the types of integers.

namespace Ovrin {

// Null for types without a name, which OverflowMessage can't be used with.
template <class Integer>
inline constexpr const char* IntegerName = nullptr;
template <>
inline constexpr const char* IntegerName<std::int8_t> = "signed byte";
template <>
inline constexpr const char* IntegerName<std::uint8_t> = "byte";
template <>
inline constexpr const char* IntegerName<std::int16_t> = "short";
template <>
inline constexpr const char* IntegerName<std::uint16_t> = "unsigned short";
template <>
inline constexpr const char* IntegerName<std::int32_t> = "integer";
template <>
inline constexpr const char* IntegerName<std::uint32_t> = "unsigned integer";
template <>
inline constexpr const char* IntegerName<std::int64_t> = "long";
template <>
inline constexpr const char* IntegerName<std::uint64_t> = "unsigned long";

template <class Integer>
std::string OverflowMessage() {
    std::string message = std::string(IntegerName<Integer>) + " value overflow.";
    // The names begin with a lowercase ASCII letter, which has a fixed distance from its capital:
    // "short" gives "Short value overflow."
    message[0] = static_cast<char>(message[0] - 'a' + 'A');
    return message;
}

}  // namespace Ovrin
