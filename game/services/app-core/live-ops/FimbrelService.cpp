/*
 * Holds the validated live events and tells followers when the set of present ones changes. The
 * update hook drives it: Update starts a fetch once the pause since the last one is over, then
 * compares what is present now with what was before. The first fetch has to come from a caller of
 * GetEventsAndCache, since Update starts none while _fetchedAt is empty.
 */
#include "game/services/app-core/live-ops/FimbrelService.h"

#include <fmt/format.h>

#include "data/live-events/FimbrelHelper.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

constexpr std::int64_t PastLookBehind = 84 * TimeUtil::DaysToMsLong;
constexpr std::int64_t FutureLookAhead = 7 * TimeUtil::DaysToMsLong;
constexpr std::int64_t TimeToNextFetch = TimeUtil::DaysToMsLong;
constexpr std::int64_t PauseAfterFailure = 5 * TimeUtil::MinutesToMsLong;
/// Without any, the shops are empty.
constexpr std::int64_t PauseWithoutEvents = 5 * TimeUtil::SecondsToMsLong;

// Errors beside a valid result are logged, but don't keep the event out.
bool Validate(const HvFimbrelEvent& event) {
    std::string errors;
    const bool isValid = event.IsValid(errors);
    if (!isValid || !errors.empty()) {
        HvLogger::LogHvWarning(fmt::format(
            "FimbrelEvent {} {} Find details below--\nTracking Id:{}\nName:{}\n{}", event.Name,
            isValid ? "is found valid, but errors were still encountered!" : "is invalid!",
            FimbrelHelper::GetTrackingInfo(event).ScheduleTrackingId, event.TemporalName, errors));
    }
    return isValid;
}

}  // namespace

FimbrelService::FimbrelService(Ref<ServerDispatcher> dispatcher) : _dispatcher(std::move(dispatcher)) {
    RuntimeHook::OnUpdate += Bind<&FimbrelService::Update>(this);
}

Task<> FimbrelService::GetEventsAndCache() {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    // Stays empty across the await, which keeps Update from starting a second fetch in the
    // meantime.
    _fetchedAt.reset();
    try {
        CacheEvents(co_await ActiveEventFetcher::GetActiveEventsForDateRange(
            _dispatcher, now - PastLookBehind, now + FutureLookAhead));
        _pause = TimeToNextFetch;
    } catch (const Exception& error) {
        HvLogger::LogHvWarning(fmt::format("The live events can't be fetched: {}", error.what()));
        _pause = _events.empty() ? PauseWithoutEvents : PauseAfterFailure;
    }
    // Counts from the start of the request: one begun at 10:00 that fails with events at hand is
    // repeated from 10:05.
    _fetchedAt = now;
}

void FimbrelService::CacheEvents(const ActiveEventFetcher::Events& fetched) {
    _events.clear();
    for (const auto& event : fetched) {
        auto known = std::dynamic_pointer_cast<const HvFimbrelEvent>(event);
        if (known && Validate(*known)) _events.push_back(std::move(known));
    }
}

void FimbrelService::Update() {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    // Those that were fetched for a date still to come are of a clock that was wrong.
    if (_fetchedAt && (now < *_fetchedAt || now >= *_fetchedAt + _pause)) Forget(GetEventsAndCache());
    const auto isPresent = [](const auto& event) { return event->IsInThe(Temporality::Present); };
    // Compares pointers, not contents, so events made anew by a fetch count as a change even when
    // the schedule is the same.
    if (std::ranges::equal(_events | std::views::filter(isPresent), _present)) return;
    // Stored before the handlers run, so that one that throws doesn't set them off again on the
    // next update.
    _present = GetEvents<HvFimbrelEvent>(Temporality::Present);
    _changed();
}

}  // namespace Havrel
