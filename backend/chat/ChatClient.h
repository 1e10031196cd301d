#pragma once

#include "backend/chat/ChatChannels.h"
#include "runtime-kit/injection/ITickable.h"

namespace OvrinNet {

class Connectivity;
class ConnectivityController;
class IGameServer;
class LegacyTask;
class NetworkInformation;
class PostLoginTasks;
class SfcToken;
struct SfcConnectivityStateArgs;

/// The chat, on a connection of its own. It connects after each login, tries once to get a lost connection
/// back, keeps the channels' tokens fresh, and hangs up a while after the main session has ended.
class ChatClient final : public ChatChannels, public ITickable {
public:
    static constexpr std::string_view ServiceName = "CHAT";
    static constexpr int MaxReconnectionAttempts = 3;

    ChatClient(Ref<SfcContext> context, Ref<LanguageInformation> language, Ref<NetworkInformation> network,
               Ref<SfcToken> token, Ref<Connectivity> connectivity, Ref<ConnectivityController> controller,
               Ref<IGameServer> gameServer, Ref<PostLoginTasks> postLoginTasks);
    ~ChatClient() override;

    /// Each time that there is a new connection, also in place of one that was lost. It has all channels.
    Event<> Connected;
    /// After the last attempt.
    Event<std::exception_ptr> ConnectionAttemptFailed;
    /// Each time that the connection ends; with none when that was asked for.
    Event<std::exception_ptr> ServerError;
    /// By `Disconnect`.
    Event<> Disconnected;

    /// How long it outlasts the main session. None: not at all.
    std::optional<TimeSpan> DisconnectTimer = std::chrono::minutes(1);
    bool AutoConnectOnLogin = true;
    bool AutoReconnectOnError = true;

    bool IsDisabled() const;

    /// Cancelled when the chat is disabled or there is no session. For another account than before, and the
    /// first time, the channels are forgotten.
    Task<> ConnectAsync();
    void Disconnect();

    void Tick(TimeSpan elapsed) override;

private:
    Task<> TryToConnect(CancellationToken cancellation);
    Task<> Attempt(CancellationToken cancellation);
    void OnConnectivityChanged(const SfcConnectivityStateArgs& change);
    void OnGameServerLost(const std::exception_ptr&);

    const Ref<SfcContext> _context;
    const Ref<NetworkInformation> _network;
    const Ref<SfcToken> _token;
    const Ref<Connectivity> _connectivity;
    const Ref<ConnectivityController> _controller;
    const Ref<PostLoginTasks> _postLoginTasks;
    const std::shared_ptr<LegacyTask> _autoConnect;

    std::optional<std::int64_t> _lastAccountId;
    std::optional<TimeSpan> _timeUntilDisconnect;
    bool _attemptedReconnect = false;
    Task<> _connecting = CompletedTask();
    Task<> _refreshing = CompletedTask();
    /// Ends both.
    CancellationTokenSource _untilDisconnect;
};

}  // namespace OvrinNet
