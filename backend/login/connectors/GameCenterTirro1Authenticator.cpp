#include "backend/login/connectors/GameCenterTirro1Authenticator.h"

#include "backend/core/information/IPlatformInformation.h"

namespace OvrinNet {

GameCenterTirro1Authenticator::GameCenterTirro1Authenticator(Ref<IPlatformInformation> platform,
                                                             Ref<GameCenterBridge> bridge)
    : _platform(std::move(platform)), _bridge(bridge ? bridge : Ref(&_inertBridge)) {}

auto GameCenterTirro1Authenticator::AuthenticateAsync() -> Task<Outcome> {
    if (_bridge->LoginState == LoginState::Uninitialized) co_await _bridge->AuthenticateAsync();
    co_return OutcomeOf(*_bridge);
}

bool GameCenterTirro1Authenticator::IsAvailable() const {
    return _platform->OperatingSystem() == OperatingSystem::iOS;
}

}  // namespace OvrinNet
