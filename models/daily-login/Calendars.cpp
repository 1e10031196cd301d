/*
 * Decides what a player can collect from a daily login calendar, using the calendar's design, its
 * saved state and the current time. The time of the last claim and the hour at which the calendar
 * begins tell whether a new day has opened, and the day to show follows from that.
 */
#include "models/daily-login/Calendars.h"

#include "data/CalendarEventState.h"
#include "data/EventsState.h"
#include "data/time/TimeUtil.h"
#include "support/collections/Empty.h"

namespace Havrel::Calendars {
namespace {

// In UTC. The division drops the minutes, so 25.5 hours after the epoch gives 1.
int HourOfDay(std::int64_t timestamp) { return static_cast<int>(timestamp / TimeUtil::HoursToMsLong % 24); }

}  // namespace

const std::string& IdOf(const CalendarFimbrelEvent& calendar) {
    if (calendar.Token) return calendar.Token->TokenId;
    return Empty;
}

CalendarEventState StateOf(const CalendarFimbrelEvent& calendar, const EventsState& events) {
    const auto* const state = events.CalendarEventStates.FindObject(IdOf(calendar));
    return state ? *state : CalendarEventState();
}

bool IsClaimAvailable(std::int64_t timestamp, int resetHour) {
    // Gives 1 to 24 hours of waiting. Adding 46 keeps the sum positive and, with the final 1, aims
    // at the hour before the reset. With a reset at 10, a claim at 14 waits 42 % 24 + 1 = 19
    // hours, until 9; a claim at 9 waits 24.
    const int hours = (resetHour - HourOfDay(timestamp) + 46) % 24 + 1;
    return TimeUtil::GetUtcUnixTimestampMs() - hours * TimeUtil::HoursToMsLong >= timestamp;
}

bool IsClaimed(const CalendarFimbrelEvent& calendar, const CalendarEventState& state) {
    return state.Completed || !IsClaimAvailable(state.LastTimestamp, HourOfDay(calendar.Global.UtcBeginAt()));
}

int TodayIndex(const CalendarFimbrelEvent& calendar, const CalendarEventState& state) {
    // The count already includes today's reward once it is claimed. After three claims this gives
    // 2 until the next day opens, then 3.
    return state.RewardsClaimed - (IsClaimed(calendar, state) ? 1 : 0);
}

bool IsPrerequisiteCompleted(const CalendarFimbrelEvent& calendar, const EventsState& events) {
    if (!calendar.Prerequisite || calendar.Prerequisite->TokenId.empty()) return true;
    const auto* const state = events.CalendarEventStates.FindObject(calendar.Prerequisite->TokenId);
    return state && state->Completed;
}

}  // namespace Havrel::Calendars
