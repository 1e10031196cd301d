#pragma once

#include <string>

#include "core/life/Ref.h"

namespace OvrinNet {

class Configuration;
class IPlatformInformation;

/// Which build of which game this is. The backend doesn't start when environment, prefix, version or key is
/// missing.
class BuildInformation final : public Trackable {
public:
    BuildInformation(Ref<Configuration> configuration, Ref<IPlatformInformation> platform);

    const std::string Environment;
    const std::string GamePrefix;
    const std::string GameVersion;
    const std::string GameKey;
    const std::string BuildVersion;
    const std::string DevelopmentVersion;
    /// The store that the build is for.
    const std::string SubGameKey;
    /// Of this library, as the servers know it.
    const std::string FrameworkVersion = "26.7.0";
    const std::string CompositeVersion = GameVersion + " (" + FrameworkVersion + ")";
    const bool IsDevelopment = Environment == "Dev";
};

}  // namespace OvrinNet
