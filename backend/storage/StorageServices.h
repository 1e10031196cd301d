#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// Folders, the configuration's file and the preferences.
std::vector<ServiceDefinition> StorageServices();

}  // namespace OvrinNet
