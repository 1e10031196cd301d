#pragma once

#include "backend/core/information/IUserAgentProvider.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class BuildInformation;
class IDeviceInformation;
class IPlatformInformation;
class NetworkInformation;

/// Names the game, this library, the system and, where there is one, the engine.
class UserAgentProvider final : public Trackable, public IUserAgentProvider {
public:
    UserAgentProvider(Ref<BuildInformation> build, Ref<NetworkInformation> network,
                      Ref<IDeviceInformation> device, Ref<IPlatformInformation> platform);

    std::string UserAgent() const override { return _userAgent; }

private:
    std::string _userAgent;
};

}  // namespace OvrinNet
