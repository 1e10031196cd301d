#pragma once

#include <compare>
#include <cstdint>
#include <string>

#include "support/time/TimeSpan.h"

namespace Ovrin {

/// A moment of a clock that never jumps, whatever happens to the device's time. Only differences mean
/// something, and only within one run of the program.
class MonotonicTime {
public:
    constexpr MonotonicTime() noexcept = default;
    constexpr explicit MonotonicTime(std::uint64_t timestamp) noexcept : _timestamp(timestamp) {}

    static MonotonicTime Now() noexcept;

    TimeSpan Elapsed() const noexcept { return Now() - *this; }
    std::string ToString() const { return ToText(*this - MonotonicTime()); }

    friend constexpr MonotonicTime operator+(MonotonicTime time, TimeSpan span) noexcept {
        const auto ticks = static_cast<std::uint64_t>(span.count());
        if (span >= TimeSpan::zero()) return MonotonicTime(time._timestamp + ticks);
        const std::uint64_t back = 0 - ticks;
        return MonotonicTime(back > time._timestamp ? 0 : time._timestamp - back);
    }
    /// Never earlier than the clock's own beginning.
    friend constexpr MonotonicTime operator-(MonotonicTime time, TimeSpan span) noexcept {
        const auto ticks = static_cast<std::uint64_t>(span.count());
        if (span < TimeSpan::zero()) return MonotonicTime(time._timestamp - ticks);
        return MonotonicTime(ticks > time._timestamp ? 0 : time._timestamp - ticks);
    }
    friend constexpr TimeSpan operator-(MonotonicTime left, MonotonicTime right) noexcept {
        return TimeSpan(static_cast<std::int64_t>(left._timestamp - right._timestamp));
    }
    friend constexpr auto operator<=>(MonotonicTime, MonotonicTime) noexcept = default;

private:
    std::uint64_t _timestamp = 0;
};

}  // namespace Ovrin
