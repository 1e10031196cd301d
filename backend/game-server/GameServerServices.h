#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// `IGameServer`, and what opens and keeps its session.
std::vector<ServiceDefinition> GameServerServices();

}  // namespace OvrinNet
