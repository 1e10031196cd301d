/*
 * Pays out the login calendars, one day at a time. Collectable picks the live calendars that have
 * something to claim, and CollectDay grants the next day's reward and stores the new state. Both
 * claim commands must go through Collectable, since CollectDay does not check whether a claim is
 * due.
 */
#include "models/daily-login/Calendars.h"

#include "data/CalendarEventState.h"
#include "data/ClaimAllDailyLoginCalendarRewardsRequest.h"
#include "data/ClaimAllDailyLoginCalendarRewardsResponse.h"
#include "data/ClaimDailyLoginCalendarRewardRequest.h"
#include "data/ClaimDailyLoginCalendarRewardResponse.h"
#include "data/EventsState.h"
#include "data/RosterState.h"
#include "models/requirements/LiveRequirements.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {
namespace {

std::vector<std::shared_ptr<const CalendarFimbrelEvent>> Collectable(Call& call) {
    const EventsState& events = call.Own<EventsState>();
    auto calendars = LiveEvents<CalendarFimbrelEvent>(call);
    std::erase_if(calendars, [&](const auto& calendar) {
        return !Calendars::IsPrerequisiteCompleted(*calendar, events) ||
               Calendars::IsClaimed(*calendar, Calendars::StateOf(*calendar, events)) ||
               !AreRequirementsMet(call, ToRequirements(calendar->Requirements));
    });
    return calendars;
}

std::shared_ptr<CalendarEventState> CollectDay(Call& call, const CalendarFimbrelEvent& calendar,
                                               BaseResponse& response) {
    EventsState& events = call.Own<EventsState>();
    // Works on a copy, which is stored under the calendar's id at the end and also handed to the
    // response.
    const auto state = std::make_shared<CalendarEventState>(Calendars::StateOf(calendar, events));
    // The number claimed so far is also the index of the next day: after 2 claims, entry 2 is the
    // third day, and the count becomes 3. If there are 3 days in all, that completes the calendar.
    const auto& reward = calendar.DailyRewards.at(static_cast<std::size_t>(state->RewardsClaimed++)).Reward;
    // A day may have no reward, but it still counts as claimed.
    if (reward) Wallet(call, response).Grant({&*reward, 1});
    state->LastTimestamp = call.Now;
    state->Completed = state->RewardsClaimed == std::ssize(calendar.DailyRewards);
    events.CalendarEventStates.Set(Calendars::IdOf(calendar), state);
    return state;
}

void ClaimCalendar(Call& call, const ClaimDailyLoginCalendarRewardRequest& request,
                   ClaimDailyLoginCalendarRewardResponse& response) {
    const auto calendars = Collectable(call);
    const auto calendar = std::ranges::find(calendars, request.CalendarId,
                                            [](const auto& each) { return Calendars::IdOf(*each); });
    Require(calendar != calendars.end(), "NothingToClaim");
    response.CalenderId = request.CalendarId;
    response.CalendarEventState = CollectDay(call, **calendar, response);
    // Taken after CollectDay, so that it shows what was granted.
    response.RosterState = Snapshot<RosterState>(call);
}

void ClaimAllCalendars(Call& call, const ClaimAllDailyLoginCalendarRewardsRequest&,
                       ClaimAllDailyLoginCalendarRewardsResponse& response) {
    // The list is made once, before the loop, so a calendar gives one day per request. With
    // nothing to claim there is no refusal, unlike in ClaimCalendar.
    for (const auto& calendar : Collectable(call)) {
        response.ClaimedCalendarEventStates.Set(Calendars::IdOf(*calendar),
                                                CollectDay(call, *calendar, response));
        response.RosterState = Snapshot<RosterState>(call);
    }
}

}  // namespace

void AddCalendarCommands(Commands& commands) {
    commands.Add(ClaimCalendar);
    commands.Add(ClaimAllCalendars);
}

}  // namespace StandIn
