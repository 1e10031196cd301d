#pragma once

#include <functional>
#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

/// The library of the phone's game services, as far as the client uses it. The host program provides it where
/// there is one. It calls back on the main thread.
class IGameServicesKit {
public:
    struct Settings {
        bool RequestsServerAuthCode = true;
        bool ForcesRefresh = false;
        bool RequestsIdToken = true;
        bool IsDebugLogEnabled = false;
    };

    virtual ~IGameServicesKit() = default;

    virtual void Activate(const Settings& settings) = 0;

    virtual bool IsAuthenticated() const = 0;
    virtual std::string UserId() const = 0;
    virtual std::string UserName() const = 0;
    /// May ask the player.
    virtual void Authenticate(std::function<void(bool success, const std::string& error)> done) = 0;
    /// Whether it was the player who ended the latest attempt.
    virtual bool IsCancelled() const = 0;
    /// Renews the token of a player who is signed in.
    virtual void GetToken(std::function<void(bool success)> done) = 0;
    virtual void SignOut() = 0;

    /// The code that came with the sign-in. The server takes each code once.
    virtual std::string GetServerAuthCode() = 0;
    virtual void GetAnotherServerAuthCode(std::function<void(const std::string& code)> done) = 0;
};

}  // namespace OvrinNet
