#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

std::vector<ServiceDefinition> MatchmakingServices();

}  // namespace OvrinNet
