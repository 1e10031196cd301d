#pragma once

#include <optional>
#include <string>

#include "backend/core/information/AddressInformation.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class BuildInformation;
class Configuration;
class IPlatformInformation;

/// Where the backend is: what the build knows of it, and what the status service has told since.
class NetworkInformation final : public Trackable {
public:
    NetworkInformation(Ref<BuildInformation> build, Ref<Configuration> configuration,
                       Ref<IPlatformInformation> platform);

    /// The version with letters for environment and platform: 2.5.1.pag.
    const std::string BuildCode;
    /// The same for host names, behind the game's prefix: abc-2-5-1-pag.
    const std::string BuildKey;
    /// Of the web services. It ends with a slash.
    const std::string RootUrl;
    const std::string RoutingUrl;
    const std::string ConnectivityCheckHost;

    const std::string PrivateKey;
    const bool UsingLocalAssetServer;
    const std::string ManifestUrl;

    const std::string GameServerUrl;
    const std::optional<int> GameServerPort;
    const bool UsingLocalGameServer;
    const bool UsingLocalEnvironment;

    /// What is configured wins over what was announced, for host and port each.
    std::optional<AddressInformation> GameServer() const;
    void SetGameServer(std::optional<AddressInformation> address) { _gameServer = std::move(address); }

    const std::string& EnvironmentUrl() const noexcept { return _environmentUrl; }
    const std::string& EnvironmentWsUrl() const noexcept { return _environmentWsUrl; }
    /// Changes nothing when an environment is configured.
    void SetEnvironmentUrl(const std::string& domain);

    std::optional<AddressInformation> Plinzo;
    std::optional<AddressInformation> Matchmaking;
    std::optional<AddressInformation> Presence;
    std::optional<AddressInformation> Chat;

private:
    std::optional<AddressInformation> _gameServer;
    std::string _environmentUrl;
    std::string _environmentWsUrl;
};

}  // namespace OvrinNet
