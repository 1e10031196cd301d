#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

/// The main thread's one source of chance for what nobody has to repeat: shakes, delays, scatter. What has to
/// come out alike again draws from a `Random` of its own.
class GlobalRandom {
public:
    /// Even over the range, both ends included.
    static float Range(float min, float max);
};

}  // namespace Ostrel
