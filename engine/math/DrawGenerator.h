#pragma once

#include "engine/math/GlobalRandom.h"
#include "support/random/Random.h"

namespace Ostrel {

/// A generator of one's own that follows the platform's seed and not the clock, so that a run can be
/// repeated.
inline Random DrawGenerator() { return Random(static_cast<std::int32_t>(GlobalRandom::Range(0, 1 << 24))); }

}  // namespace Ostrel
