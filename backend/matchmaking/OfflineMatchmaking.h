#pragma once

#include "backend/matchmaking/MatchmakingCommands.h"
#include "backend/matchmaking/MatchmakingConnection.h"

namespace OvrinNet {

/// Receives the opponents that the matchmaking server picks after a search has been started on the game
/// server.
class OfflineMatchmaking final : public MatchmakingConnection {
public:
    using Answer = MatchmakingAsynchronousOfflineAnswerReceived;
    static constexpr std::string_view ServiceName = "OFFLINEMATCHMAKING";

    OfflineMatchmaking(Ref<SfcContext> context, Ref<NetworkInformation> network, Ref<SfcToken> token);
    ~OfflineMatchmaking() override { EndLife(); }

    Event<Answer> AnswerReceived;
    /// The connection has broken. With a `DisconnectionTimeOutException` around the cause.
    Event<std::exception_ptr> Disconnected;
    /// A request is held back for so long.
    Event<std::string_view, TimeSpan> RateLimited;

    /// Fails with a `DisconnectionException`, and may then be tried again.
    Task<> ConnectAsync();
    void Disconnect();

private:
    void OnUnrecoverableException(const SfcProtocolExceptionArgs& failure);

    bool _isListening = false;
};

}  // namespace OvrinNet
