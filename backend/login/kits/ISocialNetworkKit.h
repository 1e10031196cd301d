#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "serialization/loose/LooseValue.h"

namespace OvrinNet {

/// The social network's own library, as far as the client uses it. The host program provides it where there
/// is one. It calls back on the main thread.
class ISocialNetworkKit {
public:
    struct Token {
        std::string UserId;
        std::string Text;
    };
    struct Result {
        bool IsCancelled = false;
        /// Empty for none.
        std::string Error{};
        /// Of a call to the graph.
        LooseValue Data{};
    };
    using Callback = std::function<void(const Result&)>;

    virtual ~ISocialNetworkKit() = default;

    virtual bool IsInitialized() const = 0;
    virtual void Init(std::function<void()> done) = 0;
    virtual void ActivateApp() = 0;
    virtual void SetAdvertiserTrackingEnabled(bool enabled) = 0;

    virtual bool IsLoggedIn() const = 0;
    virtual void LogInWithReadPermissions(const std::vector<std::string>& permissions, Callback done) = 0;
    virtual void LogOut() = 0;
    virtual std::optional<Token> CurrentAccessToken() const = 0;

    /// A login that tells the game less about the player. Few systems offer it.
    virtual bool OffersLimitedLogin() const { return false; }
    virtual std::optional<Token> CurrentAuthenticationToken() const { return std::nullopt; }

    virtual void CallGraph(std::string_view query, std::string_view method, Callback done) = 0;
};

}  // namespace OvrinNet
