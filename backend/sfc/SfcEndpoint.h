#pragma once

#include "backend/sfc/ISfcSender.h"
#include "backend/sfc/endpoint/SfcBehaviorMediator.h"
#include "backend/sfc/endpoint/SfcConnectionController.h"
#include "runtime-kit/injection/ITickable.h"

namespace OvrinNet {

/// One game server as the client sees it, with its own connection, limits and queues. The one that is a
/// service leads to the main server; chat and matchmaking each have another, and tick that. Don't destroy one
/// from within its own calls.
class SfcEndpoint final : public Trackable, public ISfcSender, public ITickable {
public:
    explicit SfcEndpoint(Ref<SfcContext> context) : _context(*context) {}
    /// Disconnects, and cancels all that waits.
    ~SfcEndpoint() override;

    SfcConnectivityState State() const noexcept { return _connectivity.State(); }
    Event<SfcConnectivityStateArgs>& ConnectivityChanged() noexcept {
        return _connectivity.ConnectivityChanged;
    }
    Event<SfcProtocolExceptionArgs>& UnrecoverableException() noexcept {
        return _protocol.UnrecoverableException;
    }
    Event<SfcServerEvent>& ServerEventReceived() noexcept { return _protocol.Events.Received; }
    Event<PendingRequestPtr, SfcResponsePtr>& ResponseReceived() noexcept {
        return _protocol.ResponseReceived;
    }
    Event<SfcProtocolState, std::exception_ptr>& StateChanged() noexcept { return _protocol.StateChanged; }
    Event<>& Idle() noexcept { return _protocol.Idle; }

    /// Whether it waits for the network at the moment, as against for a time to come.
    bool IsBusy() const noexcept;

    /// `authenticate` sends the login after the handshake, and ends by calling `SetSalt`.
    Task<> ConnectAsync(const AddressInformation& address, std::function<Task<>()> authenticate) {
        return _controller.ConnectAsync(address, std::move(authenticate));
    }
    void SetSalt(std::string salt) { _protocol.SetSalt(std::move(salt)); }
    /// What to do on a quiet connection instead of sending a keep-alive.
    void SetIdleStrategy(std::function<void()> strategy) { _requests.IdleStrategy = std::move(strategy); }
    void Disconnect(std::exception_ptr exception = nullptr) { _protocol.Disconnect(std::move(exception)); }

    void Abort(const SfcRequestPtr& request) override { _requests.Abort(request); }
    ServerEvents& Events() override { return _protocol.Events; }
    void Tick(TimeSpan) override { _requests.Tick(); }

private:
    Task<SfcResponsePtr> SendRequestAsync(SfcRequestPtr request, CancellationToken cancellation) override {
        return _requests.SendAsync(std::move(request), cancellation);
    }

    const SfcContext& _context;
    SfcConnectivity _connectivity;
    SfcProtocol _protocol{_context};
    SfcLimiter _limiter{_context};
    SfcRequestManager _requests{_context, _connectivity, _limiter, _protocol};
    SfcConnectionController _controller{_context, _connectivity, _limiter, _protocol, _requests};
    SfcBehaviorMediator _mediator{_context, _connectivity, _limiter, _protocol, _requests};
};

}  // namespace OvrinNet
