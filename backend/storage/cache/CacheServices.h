#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// The cache of responses, and its files.
std::vector<ServiceDefinition> CacheServices();

}  // namespace OvrinNet
