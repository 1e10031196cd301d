#pragma once

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <limits>
#include <optional>

#include "support/time/WallClock.h"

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

/// The SDK's clock: that of the device, not the game's.
class ITimeFunctions {
public:
    virtual ~ITimeFunctions() = default;

    /// Since 1970-01-01 UTC.
    virtual std::int64_t CurrentTimeMillis() const = 0;
    virtual std::optional<int> TimeZoneOffsetSeconds() const { return std::nullopt; }
};

class TimeFunctions final : public ITimeFunctions {
public:
    /// Without a time zone.
    static const TimeFunctions& Instance() {
        static const TimeFunctions instance;
        return instance;
    }

    explicit TimeFunctions(std::optional<Milliseconds> tzOffset = {}) : _tzOffset(tzOffset) {}

    std::int64_t CurrentTimeMillis() const override { return WallClock::NowMs(); }
    std::optional<int> TimeZoneOffsetSeconds() const override {
        if (!_tzOffset) return std::nullopt;
        return static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(*_tzOffset).count());
    }

private:
    std::optional<Milliseconds> _tzOffset;
};

}  // namespace Talvera
