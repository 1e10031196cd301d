#pragma once

#include "backend/login/connectors/IThirdPartyAuthenticator.h"
#include "backend/login/kits/AppleBridge.h"
#include "core/life/Ref.h"
#include "support/collections/Empty.h"

namespace OvrinNet {

class BuildInformation;
class Configuration;
class IPlatformInformation;
class Preferences;

/// Either the two values of a fresh sign-in, or the refresh token of a saved one.
struct AppleAuthenticationInformation {
    std::string UserId{};
    std::string IdentityToken{};
    std::string AuthorizationCode{};
    std::string RefreshToken{};
};

/// Signs in with the system's own account. A saved sign-in is used for as long as the system stands by it.
class AppleTirro1Authenticator final : public Trackable, public IThirdPartyAuthenticator {
public:
    struct SavedInfo {
        bool IsComplete() const { return !OrEmpty(UserId).empty() && !OrEmpty(RefreshToken).empty(); }

        std::optional<std::string> UserId{};
        std::optional<std::string> RefreshToken{};
        std::optional<std::string> GameVersion{};
    };

    AppleTirro1Authenticator(Ref<BuildInformation> build, Ref<Configuration> configuration,
                             Ref<IPlatformInformation> platform, Ref<Preferences> preferences,
                             Ref<AppleBridge> bridge);

    Task<> InitializeAsync() override;
    Task<Outcome> AuthenticateAsync() override;
    void Logout() override { SaveAppleInfo({}); }
    std::string_view Id() const override { return "Apple"; }
    bool IsConnected() const override {
        return _bridge->AuthenticationState == AuthenticationState::Authorized;
    }
    std::optional<std::string> UserId() const override { return _bridge->LoginInfo.User; }
    bool IsAvailable() const override;

    AppleAuthenticationInformation GetAuthenticationInformation() const;
    Task<> FetchAuthenticationStateAsync(std::string userId);
    const AppleBridge& Bridge() const { return *_bridge; }

    SavedInfo GetSavedAppleInfo() const;
    void SaveAppleInfo(const SavedInfo& info);
    /// Saves what the server has answered, under the game's present version.
    void SaveSignIn(std::string userId, std::optional<std::string> refreshToken);

private:
    bool ShouldInvalidateCredentials(std::string_view savedVersion) const;

    const std::string _gameVersion;
    /// Sign-ins saved before this version are void, as after the game has changed hands.
    const std::string _requiredGameVersion;
    const Ref<IPlatformInformation> _platform;
    const Ref<Preferences> _preferences;
    AppleBridge _inertBridge;
    const Ref<AppleBridge> _bridge;
    bool _isInitialized = false;
};

}  // namespace OvrinNet
