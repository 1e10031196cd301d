#pragma once

#include "backend/core/information/AddressInformation.h"
#include "backend/game-server/session/BaseLoginRequest.h"
#include "backend/sfc/ISfcSender.h"
#include "backend/sfc/critical/SfcCriticalRetry.h"

namespace OvrinNet {

/// The main game server, as the game uses it:
///
///     const auto request = std::make_shared<OnlineOptionsReadRequest>();
///     request->Key = "HV_CDNTARGET";
///     const auto [response, error] = co_await gameServer->SendWithIErrorAsync(request);
///
/// A routine waits with `co_yield Enumerator(gameServer->SendAsync(request))`, and then asks the request.
class IGameServer : public ISfcSender {
public:
    /// The session is over, and won't come back by itself. With a `DisconnectionException`, or with none when
    /// the client has simply hung up.
    Event<std::exception_ptr> Disconnected;
    virtual Event<SfcCriticalRetryArgs>& CriticalRetriesSent() = 0;

    /// Logged in, and the limits are known.
    virtual bool IsConnected() const = 0;

    /// Connects, logs in with the `BaseLoginRequest`, and sends the critical requests that earlier sessions
    /// have left. When it fails, the request's `Error` has the cause within it.
    virtual Task<> ConnectAsync(SfcRequestPtr login, AddressInformation address) = 0;
    virtual void Disconnect(std::exception_ptr exception = nullptr) = 0;
};

}  // namespace OvrinNet
