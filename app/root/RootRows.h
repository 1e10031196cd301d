#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace Havrel {

/// The services and models that live as long as the root. They are made in this order, each after those that
/// it needs, and that is also the order in which they hear of responses and states.
std::vector<ServiceDefinition> RootRows();

}  // namespace Havrel
