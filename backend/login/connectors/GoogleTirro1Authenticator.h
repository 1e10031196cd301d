#pragma once

#include "backend/login/connectors/IThirdPartyAuthenticator.h"
#include "backend/login/kits/IGameServicesKit.h"
#include "core/life/Ref.h"
#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

class BuildInformation;

struct GoogleAuthenticationInformation {
    std::string ProviderId;
    /// A code that the server can exchange once.
    std::string AccessToken;
};

/// Signs in to the phone's game services. Without their kit, signing in fails.
class GoogleTirro1Authenticator final : public Trackable, public IThirdPartyAuthenticator {
public:
    GoogleTirro1Authenticator(Ref<BuildInformation> build, Ref<IGameServicesKit> kit);

    Task<> InitializeAsync() override;
    Task<Outcome> AuthenticateAsync() override;
    void Logout() override;
    std::string_view Id() const override { return "GPlay"; }
    bool IsConnected() const override { return _kit && _kit->IsAuthenticated(); }
    std::optional<std::string> UserId() const override;
    bool IsAvailable() const override { return true; }

    Task<GoogleAuthenticationInformation> GetAuthenticationInformationAsync(CancellationToken token);

private:
    const bool _isDevelopment;
    const Ref<IGameServicesKit> _kit;
    bool _isInitialized = false;
    bool _hasUsedFirstCode = false;
};

}  // namespace OvrinNet
