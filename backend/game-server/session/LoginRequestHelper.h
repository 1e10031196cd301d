/*
 * A helper that holds the sources of build, device, network and language data and writes them into
 * any `LoginParameters`, so the login methods needn't gather them themselves.
 */
#pragma once

#include "backend/game-server/session/BaseLoginRequest.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class BuildInformation;
class IDeviceInformation;
class ILoginPreferences;
class LanguageInformation;
class NetworkInformation;

/// Fills in what a login says of build, device and language.
class LoginRequestHelper final : public Trackable {
public:
    // Sent as "pv". When the server answers with `ProtocolError`, the login ends in a
    // `LoginOutOfDateException`.
    static constexpr std::string_view ProtocolVersion = "0.19";

    LoginRequestHelper(Ref<BuildInformation> build, Ref<IDeviceInformation> device,
                       Ref<LanguageInformation> language, Ref<NetworkInformation> network,
                       Ref<ILoginPreferences> preferences)
        : _build(std::move(build)),
          _device(std::move(device)),
          _language(std::move(language)),
          _network(std::move(network)),
          _preferences(std::move(preferences)) {}

    // Overwrites the plain members of the request, so a value of the caller's own has to be set
    // afterwards.
    void Fill(LoginParameters& request) const;

private:
    const Ref<BuildInformation> _build;
    const Ref<IDeviceInformation> _device;
    const Ref<LanguageInformation> _language;
    const Ref<NetworkInformation> _network;
    const Ref<ILoginPreferences> _preferences;
};

}  // namespace OvrinNet
