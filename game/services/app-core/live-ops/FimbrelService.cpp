#include "game/services/app-core/live-ops/FimbrelService.h"

#include <fmt/format.h>

#include "data/live-events/FimbrelHelper.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

constexpr double ExpirationCheckSeconds = 5 * 60;
constexpr std::int64_t PastLookBehind = 84 * TimeUtil::DaysToMsLong;
constexpr std::int64_t FutureLookAhead = 7 * TimeUtil::DaysToMsLong;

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
    try {
        CacheEvents(co_await ActiveEventFetcher::GetActiveEventsForDateRange(
            _dispatcher, now - PastLookBehind, now + FutureLookAhead));
    } catch (const Exception& error) {
        HvLogger::LogHvWarning(fmt::format("The live events can't be fetched: {}", error.what()));
    }
}

void FimbrelService::CacheEvents(const ActiveEventFetcher::Events& fetched) {
    _events.clear();
    for (const auto& event : fetched) {
        auto known = std::dynamic_pointer_cast<const HvFimbrelEvent>(event);
        if (known && Validate(*known)) _events.push_back(std::move(known));
    }
    if (!_nextExpiryCheck) _nextExpiryCheck = Time::RealNow() + ExpirationCheckSeconds;
}

void FimbrelService::Update() {
    if (!_nextExpiryCheck || !Time::HasCome(*_nextExpiryCheck, Time::RealNow())) return;
    _nextExpiryCheck = Time::RealNow() + ExpirationCheckSeconds;
    DropExpired();
}

void FimbrelService::DropExpired() {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    const auto hasExpired = [now](const auto& event) {
        return event->Global.UtcEndAt() < now && !dynamic_cast<const GuildRaidBossEvent*>(event.get());
    };
    // Copies: listeners register others, and may cause a fetch.
    const auto expiries = _expiries;
    for (const auto& event : std::vector(_events)) {
        if (!hasExpired(event)) continue;
        for (const auto& [type, tell] : expiries)
            Guarded([&] { tell(_listeners, *event); });
    }
    std::erase_if(_events, hasExpired);
}

}  // namespace Havrel
