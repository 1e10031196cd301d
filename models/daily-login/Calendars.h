#pragma once

#include <cstdint>
#include <string>

#include "data/live-events/rewards/CalendarFimbrelEvent.h"

namespace Havrel {

struct CalendarEventState;
struct EventsState;

/// The rules of the daily login calendars.
namespace Calendars {

const std::string& IdOf(const CalendarFimbrelEvent& calendar);
/// That of a calendar which has never been collected from is empty.
CalendarEventState StateOf(const CalendarFimbrelEvent& calendar, const EventsState& events);

/// The next day opens in the hour before the reset hour, at the minute of the last claim, and within a day of
/// it.
bool IsClaimAvailable(std::int64_t timestamp, int resetHour);
/// There is nothing to collect now.
bool IsClaimed(const CalendarFimbrelEvent& calendar, const CalendarEventState& state);
/// The day to collect, or else the last one collected; from 0.
int TodayIndex(const CalendarFimbrelEvent& calendar, const CalendarEventState& state);
bool IsPrerequisiteCompleted(const CalendarFimbrelEvent& calendar, const EventsState& events);

}  // namespace Calendars

}  // namespace Havrel
