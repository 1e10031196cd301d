/*
 * Works out the backend's addresses from build, configuration and platform, and merges in what is
 * announced later. The constructor fills the members in the order in which the header declares
 * them: BuildCode feeds BuildKey, that feeds RootUrl, and ManifestUrl needs RootUrl and BuildCode.
 * Moving a declaration above one it depends on would make it read a string that isn't built yet.
 * The setters later supply game server and environment, which yield to configured values.
 */
#include "backend/core/information/NetworkInformation.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"
#include "support/text/Url.h"

namespace OvrinNet {

namespace {

/// The default is reserved, so that a build that names no domain reaches nobody's servers.
std::string Domain(const Configuration& configuration) {
    return configuration.GetString("BackendDomain", "backend.invalid");
}

// A key set to an empty text counts as missing and gives the fallback.
std::string TextOr(const Configuration& configuration, std::string_view key, std::string fallback) {
    std::string text = configuration.GetString(key);
    return text.empty() ? fallback : text;
}

std::string FindRootUrl(const Configuration& configuration, const std::string& buildKey) {
    const std::string root =
        TextOr(configuration, "RootUrl", fmt::format("https://{}.{}:9443/", buildKey, Domain(configuration)));
    // Tokens travel there: in the clear they must not leave the machine.
    const auto url = Url::TryParse(root);
    if (!url || !(url->Scheme == "https" || (url->Scheme == "http" && url->IsLoopback())))
        throw InvalidDataException("RootUrl has to be an https address, or an http address of this machine.");
    // ManifestUrl appends its path directly, so the slash has to be there.
    return root.ends_with('/') ? root : root + '/';
}

}  // namespace

// For version 2.5.1 a development build for Amazon gets the code 2.5.1.dam: d for development, a
// fixed a, m for the platform. In BuildKey the dots become hyphens, since each dot would begin a
// new label of the host name.
NetworkInformation::NetworkInformation(Ref<BuildInformation> build, Ref<Configuration> configuration,
                                       Ref<IPlatformInformation> platform)
    : BuildCode(fmt::format("{}.{}a{}", build->GameVersion, build->IsDevelopment ? 'd' : 'p',
                            platform->ToBuildCode())),
      BuildKey(build->GamePrefix + '-' + ReplaceAll(BuildCode, ".", "-")),
      RootUrl(FindRootUrl(*configuration, BuildKey)),
      RoutingUrl(TextOr(*configuration, "RoutingUrl",
                        fmt::format("https://{}.{}", ToLower(build->GameKey), Domain(*configuration)))),
      ConnectivityCheckHost(TextOr(*configuration, "ConnectivityCheckHost", Domain(*configuration))),
      PrivateKey(configuration->GetString("PrivateKey")),
      UsingLocalAssetServer(!configuration->GetString("ManifestUrl").empty()),
      ManifestUrl(TextOr(
          *configuration, "ManifestUrl",
          fmt::format("{}assets/1.0/{}/{}/{}", RootUrl, build->GameKey, BuildCode, platform->ToAssetKey()))),
      GameServerUrl(configuration->GetString("GameServerUrl")),
      GameServerPort(configuration->GetInteger("GameServerPort")),
      UsingLocalGameServer(!GameServerUrl.empty() || GameServerPort),
      UsingLocalEnvironment(!configuration->GetString("EnvironmentUrl").empty()),
      _environmentUrl(configuration->GetString("EnvironmentUrl")),
      _environmentWsUrl(UsingLocalEnvironment ? configuration->GetString("EnvironmentWsUrl") : "") {}

// A configured port 8000 over an announced port 7000 keeps the announced host. Without a host, or
// with port 0, there is no address to give.
std::optional<AddressInformation> NetworkInformation::GameServer() const {
    AddressInformation address = _gameServer.value_or(AddressInformation());
    if (!GameServerUrl.empty()) address.Hostname = GameServerUrl;
    if (GameServerPort) address.Port = *GameServerPort;
    if (address.Hostname.empty() || address.Port == 0) return std::nullopt;
    return address;
}

// The domain comes without a scheme, since both addresses put their own before it; the socket's
// host also gets the prefix wss-.
void NetworkInformation::SetEnvironmentUrl(const std::string& domain) {
    if (UsingLocalEnvironment) return;
    _environmentUrl = "https://" + domain;
    _environmentWsUrl = fmt::format("wss://wss-{}/ws", domain);
}

}  // namespace OvrinNet
