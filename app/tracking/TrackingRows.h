#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace Havrel {

/// The root's services that report: the channel, the facades, and what starts them.
std::vector<ServiceDefinition> TrackingRows();

}  // namespace Havrel
