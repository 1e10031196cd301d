#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// What carries requests to web servers.
std::vector<ServiceDefinition> HttpServices();

}  // namespace OvrinNet
