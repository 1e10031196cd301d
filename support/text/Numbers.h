#pragma once

#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

// Numbers and their texts, the same on every device whatever its language.

namespace Ovrin {

/// Drops the fraction. Out of range gives the nearest integer, not-a-number gives 0.
template <std::integral Integer, std::floating_point Floating>
constexpr Integer SaturatingCast(Floating value) noexcept {
    using Limits = std::numeric_limits<Integer>;
    constexpr Floating beyond = 2 * static_cast<Floating>(std::uint64_t{1} << (Limits::digits - 1));
    if (value != value) return 0;
    if (value >= beyond) return Limits::max();
    if (value <= static_cast<Floating>(Limits::min())) return Limits::min();
    return static_cast<Integer>(value);
}

/// The fewest digits that read back to the same value: 0.1, 1E-05, 1.5E+20, NaN, -Infinity.
std::string ToText(double value);
std::string ToText(float value);

/// Booleans read True and False.
template <std::integral Integer>
std::string ToText(Integer value) {
    if constexpr (std::same_as<Integer, bool>) {
        return value ? "True" : "False";
    } else {
        return std::to_string(value);
    }
}

/// Reads a whole text as a number. White space around it and a sign are allowed, for floating types also a
/// fraction, an exponent and commas between the digits. None when it is no number or out of the type's range.
/// There is one for each arithmetic type.
template <class Number>
std::optional<Number> TryParse(std::string_view text);

/// Like `TryParse`, but throws a FormatException or OverflowException.
template <class Number>
Number Parse(std::string_view text);

}  // namespace Ovrin
