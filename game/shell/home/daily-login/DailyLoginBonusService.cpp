/*
 * Filters the running calendars down to those open to the player and sends the claims for their
 * rewards. Both claims go through Spending, which gets a function to run on the reply; that
 * function applies the rewards and writes the new calendar states into EventsState. The queries
 * read the same EventsState, so they see a claim once its reply has been stored.
 */
#include "game/shell/home/daily-login/DailyLoginBonusService.h"

#include "data/ClaimAllDailyLoginCalendarRewardsRequest.h"
#include "data/ClaimAllDailyLoginCalendarRewardsResponse.h"
#include "data/ClaimDailyLoginCalendarRewardRequest.h"
#include "data/ClaimDailyLoginCalendarRewardResponse.h"
#include "data/EventsState.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/requirements/RequirementService.h"
#include "models/state/PlayerStateService.h"
#include "support/text/LetterCase.h"

namespace Havrel {

// A calendar must pass both tests, its prerequisite and its requirements. Claimed ones stay in the
// list, so callers that want open rewards have to check IsClaimed as HasRewardsToClaim does.
std::vector<DailyLoginBonusService::Calendar> DailyLoginBonusService::GetCalendarEvents() const {
    const auto events = _root->GetBinding<PlayerStateService>()->Get<EventsState>();
    const auto requirements = _root->GetBinding<RequirementService>();
    auto calendars =
        _root->GetBinding<FimbrelService>()->GetEvents<CalendarFimbrelEvent>(Temporality::Present);
    std::erase_if(calendars, [&](const Calendar& calendar) {
        return !Calendars::IsPrerequisiteCompleted(*calendar, *events) ||
               !requirements->AreRequirementsMet(calendar->Requirements);
    });
    return calendars;
}

CalendarEventState DailyLoginBonusService::StateOf(const CalendarFimbrelEvent& calendar) const {
    return Calendars::StateOf(calendar, *_root->GetBinding<PlayerStateService>()->Get<EventsState>());
}

// False when no calendar is open to the player.
bool DailyLoginBonusService::HasRewardsToClaim() const {
    return std::ranges::any_of(GetCalendarEvents(),
                               [this](const Calendar& each) { return !IsClaimed(*each); });
}

// Nothing changes locally when the request is sent; the state is written in the function that
// handles the reply.
Task<Receipt> DailyLoginBonusService::ClaimDailyLoginCalendarReward(std::string calendarId) {
    ClaimDailyLoginCalendarRewardRequest request;
    request.CalendarId = calendarId;
    const auto spending = _root->GetBinding<Spending>();
    const auto apply = [this, spending](const ClaimDailyLoginCalendarRewardResponse& reply) {
        // Comes first because the tracking event below needs the receipt's deltas.
        const Receipt receipt = spending->ApplyReply(reply, ClientContext::Login, reply.RosterState);
        // Tracking gets the id in lower case, while Store uses it as the reply spells it.
        _root->GetBinding<ItemActionDi2Analytics>()->SendDailyLoginRewardsEvent(ToLower(reply.CalenderId),
                                                                                receipt.Deltas);
        Store(reply.CalenderId, reply.CalendarEventState);
        return receipt;
    };
    return spending->Send(request, apply);
}

// Needs no ids: the reply lists the claimed calendars with their new states, and each is stored
// under its own id before the rewards are applied.
Task<Receipt> DailyLoginBonusService::ClaimAllDailyLoginCalendarRewards() {
    const auto spending = _root->GetBinding<Spending>();
    const auto apply = [this, spending](const ClaimAllDailyLoginCalendarRewardsResponse& reply) {
        for (const auto& [id, state] : reply.ClaimedCalendarEventStates)
            Store(id, state);
        return spending->ApplyReply(reply, ClientContext::Login, reply.RosterState);
    };
    return spending->Send(ClaimAllDailyLoginCalendarRewardsRequest(), apply);
}

// Works on a copy of EventsState and then sets that as the new state, so the object that Get
// returned is not replaced under those who hold it. Every call starts from the current state, so
// when three calendars are claimed at once, the second and third build on the result of the one
// before.
void DailyLoginBonusService::Store(const std::string& calendarId,
                                   std::shared_ptr<CalendarEventState> state) const {
    const auto states = _root->GetBinding<PlayerStateService>();
    const auto events = std::make_shared<EventsState>(*states->Get<EventsState>());
    events->CalendarEventStates.Set(calendarId, std::move(state));
    states->Set(events, false);
}

}  // namespace Havrel
