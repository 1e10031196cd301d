/*
 * Checks the watched calls once a frame, reports those that pass LongRequestDelay and covers the
 * screen for those the player waits for. Watch enters a call, Update marks it long, and the end of
 * the call takes it out and may close the popup they share.
 */
#include "game/services/app-core/server/SlowCalls.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

SlowCalls::SlowCalls(Ref<Context> root) : _root(std::move(root)) {
    RuntimeHook::OnUpdate += Bind<&SlowCalls::Update>(this);
}

void SlowCalls::Watch(Task<> call, std::string requestType, bool isAwaited) {
    if (call.IsCompleted()) return;
    WhenEnded(call.State(), nullptr, Handler<>(Bind<&SlowCalls::UnregisterEnded>(this)));
    _calls.push_back(
        {std::move(call), std::move(requestType), isAwaited, Time::RealNow() + LongRequestDelay});
}

void SlowCalls::Update() {
    // By index: what a popup or a report does may send another command.
    for (std::size_t index = 0; index < _calls.size(); ++index) {
        Call& call = _calls[index];
        if (!call.IsLong && Time::HasCome(call.LongFrom, Time::RealNow())) RegisterLongRequest(call);
    }
}

void SlowCalls::RegisterLongRequest(Call& call) {
    call.IsLong = true;
    HvLogger::LogHvWarning(fmt::format("Call '{}' is taking a while", call.RequestType));
    // A call that grows long before the bootstrap is done is logged and no more: IsLong is set by
    // now, so Update doesn't come back to it.
    if (!_root->GetBinding<IStartUp>()->BootstrapIsDone()) return;
    call.IsShown = call.IsAwaited;
    if (const auto analytics = _root->TryGetBinding<ICoreAnalytics>()) {
        analytics->SendOrQueueLongServerCallEvent(call.RequestType);
    }
    if (call.IsShown && !_longRequestPopup.IsOpen() && !IsRateLimited()) {
        _longRequestPopup = _root->GetBinding<ISystemPopups>()->ShowLongServerCallPopup();
    }
}

void SlowCalls::UnregisterEnded() {
    std::erase_if(_calls, [](const Call& call) { return call.Answer.IsCompleted(); });
    // With two shown calls, the popup outlives the first and closes with the second. The member is
    // emptied before Close runs.
    if (std::ranges::none_of(_calls, &Call::IsShown)) std::exchange(_longRequestPopup, {}).Close();
}

void SlowCalls::OnRateLimited(std::string_view request, TimeSpan delay) {
    // Rounded up, so that 1.2 seconds are told as 2 and the player isn't sent back too early.
    const auto seconds = static_cast<int>(std::chrono::ceil<std::chrono::seconds>(delay).count());
    HvLogger::LogHvError(fmt::format("Rate limit applied to {} with {} seconds delay", request, seconds));
    const auto popups = _root->GetBinding<ISystemPopups>();
    if (popups->IsReady() && !IsRateLimited())
        _rateLimitExceededPopup = popups->ShowRateLimitExceededPopup(seconds);
}

}  // namespace Havrel
