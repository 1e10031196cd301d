#pragma once

#include <string>

#include "backend/login/kits/LoginState.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// What the system says of a user who has signed in before.
enum class AuthenticationState { Checking = -1, Authorized, NotFound, Revoked, Transferred };

struct AppleLoginInfo {
    std::string IdentityToken{};
    std::string AuthorizationCode{};
    std::string User{};
};

/// The way to the system's own sign-in. This one leads nowhere; a host that has one provides a derived one.
class AppleBridge : public Trackable {
public:
    virtual bool IsIOSVersionSupported() const { return false; }
    virtual void Initialize() {}
    /// Ends once `LoginState` tells the outcome and, after a success, `LoginInfo` is filled in.
    virtual Task<> AuthenticateAsync() { return CompletedTask(); }
    /// Ends once `AuthenticationState` is that of this user.
    virtual Task<> GetAppleSignInAuthenticationStateAsync(std::string /*userId*/) { return CompletedTask(); }
    /// Of the latest failure.
    virtual std::string GetError() const { return PlatformNotSupported; }

    AppleLoginInfo LoginInfo;
    OvrinNet::AuthenticationState AuthenticationState = OvrinNet::AuthenticationState::NotFound;
    OvrinNet::LoginState LoginState = OvrinNet::LoginState::Uninitialized;
};

}  // namespace OvrinNet
