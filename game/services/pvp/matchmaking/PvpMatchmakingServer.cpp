/*
 * Holds the matchmaking connection on demand and turns its raw answers into profiles for
 * PlayerFound. ConnectMatchmaker pushes the idle deadline back and starts Connect if needed, while
 * DisconnectWhenIdle compares the clock with that deadline on each update. _isConnected is set
 * only by a successful attempt, and cleared when the connection is lost or has idled.
 */
#include "game/services/pvp/matchmaking/PvpMatchmakingServer.h"

#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/matchmaking/Opponents.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

PvpMatchmakingServer::PvpMatchmakingServer(Context& root)
    : _root(&root), _offlineMatchmaking(root.GetBinding<OvrinNet::OfflineMatchmaking>()) {
    _offlineMatchmaking->AnswerReceived += Bind<&PvpMatchmakingServer::MatchmakingReceived>(this);
    _offlineMatchmaking->RateLimited +=
        {this, [this](std::string_view request, TimeSpan delay) {
             _root->GetBinding<ServerDispatcher>()->Delays().OnRateLimited(request, delay);
         }};
    // So that the next demand connects again.
    _offlineMatchmaking->Disconnected += {this, [this](const std::exception_ptr&) { _isConnected = false; }};
    RuntimeHook::OnUpdate += Bind<&PvpMatchmakingServer::DisconnectWhenIdle>(this);
}

Task<> PvpMatchmakingServer::ConnectMatchmaker() {
    // Each call moves the deadline: one at 1,000 ms sets it to 121,000, another at 61,000 to
    // 181,000.
    _disconnectTimestamp = TimeUtil::GetUtcUnixTimestampMs() + IdleMs;
    // A running attempt is shared, and a finished one is replaced once the connection is gone.
    // When connected, the finished task is returned, so the caller goes on at once.
    if (!_isConnected && (!_connecting || _connecting->IsCompleted())) _connecting = Connect();
    return *_connecting;
}

Task<> PvpMatchmakingServer::Connect() {
    if (_offlineMatchmaking->IsDisabled()) {
        HvLogger::LogWarning("Offline matchmaking deactivated in Status");
        ConnectionException(std::make_exception_ptr(Exception("Offline matchmaking deactivated")));
        co_return;
    }
    for (int retries = 0;; ++retries) {
        try {
            co_await _offlineMatchmaking->ConnectAsync();
            _isConnected = true;
            co_return;
        } catch (const Exception&) {
            const std::exception_ptr failure = std::current_exception();
            HvLogger::LogException(failure);
            // With NbConnectionTry at 3, retries 0, 1 and 2 go round again, which makes 4 attempts
            // at most. Without the game server's connection, the first failure is final.
            if (retries < NbConnectionTry && _root->GetBinding<ServerDispatcher>()->IsConnected()) continue;
            ConnectionException(failure);
            HvLogger::LogException("The client is not able to connect to the matchmaking server ", failure);
            co_return;
        }
    }
}

void PvpMatchmakingServer::DisconnectWhenIdle() {
    if (!_isConnected || TimeUtil::GetUtcUnixTimestampMs() < _disconnectTimestamp) return;
    _isConnected = false;
    _offlineMatchmaking->Disconnect();
}

void PvpMatchmakingServer::MatchmakingReceived(const OvrinNet::OfflineMatchmaking::Answer& answer) {
    if (!answer.MatchableProfileData)
        return HvLogger::LogWarning(
            "Matchmaking - MatchableProfile is null, which means there were no real players available");
    std::shared_ptr<const PvpPlayerProfile> profile;
    try {
        profile = DecodeMatchableProfile(*answer.MatchableProfileData);
    } catch (const Exception&) {
        return HvLogger::LogException("Matchmaking - a profile could not be decoded",
                                      std::current_exception());
    }
    // Raised outside the try block, so that an exception from a listener is not logged as a
    // decoding failure.
    PlayerFound(profile);
}

}  // namespace Havrel
