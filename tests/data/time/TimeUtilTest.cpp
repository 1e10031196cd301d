/*
 * Checks the formatting of timestamps, the source of the current time and the end of timers. Time
 * comes from the device's date until an offset is set; from then on changes to that date no longer
 * move it. The offset is shared by all callers, so the test sets it back to 0.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/time/TimeUtil.h"
#include "data/time/TimerData.h"
#include "support/time/WallClock.h"

namespace Havrel {
namespace {

TEST(TimeUtil, FormatsInstantsOfTheYears1To9999) {
    // Milliseconds are cut off towards the past, so -1 belongs to the last second of 1969. The
    // last two cases are the outermost instants that can be formatted; one millisecond further
    // throws.
    const struct {
        std::int64_t Ms;
        std::string_view Text;
    } cases[] = {
        {0, "1970-01-01 00:00:00"},
        {3723000, "1970-01-01 01:02:03"},
        {-1, "1969-12-31 23:59:59"},
        {1709251199999, "2024-02-29 23:59:59"},
        {-62135596800000, "0001-01-01 00:00:00"},
        {253402300799999, "9999-12-31 23:59:59"},
    };
    for (const auto& [ms, text] : cases) {
        EXPECT_EQ(TimeUtil::FormatTimestamp(ms), text);
        EXPECT_EQ(TimeUtil::FormatTimestampShort(ms), text.substr(11));
    }
    EXPECT_THROW(TimeUtil::FormatTimestamp(-62135596800001), ArgumentOutOfRangeException);
    EXPECT_THROW(TimeUtil::FormatTimestampShort(253402300800000), ArgumentOutOfRangeException);
}

TEST(TimeUtil, GoesByTheDevicesDateUntilItKnowsBetter) {
    EXPECT_EQ(TimeUtil::GetUtcUnixTimestampMs(TimeUtil::UtcEpoch + std::chrono::microseconds(1500999)), 1500);
    const SimulatedDate clock(1999);
    EXPECT_EQ(TimeUtil::GetUtcUnixTimestampSeconds(), 1);
    // 1999 - 2999 is -1000: a start in the future gives a negative time, not 0.
    EXPECT_EQ(TimeUtil::GetElapsedMs(2999), -1000);

    TimeUtil::SetTimeOffsetMs(1);
    const std::int64_t start = TimeUtil::GetUtcUnixTimestampMs();
    // The jump of the date leaves the elapsed time at 0, but the two seconds that really pass do
    // count.
    SimulatedDate::Set(5'000'000);
    EXPECT_EQ(TimeUtil::GetElapsedMs(start), 0);
    SimulatedDate::Advance(std::chrono::seconds(2));
    EXPECT_EQ(TimeUtil::GetElapsedMs(start), 2000);
    TimeUtil::SetTimeOffsetMs(0);
    EXPECT_EQ(TimeUtil::GetUtcUnixTimestampMs(), 5'002'000);
}

TEST(TimerData, EndsAfterItsMinutes) {
    EXPECT_EQ(TimerData(90, 7).GetEndTimestamp(0), 5400000);
    // 2147483647 * 60000 + 1 fits into 64 bits only, so the minutes must be widened before they
    // are multiplied.
    EXPECT_EQ(TimerData(2147483647, 0).GetEndTimestamp(1), 128849018820001);
}

}  // namespace
}  // namespace Havrel
