#pragma once

#include "backend/login/connectors/IThirdPartyAuthenticator.h"
#include "backend/login/kits/GameCenterBridge.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class IPlatformInformation;

/// Signs in to the system's game centre, which is asked only once: its first answer stands.
class GameCenterTirro1Authenticator final : public Trackable, public IThirdPartyAuthenticator {
public:
    GameCenterTirro1Authenticator(Ref<IPlatformInformation> platform, Ref<GameCenterBridge> bridge);

    Task<> InitializeAsync() override { return CompletedTask(); }
    Task<Outcome> AuthenticateAsync() override;
    void Logout() override {}
    std::string_view Id() const override { return "GameCenter"; }
    bool IsConnected() const override { return _bridge->LoginState == LoginState::Authenticated; }
    std::optional<std::string> UserId() const override { return _bridge->LoginInfo.GameCenterPlayerId; }
    bool IsAvailable() const override;

    const IosLoginInfo& GetAuthenticationInformation() const { return _bridge->LoginInfo; }

private:
    const Ref<IPlatformInformation> _platform;
    GameCenterBridge _inertBridge;
    const Ref<GameCenterBridge> _bridge;
};

}  // namespace OvrinNet
