/*
 * Turns schedules and payloads into live events and checks what comes out. Scheduled builds a
 * valid schedule that the tests then alter, and FromScheduledEvent either makes the event or
 * returns nothing. SimulatedDate sets the time against which an event's windows are judged, while
 * RecordedReports catches what gets reported about unreadable data. The remaining tests take each
 * event kind through a payload and back, and split tracking ids.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <limits>
#include <string_view>

#include "data/live-events/EventKind.h"
#include "data/live-events/FimbrelHelper.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/ScheduledEvent.h"
#include "data/live-events/TimeTable.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "data/time/TimeUtil.h"
#include "serialization/loose/LooseJson.h"
#include "serialization/loose/LooseValue.h"
#include "support/bytes/Guid.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/EventOf.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

constexpr auto Day = TimeUtil::DaysToMsLong;

// Runs from day 1 to day 3. The name matters because the report about an unreadable event quotes
// it.
ScheduledEvent Scheduled(std::string_view json = "{}") {
    ScheduledEvent scheduled;
    scheduled.Type = *Guid::TryParse("e037a12b-4a6c-48d9-a3ac-d001766b5397");
    scheduled.Name = "ask";
    scheduled.Data = ParseJson(json);
    scheduled.Start = Day;
    scheduled.End = 3 * Day;
    return scheduled;
}

TEST(FimbrelHelperTest, MakesTheEventOfTheScheduleWithThePlayersOwnTimes) {
    auto scheduled = Scheduled(R"({"reminderDays": 3, "review": 5})");
    // The adjusted times differ from day 1 and day 3, so the checks can tell them apart: Global
    // still ends on day 3, while Actual runs from day 2 to day 4.
    scheduled.AdjustedStart = 2 * Day;
    scheduled.AdjustedEnd = 4 * Day;
    const auto event = std::dynamic_pointer_cast<RateAppEvent>(FimbrelHelper::FromScheduledEvent(scheduled));
    ASSERT_TRUE(event);
    EXPECT_EQ(event->ReminderDays, 3);
    EXPECT_EQ(event->Global.UtcEndAt(), 3 * Day);
    EXPECT_EQ(event->ReviewBegin(), 2 * Day);

    // The start belongs to the window and the end does not: one millisecond before day 2 is still
    // the future, and day 4 itself is already past.
    SimulatedDate clock(2 * Day - 1);
    EXPECT_EQ(event->GetTemporality(), Temporality::Future);
    clock.Set(2 * Day);
    EXPECT_TRUE(event->IsInThe(Temporality::Present | Temporality::Future));
    EXPECT_EQ(event->Actual.EndIn(), 2 * Day);
    clock.Set(4 * Day);
    EXPECT_FALSE(event->IsInThe(Temporality::Present | Temporality::Future));
    EXPECT_EQ(event->Actual.BeginIn(), -2 * Day);

    // The clock still stands at day 4. A table whose start equals its end has no end, so it is
    // active and EndIn is empty.
    EXPECT_TRUE(TimeTable(Day, Day).IsActive());
    EXPECT_FALSE(TimeTable(Day, Day).EndIn());
    EXPECT_EQ(TimeTable(-5, std::numeric_limits<std::int64_t>::max()).UtcEndAt(),
              TimeTable::MaxValidTimestamp);
}

TEST(FimbrelHelperTest, GivesNoEventForWhatItCannotReadAndSaysWhy) {
    RecordedReports reports;
    auto unknown = Scheduled();
    unknown.Type = Guid();
    EXPECT_FALSE(FimbrelHelper::FromScheduledEvent(unknown));
    // A type that matches no event is passed over silently, unlike the unreadable schedules below.
    EXPECT_TRUE(reports.Take().empty());

    auto timeless = Scheduled();
    timeless.Start = std::numeric_limits<std::int64_t>::min();
    for (const auto& scheduled : {Scheduled("null"), Scheduled(R"({"reminderDays": "soon"})"), timeless}) {
        EXPECT_FALSE(FimbrelHelper::FromScheduledEvent(scheduled));
        // Take must also empty the record, since each of the three turns expects exactly one
        // report.
        EXPECT_THAT(reports.Take(),
                    testing::ElementsAre(testing::StartsWith("The live event 'ask' can't be read: ")));
    }
}

TEST(FimbrelHelperTest, ReadsEveryKindBackFromItsPayload) {
    for (const EventKind& kind : EventKind::All()) {
        const auto payload = FimbrelHelper::ToPayload(*kind.Read(LooseMap{{"preview", 2}}));
        const auto event = FimbrelHelper::FromPayload(payload);
        ASSERT_TRUE(event) << kind.TypeId;
        // Kinds are compared by address, so the loop has to hold a reference to the entry and not
        // a copy.
        EXPECT_EQ(&EventKind::Of(*event), &kind) << kind.TypeId;
        EXPECT_EQ(FimbrelHelper::ToPayload(*event), payload) << kind.TypeId;
    }
}

TEST(FimbrelHelperTest, SplitsOnlyATrackingIdOfThreeParts) {
    const auto event = EventOf<RateAppEvent>("{}", "XPM_a/b/c");
    EXPECT_EQ(FimbrelHelper::GetTemporalType(*event), TemporalType::Experiment);
    EXPECT_EQ(FimbrelHelper::GetTrackingInfo(*event).ScheduleTrackingId, "b");
    // With two parts there is nothing to split, and the whole id comes back.
    EXPECT_EQ(FimbrelHelper::GetTrackingInfo(*EventOf<RateAppEvent>("{}", "a/b")).ScheduleTrackingId, "a/b");
}

}  // namespace
}  // namespace Havrel
