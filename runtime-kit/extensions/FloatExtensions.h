#pragma once

#include <algorithm>
#include <cmath>

#include "core/Namespaces.h"

namespace Brannoc {

/// The progress of a run of steps, from that of the step under way: half of the second of four steps is
/// 0.375.
inline float ToStepRange(float value, int completedSteps, int totalSteps) noexcept {
    return (std::clamp(value, 0.0f, 1.0f) + static_cast<float>(completedSteps)) *
           (1.0f / static_cast<float>(totalSteps));
}

/// Whether the two are less than the tolerance apart.
inline bool NearlyEquals(float left, float right, float tolerance) noexcept {
    return std::abs(left - right) < tolerance;
}

}  // namespace Brannoc
