#pragma once

#include <string>

#include "backend/login/kits/LoginState.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// What the system vouches for a player with.
struct IosLoginInfo {
    std::string BundleIdentifier{};
    std::string GameCenterPlayerId{};
    std::string PublicKeyUrl{};
    std::string Salt{};
    std::string Signature{};
    std::int64_t Timestamp = 0;
};

/// The way to the system's game centre. This one leads nowhere; a host that has one provides a derived one.
class GameCenterBridge : public Trackable {
public:
    /// Ends once `LoginState` tells the outcome and, after a success, `LoginInfo` is filled in.
    virtual Task<> AuthenticateAsync() { return CompletedTask(); }
    /// Of the latest failure.
    virtual std::string GetError() const { return PlatformNotSupported; }

    IosLoginInfo LoginInfo;
    OvrinNet::LoginState LoginState = OvrinNet::LoginState::Uninitialized;
};

}  // namespace OvrinNet
