#pragma once

#include <optional>

#include "backend/login/connectors/ThirdPartyAuthenticationError.h"
#include "backend/login/kits/LoginState.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// One outside service that players sign in to. Failing to sign in is a result, not an exception.
class IThirdPartyAuthenticator {
public:
    /// None for a success.
    using Outcome = std::optional<ThirdPartyAuthenticationError>;

    virtual ~IThirdPartyAuthenticator() = default;

    /// May be called any number of times.
    virtual Task<> InitializeAsync() = 0;
    virtual Task<Outcome> AuthenticateAsync() = 0;
    virtual void Logout() = 0;

    virtual std::string_view Id() const = 0;
    virtual bool IsConnected() const = 0;
    virtual std::optional<std::string> UserId() const = 0;
    virtual bool IsAvailable() const = 0;
    bool IsLinkable() const { return IsAvailable(); }

protected:
    using Reason = ThirdPartyAuthenticationErrorReason;

    static Outcome Failure(Reason reason, std::string message) {
        return ThirdPartyAuthenticationError(reason, std::move(message));
    }
    static Outcome Canceled() {
        return Failure(Reason::Canceled, "The user canceled the authentication process.");
    }

    /// What a bridge's state means once it has tried.
    template <class Bridge>
    static Outcome OutcomeOf(const Bridge& bridge) {
        if (bridge.LoginState == LoginState::Authenticated) return std::nullopt;
        return bridge.LoginState == LoginState::Cancelled
                   ? Canceled()
                   : Failure(Reason::Authentication, bridge.GetError());
    }
};

}  // namespace OvrinNet
