#pragma once

#include "backend/core/connectivity/Connectivity.h"
#include "backend/services/gamer-ids/GamerIdInformation.h"
#include "backend/storage/Preferences.h"

namespace OvrinNet {
class AccountInformation;
}

namespace OvrinNet::WebServices {

/// Keeps each account's gamer id in a file, so that it is known from the login on, before any command has
/// answered. The setting "WebServices": {"GamerIdCache": false} turns it off.
class GamerIdInformationCache final : public Trackable {
public:
    GamerIdInformationCache(Ref<Configuration> configuration, Ref<DirectoryManager> directories,
                            Ref<Connectivity> connectivity, Ref<AccountInformation> account,
                            Ref<GamerIdInformation> gamerId);

private:
    void OnConnectivityChanged(Backend backend, ConnectivityState state);
    void Save();

    const Ref<DirectoryManager> _directories;
    const Ref<AccountInformation> _account;
    const Ref<GamerIdInformation> _gamerId;
    std::unique_ptr<Preferences> _cache;
};

}  // namespace OvrinNet::WebServices
