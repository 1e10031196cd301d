/*
 * Reads the build's facts from the configuration and the platform once, at construction.
 */
#include "backend/core/information/BuildInformation.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/IPlatformInformation.h"

namespace OvrinNet {

// Members are set in the order of their declaration, so GameVersion must stay before BuildVersion,
// which falls back to it: with GameVersion "1.4" and no BuildVersion, both are "1.4".
BuildInformation::BuildInformation(Ref<Configuration> configuration, Ref<IPlatformInformation> platform)
    : Environment(configuration->GetRequired("Environment")),
      GamePrefix(configuration->GetRequired("GamePrefix")),
      GameVersion(configuration->GetRequired("GameVersion")),
      GameKey(configuration->GetRequired("GameKey")),
      BuildVersion(configuration->GetString("BuildVersion").empty()
                       ? GameVersion
                       : configuration->GetString("BuildVersion")),
      DevelopmentVersion(configuration->GetString("DevelopmentVersion")),
      SubGameKey(platform->ToSubGameKey()) {}

}  // namespace OvrinNet
