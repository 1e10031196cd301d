#pragma once

#include "backend/core/information/AddressInformation.h"
#include "backend/game-server/session/BaseLoginRequest.h"
#include "backend/login/methods/MethodTask.h"

namespace OvrinNet {

/// Fills in the device's ids at other services. What it throws is dropped.
using LoginThirdPartyIdentifierProvider = std::function<void(LoginThirdPartyIdentifiers&)>;

/// Signs in with one method, and logs in to the game server with it. A login that was tried and has failed is
/// a `LoginRequestException`, with the cause innermost.
class LoginTask final : public MethodTask {
public:
    using MethodTask::MethodTask;
    using MethodTask::Run;

    Routine Run(LoginThirdPartyIdentifierProvider identifiers, std::optional<Guid> di2SessionId);

    /// Whether the method got as far as the server, and so is worth keeping.
    bool Retriable() const { return !IsCancelled() && _request && _request->IsError(); }
    /// Also one that refuses.
    std::shared_ptr<BaseLoginResponse> LastResponse() const;

private:
    Routine Body() override { return LogIn({}, {}); }
    Routine LogIn(LoginThirdPartyIdentifierProvider identifiers, std::optional<Guid> di2SessionId);
    void Complete(const LoginThirdPartyIdentifierProvider& identifiers, std::optional<Guid> di2SessionId);
    Routine Connect();
    AddressInformation Address() const;
};

}  // namespace OvrinNet
