#pragma once

#include "engine/math/Ray.h"

namespace Havrel {

class EventBus;

/// Tells the bus what on the map the ray hits: a node or landmark before a sector, and else nothing.
void PublishPress(const Ray& ray, EventBus& bus);

}  // namespace Havrel
