#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "support/time/TimeSpan.h"

namespace Ovrin {

/// A moment of the calendar, in UTC.
using DateTime = std::chrono::sys_time<TimeSpan>;

inline constexpr DateTime EarliestDateTime = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
inline constexpr DateTime LatestDateTime =
    DateTime(std::chrono::sys_days(std::chrono::year(10'000) / 1 / 1)) - TimeSpan(1);

/// Milliseconds since 1970. What lies outside the years 1 to 9999 gives the nearest moment within them, so
/// that no time from outside overflows a calculation.
DateTime FromUnixTimestamp(std::int64_t milliseconds) noexcept;
constexpr std::int64_t ToUnixTimestamp(DateTime time) noexcept {
    return std::chrono::duration_cast<std::chrono::milliseconds>(time.time_since_epoch()).count();
}

/// ISO 8601 with all the digits there are: 2024-02-29T13:05:00.0000000Z.
std::string ToIsoText(DateTime time);

/// Takes a date alone or with a time, whose seconds and fraction may be left out. A time without an offset is
/// in UTC.
std::optional<DateTime> TryParseIsoText(std::string_view text);

}  // namespace Ovrin
