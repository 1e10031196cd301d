/*
 * Declares the loader behind IConfigurationLoader; it keeps only its three sources and no
 * settings, so each Load reads the file anew.
 */
#pragma once

#include "backend/core/configuration/HostInformation.h"
#include "backend/core/configuration/IConfigurationLoader.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/storage/directories/DirectoryManager.h"

namespace OvrinNet {

/// Reads `Resources/Configuration_<platform>.json` of the game's data, and lays the host's settings over it.
class ConfigurationLoader final : public Trackable, public IConfigurationLoader {
public:
    ConfigurationLoader(Ref<DirectoryManager> directories, Ref<IPlatformInformation> platform,
                        Ref<HostInformation> host)
        : _directories(std::move(directories)), _platform(std::move(platform)), _host(std::move(host)) {}

    // Throws FileNotFoundException when there is no file, and InvalidOperationException when it
    // can't be read or parsed.
    LooseMap Load() const override;

private:
    const Ref<DirectoryManager> _directories;
    const Ref<IPlatformInformation> _platform;
    const Ref<HostInformation> _host;
};

}  // namespace OvrinNet
