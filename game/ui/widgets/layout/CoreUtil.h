#pragma once

#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace Havrel {

namespace CoreUtil {

/// After filling a list whose size depends on its texts.
inline void RebuildLayout(const GameObject& object) {
    if (RectTransform* const rect = object.GetRectTransform()) Layout::RebuildNow(*rect);
}

/// 0 for an empty range.
constexpr float NormalizedValueInRange(float min, float max, float value, bool clamp) noexcept {
    const float share = max == min ? 0 : (value - min) / (max - min);
    return clamp ? Clamp01(share) : share;
}

}  // namespace CoreUtil

}  // namespace Havrel
