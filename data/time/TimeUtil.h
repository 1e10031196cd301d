#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// What the game knows of time. Timestamps are milliseconds since 1970-01-01 00:00:00 UTC.
class TimeUtil {
public:
    static constexpr std::chrono::sys_seconds UtcEpoch{};

    static constexpr double WeekToMs = 604800000;
    static constexpr double DaysToMs = 86400000;
    static constexpr double HoursToMs = 3600000;
    static constexpr double MinutesToMs = 60000;
    static constexpr double SecondsToMs = 1000;

    static constexpr std::int64_t YearsToMsLong = 31536000000;  // of 365 days
    static constexpr std::int64_t WeeksToMsLong = 604800000;
    static constexpr std::int64_t DaysToMsLong = 86400000;
    static constexpr std::int64_t HoursToMsLong = 3600000;
    static constexpr std::int64_t MinutesToMsLong = 60000;
    static constexpr std::int64_t SecondsToMsLong = 1000;

    // Not the nearest numbers to 1/60000 and 1/3600000, but those that results have always been computed
    // with.
    static constexpr double MsToSeconds = 0.001;
    static constexpr double MsToMinutes = 1.6666666666667e-05;
    static constexpr double MsToHours = 2.7777777777778e-07;

    static constexpr int MinutesToSecondsInt = 60;

    /// The game's clock. Any thread may read it.
    static std::int64_t GetUtcUnixTimestampMs();
    /// What makes the time of `WallClock::Steady` the game's, which the player can't set then. With 0 the
    /// device's date counts.
    static std::int64_t GetTimeOffsetMs() noexcept;
    static void SetTimeOffsetMs(std::int64_t offset) noexcept;

    static std::int64_t GetUtcUnixTimestampMs(std::chrono::system_clock::time_point time) noexcept;
    static std::int64_t GetUtcUnixTimestampSeconds() { return GetUtcUnixTimestampMs() / SecondsToMsLong; }
    static std::int64_t GetElapsedMs(std::int64_t timestamp) { return GetUtcUnixTimestampMs() - timestamp; }

    /// As in "2024-02-29 23:59:59", for the years 1 to 9999.
    static std::string FormatTimestamp(std::int64_t ms);
    /// Only the time of day.
    static std::string FormatTimestampShort(std::int64_t ms);
};

}  // namespace Havrel
