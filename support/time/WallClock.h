#pragma once

#include <chrono>
#include <cstdint>

#include "support/time/DateTime.h"
#include "support/time/MonotonicTime.h"

namespace Ovrin {

/// The device's date and time of day. Everything that wants them asks here, so that a test can move them for
/// the client and the stand-in at once. Any thread may ask.
class WallClock {
public:
    /// In milliseconds since 1970-01-01 00:00:00 UTC.
    static std::int64_t NowMs() noexcept;
    static DateTime Now() noexcept { return FromUnixTimestamp(NowMs()); }

    /// For time-outs and the like: it passes as the date does, but doesn't jump when that is set.
    static MonotonicTime Steady() noexcept;

    /// How far the device's own time zone is ahead of UTC at the moment.
    static std::chrono::minutes ZoneOffset() noexcept;
};

/// While it exists, the wall clock shows this date in the zone UTC, and moves only with the frames or when
/// told to: a day passes in a moment. There is one at a time. It may outlast several frame loops.
class SimulatedDate {
public:
    explicit SimulatedDate(std::int64_t nowMs);
    SimulatedDate(const SimulatedDate&) = delete;
    SimulatedDate& operator=(const SimulatedDate&) = delete;
    ~SimulatedDate();

    /// Both do nothing while the date is the real one.
    static void Set(std::int64_t nowMs) noexcept;
    static void Advance(std::chrono::duration<double> time) noexcept;
};

}  // namespace Ovrin
