#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

#include "support/text/Numbers.h"

namespace Havrel::BattleMath {

inline constexpr int Factor = 10000;

constexpr int Saturate(std::int64_t value) noexcept {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(value, Limits::min(), Limits::max()));
}

/// What a formula gave, in whole points. Infinity counts as the least, so that a division by zero hurts
/// nobody.
constexpr int ToAmount(double value) noexcept {
    if (value == std::numeric_limits<double>::infinity()) return std::numeric_limits<int>::min();
    return SaturatingCast<int>(value);
}

/// A share of the value, to four decimals of the share.
constexpr int GetPercentage(int value, double share) noexcept {
    return Saturate(std::int64_t{value} * ToAmount(share * Factor) / Factor);
}

constexpr int AddPercentage(int value, double share) noexcept {
    return Saturate(std::int64_t{value} + GetPercentage(value, share));
}

}  // namespace Havrel::BattleMath
