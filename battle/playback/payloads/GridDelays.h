#pragma once

#include <vector>

#include "data/presentation/RandomFloat.h"

namespace Havrel {

/// The board's settings as far as they time a cascade.
struct GridDelays {
    /// By cascade, from the first. The last one holds for all later ones.
    std::vector<float> CascadeSpeedModifiers{};
    // Seconds for each cell between a special tile and one that it hits
    RandomFloat HorizontalGemIntervalDelay{};
    RandomFloat VerticalGemIntervalDelay{};
    RandomFloat CrossGemIntervalDelay{};
};

}  // namespace Havrel
