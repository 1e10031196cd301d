/*
 * Sends the time range to the game server through the dispatcher, waits, and turns the scheduled
 * events of the answer into typed ones. A failed request isn't caught here, so it reaches whoever
 * awaits the task.
 */
#include "game/services/app-core/live-ops/ActiveEventFetcher.h"

#include "data/live-events/FimbrelHelper.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/live-ops/FimbrelEventFilterRequest.h"
#include "game/services/app-core/server/ServerDispatcher.h"

namespace Havrel {

Task<ActiveEventFetcher::Events> ActiveEventFetcher::GetActiveEventsForDateRange(
    Ref<ServerDispatcher> dispatcher, std::int64_t utcFrom, std::int64_t utcTo) {
    const auto request = std::make_shared<FimbrelEventFilterRequest>();
    request->DateStart = utcFrom;
    request->DateEnd = utcTo;
    const auto response = co_await dispatcher->SendSfc(request);
    Events events;
    for (const ScheduledEvent& scheduled : response->Events) {
        // Null for an event that can't be made, so the result may be shorter than the answer.
        if (auto event = FimbrelHelper::FromScheduledEvent(scheduled)) events.push_back(std::move(event));
    }
    co_return events;
}

Task<ActiveEventFetcher::Events> ActiveEventFetcher::GetActiveEvents(Ref<ServerDispatcher> dispatcher) {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    // Both ends are the same instant, which makes the range a single moment.
    return GetActiveEventsForDateRange(std::move(dispatcher), now, now);
}

}  // namespace Havrel
