#pragma once

#include "data/FeatureData.h"

namespace Havrel {

/// Whether the game has the feature at all. Which players may use it, its requirements say.
inline bool IsActive(const FeatureData& feature) noexcept { return feature.IsReleased && feature.IsEnabled; }

}  // namespace Havrel
