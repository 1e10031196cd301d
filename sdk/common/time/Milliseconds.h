#pragma once

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <limits>

#include "core/Namespaces.h"

namespace Talvera {

using Milliseconds = std::chrono::milliseconds;

/// Stops at the ends of the range: a time that is too far away never comes.
constexpr std::int64_t AddMillis(std::int64_t time, std::int64_t length) noexcept {
    using Limits = std::numeric_limits<std::int64_t>;
    std::int64_t sum = 0;
    if (!__builtin_add_overflow(time, length, &sum)) return sum;
    return length > 0 ? Limits::max() : Limits::min();
}

/// For where time-outs have 32 bits.
constexpr int ToTimeoutMs(Milliseconds timeout) noexcept {
    return static_cast<int>(std::clamp<std::int64_t>(timeout.count(), 0, std::numeric_limits<int>::max()));
}

}  // namespace Talvera
