/*
 * Lists the storage services for the container, each with the services it depends on: the
 * directories, the configuration loader and the preferences.
 */
#include "backend/storage/StorageServices.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/session/MainAccountInformation.h"
#include "backend/storage/ConfigurationLoader.h"
#include "backend/storage/Preferences.h"
#include "backend/storage/directories/AndroidAssetDirectory.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"

namespace OvrinNet {

// The dependencies follow the order of the constructor's parameters. Preferences gets the
// configuration, so this is the store with the configured key.
std::vector<ServiceDefinition> StorageServices() {
    return {
        ServiceOf<DirectoryManager, Optional<IAssetPackage>>(),
        ServiceOf<ApplicationDirectoryManager, DirectoryManager, MainAccountInformation>(),
        Service<ConfigurationLoader>()
            .As<IConfigurationLoader>()
            .Needs<DirectoryManager, IPlatformInformation, HostInformation>(),
        ServiceOf<Preferences, DirectoryManager, Configuration>(),
    };
}

}  // namespace OvrinNet
