/*
 * Brings up a connection in a fixed order: handshake, login by the caller's `authenticate`, rate
 * limits, and only then the state Connected. Changes of the protocol's state reach `_connectivity`
 * through OnProtocolState. An exception in one of the steps disconnects and is passed on to
 * whoever awaits the attempt, which several callers may share.
 */
#include "backend/sfc/endpoint/SfcConnectionController.h"

#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/session/AccountInformation.h"

namespace OvrinNet {

SfcConnectionController::SfcConnectionController(const SfcContext& context, SfcConnectivity& connectivity,
                                                 SfcLimiter& limiter, SfcProtocol& protocol,
                                                 SfcRequestManager& requests)
    : _context(context),
      _connectivity(connectivity),
      _limiter(limiter),
      _protocol(protocol),
      _requests(requests) {
    _protocol.StateChanged += Bind<&SfcConnectionController::OnProtocolState>(this);
    _protocol.Events.Of<BumpResponse>() +=
        {this, [this](const BumpResponse&) {
             _protocol.Disconnect(std::make_exception_ptr(DisconnectionBumpException()));
         }};
    _protocol.Events.Of<KickResponse>() +=
        {this, [this](const KickResponse&) {
             _protocol.Disconnect(std::make_exception_ptr(DisconnectionKickException()));
         }};
}

Task<> SfcConnectionController::ConnectAsync(const AddressInformation& address,
                                             std::function<Task<>()> authenticate) {
    // This isn't a coroutine, so bad arguments throw from the call itself, even while another
    // attempt is under way.
    if (address.Hostname.empty()) throw ArgumentNullException("hostname");
    if (!address.IsValid()) throw ArgumentOutOfRangeException("port");
    ThrowIfNull(authenticate, "authenticate");
    if (_attempt && !_attempt.IsCompleted()) return _attempt;

    _protocol.Disconnect();
    return _attempt = Attempt(address, std::move(authenticate));
}

// Takes both by value, as a reference from the caller may be gone once the coroutine resumes.
Task<> SfcConnectionController::Attempt(AddressInformation address, std::function<Task<>()> authenticate) {
    try {
        co_await _protocol.ConnectAsync(address.Hostname, static_cast<std::uint16_t>(address.Port));
        co_await authenticate();
        co_await FetchLimits();
        // The connection may have ended without an exception reaching this point; unchecked, it
        // would be declared Connected below.
        if (_protocol.State() < SfcProtocolState::Connecting) throw TaskCanceledException();
    } catch (...) {
        _protocol.Disconnect(std::current_exception());
        throw;
    }
    _connectivity.Set(SfcConnectivityState::Connected);
}

Task<> SfcConnectionController::FetchLimits() {
    const auto accountId = _limiter.IsDisabled() ? std::nullopt : _context.Account->Identifier();
    // With the limiter enabled, account 7 followed by 8 clears the queue, while 7 followed by 7
    // keeps it, as does the first login.
    if (_limiter.IsDisabled() || (_lastAccountId && _lastAccountId != accountId)) _limiter.ClearQueue();
    _lastAccountId = accountId;
    if (_limiter.IsDisabled()) co_return;

    const auto request = std::make_shared<RateLimiterRequest>();
    // While this command is itself limited it isn't sent, and the limits known from before stay.
    if (_limiter.GetLimit(request->Id()).Remaining > TimeSpan::zero()) co_return;
    co_await _requests.SendAsync(request);
    if (request->Continue()) _limiter.Initialize(request->Response()->Limits);
}

void SfcConnectionController::OnProtocolState(SfcProtocolState state, const std::exception_ptr& exception) {
    using enum SfcProtocolState;
    // A finished handshake counts only as CommunicationEstablished; Attempt sets Connected after
    // login and limits.
    _connectivity.Set(state == Connected    ? SfcConnectivityState::CommunicationEstablished
                      : state >= Connecting ? SfcConnectivityState::Connecting
                                            : SfcConnectivityState::Disconnected,
                      exception);
}

}  // namespace OvrinNet
