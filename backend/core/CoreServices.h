#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// Configuration, what is known of build, device and session, time and diagnostics.
std::vector<ServiceDefinition> CoreServices();

}  // namespace OvrinNet
