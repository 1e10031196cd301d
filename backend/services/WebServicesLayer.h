#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// The chains and rules of the web commands, the status service and the manifest.
std::vector<ServiceDefinition> WebServicesLayer();

}  // namespace OvrinNet
