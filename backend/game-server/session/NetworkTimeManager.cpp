#include "backend/game-server/session/NetworkTimeManager.h"

#include "backend/core/time/TirroTime.h"
#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

namespace {

constexpr TimeSpan MostRoundTrip = std::chrono::seconds(10);

}  // namespace

Task<> NetworkTimeManager::InitializeAsync() {
    return SyncEveryLogin || !_time->GetTime() ? QueryServerAsync() : CompletedTask();
}

void NetworkTimeManager::Tick(TimeSpan elapsed) {
    if (!SyncFrequency || _endpoint->State() != SfcConnectivityState::Connected) return;
    if ((_timeSinceUpdateSent += elapsed) < *SyncFrequency) return;
    _timeSinceUpdateSent = {};
    std::ignore = QueryServerAsync();  // when it fails, the time goes on as it was
}

Task<> NetworkTimeManager::QueryServerAsync() {
    const auto request = std::make_shared<TimeRequest>();
    const auto response = co_await _endpoint->SendAsync(request);
    if (!request->Continue()) co_return;
    const TimeSpan roundTrip = response->TimeReceived - *request->TimeSent;
    // When the device slept meanwhile, nobody knows when the server has looked at its clock.
    if (_time->GetTime() && roundTrip > MostRoundTrip) co_return;
    // The answer may have waited for a frame, or for the whole time that the game was paused.
    const TimeSpan sinceArrival = WallClock::Steady() - response->TimeReceived;
    _time->Update(FromUnixTimestamp(response->Time) + roundTrip / 2 + sinceArrival);
}

}  // namespace OvrinNet
