#pragma once

#include "backend/sfc/messages/RequestList.h"
#include "backend/sfc/protocol/ServerEvents.h"
#include "backend/sfc/protocol/SfcLink.h"

namespace OvrinNet {

enum class SfcProtocolState {
    Disconnected,
    /// Connecting has failed; `Disconnected` follows at once.
    Zombie,
    Connecting,
    /// The handshake is done, the login isn't.
    AwaitingSalt,
    Connected
};

struct SfcProtocolExceptionArgs {
    /// The request that it has befallen, if that is known. It is no longer in any list.
    PendingRequestPtr Pending;
    std::exception_ptr Exception;
    /// Nothing more will come on this connection.
    bool IsConnectionLost = false;
};

/// Speaks with a game server, over one connection after the other: it signs and sends requests, matches the
/// responses to them, times them out, and passes on what the server pushes. What a failure means is for its
/// listeners to say: once connected, it never disconnects by itself.
class SfcProtocol final : public Trackable {
public:
    explicit SfcProtocol(const SfcContext& context) : _context(context) {}

    /// With the failure behind the change, if there is one.
    Event<SfcProtocolState, std::exception_ptr> StateChanged;
    Event<PendingRequestPtr, SfcResponsePtr> ResponseReceived;
    Event<SfcProtocolExceptionArgs> UnrecoverableException;
    /// Nothing has come or gone for a while.
    Event<> Idle;
    ServerEvents Events;

    /// The requests that wait for their response. They outlast the connection.
    RequestList PendingList;

    SfcProtocolState State() const noexcept { return _state; }

    /// Ends with the handshake. One that fails leaves it disconnected.
    Task<> ConnectAsync(std::string hostname, std::uint16_t port);
    void Disconnect(std::exception_ptr exception = nullptr);

    /// Ends the login; at any other time it does nothing.
    void SetSalt(std::string salt);

    /// The request has to have its sequence id.
    void EnqueueRequest(const PendingRequestPtr& pending);

    /// Once a frame: reports requests that have timed out or were cancelled.
    void Update();

private:
    bool CanSend(const SfcRequest<>& request) const;
    void Send(PendingRequest& pending);

    void ReceiveAll();
    void Receive(PacketInbox::Arrival& arrival);
    PendingRequestPtr FindRequestOf(const Command& packet) const;
    std::function<void()> ReadResponse(const PendingRequestPtr& pending, Command& packet,
                                       MonotonicTime received);

    void Report(PendingRequestPtr pending, std::exception_ptr failure, bool isConnectionLost = false);
    void ChangeState(SfcProtocolState state, const std::exception_ptr& exception = nullptr);

    const SfcContext& _context;
    std::unique_ptr<SfcLink> _link;
    SfcProtocolState _state = SfcProtocolState::Disconnected;
    std::string _salt;
};

}  // namespace OvrinNet
