#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// The endpoint of the main game server.
std::vector<ServiceDefinition> SfcServices();

}  // namespace OvrinNet
