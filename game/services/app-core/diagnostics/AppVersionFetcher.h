#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel::AppVersionFetcher {

/// The text that comes with the client as "version", or as "fullVersion", which also names the build.
std::string GetAppVersion(bool full);

}  // namespace Havrel::AppVersionFetcher
