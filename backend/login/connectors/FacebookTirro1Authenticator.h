#pragma once

#include "backend/login/connectors/IThirdPartyAuthenticator.h"
#include "backend/login/kits/ISocialNetworkKit.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class DisabledServices;

/// One of the two tokens is empty, by the kind of login.
struct FacebookAuthenticationInformation {
    std::string ProviderId{};
    std::string AccessToken{};
    std::string AuthenticationToken{};
};

/// Signs in to the social network. Without its kit it is never initialised.
class FacebookTirro1Authenticator final : public Trackable, public IThirdPartyAuthenticator {
public:
    FacebookTirro1Authenticator(Ref<DisabledServices> disabledServices, Ref<ISocialNetworkKit> kit);

    /// Of a JSON web token. One that can't be read has expired.
    static bool IsAuthenticationTokenExpired(std::string_view token);

    Task<> InitializeAsync() override;
    Task<Outcome> AuthenticateAsync() override;
    void Logout() override;
    std::string_view Id() const override { return "Facebook"; }
    bool IsConnected() const override { return _bypassAuthentication || IsLoggedIn(); }
    std::optional<std::string> UserId() const override;
    bool IsAvailable() const override { return true; }

    FacebookAuthenticationInformation GetAuthenticationInformation() const;
    /// Takes the game off the player's account with the network, and logs out.
    Task<Outcome> RevokeAllPermissionsAsync();

    /// The backend has said that signing in isn't needed.
    bool IsAuthenticationDisabled() const noexcept { return _bypassAuthentication; }
    bool IsLimitedLogin() const { return _useLimitedLogin && _kit && _kit->OffersLimitedLogin(); }
    void UseLimitedLogin(bool use) noexcept { _useLimitedLogin = use; }
    void SetAdvertiserTrackingEnabled(bool enabled);

    /// What the player is asked to allow.
    std::vector<std::string> ReadPermissions;

private:
    bool IsLoggedIn() const { return _kit && _kit->IsLoggedIn(); }
    std::optional<ISocialNetworkKit::Token> CurrentToken() const;

    const Ref<DisabledServices> _disabledServices;
    const Ref<ISocialNetworkKit> _kit;
    bool _useLimitedLogin = false;
    bool _bypassAuthentication = false;
};

}  // namespace OvrinNet
