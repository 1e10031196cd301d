#pragma once

#include "backend/core/session/ISfcConnectionService.h"
#include "backend/login/reconnection/CurrentLogin.h"

namespace OvrinNet {

class NetworkInformation;
class SessionOpener;

/// Gets a lost session back without the login flow.
class SfcConnectionService final : public Trackable, public ISfcConnectionService {
public:
    SfcConnectionService(Ref<CurrentLogin> login, Ref<NetworkInformation> network, Ref<SessionOpener> opener)
        : _login(std::move(login)), _network(std::move(network)), _opener(std::move(opener)) {}

    Task<> ConnectAsync() override;

private:
    const Ref<CurrentLogin> _login;
    const Ref<NetworkInformation> _network;
    const Ref<SessionOpener> _opener;
};

}  // namespace OvrinNet
