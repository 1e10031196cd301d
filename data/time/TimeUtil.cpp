/*
 * Tells the game's time and formats timestamps. A shared offset decides which clock is read: 0
 * means the device's date, anything else is added to the steady clock.
 */
#include "data/time/TimeUtil.h"

#include <atomic>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "support/time/WallClock.h"

namespace Havrel {

namespace {

std::atomic<std::int64_t> offsetMs = 0;

}  // namespace

std::int64_t TimeUtil::GetUtcUnixTimestampMs() {
    // Read once, so that the test and the sum use the same value even if another thread sets it
    // meanwhile. With an offset of 1000000 and a steady clock at 5000 ms the result is 1005000.
    const std::int64_t offset = offsetMs;
    if (offset == 0) return WallClock::NowMs();
    const TimeSpan steady = WallClock::Steady() - MonotonicTime();
    return std::chrono::floor<std::chrono::milliseconds>(steady).count() + offset;
}
std::int64_t TimeUtil::GetTimeOffsetMs() noexcept { return offsetMs; }
void TimeUtil::SetTimeOffsetMs(std::int64_t offset) noexcept { offsetMs = offset; }

std::int64_t TimeUtil::GetUtcUnixTimestampMs(std::chrono::system_clock::time_point time) noexcept {
    // Truncates towards zero, so moments before the epoch round up to it.
    return std::chrono::duration_cast<std::chrono::milliseconds>(time - UtcEpoch).count();
}

std::string TimeUtil::FormatTimestamp(std::int64_t ms) {
    using namespace std::chrono;
    constexpr sys_time<milliseconds> first = sys_days(year(1) / 1 / 1);
    constexpr sys_time<milliseconds> end = sys_days(year(10000) / 1 / 1);
    const sys_time<milliseconds> instant{milliseconds(ms)};
    // These bounds keep the year at four digits, on which the fixed prefix cut off by
    // FormatTimestampShort relies.
    if (instant < first || instant >= end) throw ArgumentOutOfRangeException("ms");

    // Rounding down keeps the time of day positive before 1970: -1 ms becomes 1969-12-31 23:59:59.
    const sys_days day = floor<days>(instant);
    const year_month_day date = day;
    const hh_mm_ss time(floor<seconds>(instant - day));
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", static_cast<int>(date.year()),
                       static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()),
                       time.hours().count(), time.minutes().count(), time.seconds().count());
}

std::string TimeUtil::FormatTimestampShort(std::int64_t ms) {
    return FormatTimestamp(ms).substr(std::string_view("yyyy-MM-dd ").size());
}

}  // namespace Havrel
