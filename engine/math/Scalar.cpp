/*
 * Wraps, compares and smooths plain numbers; the one state is the velocity that `SmoothDamp` is
 * handed.
 */
#include "engine/math/Scalar.h"

#include <cmath>
#include <limits>

namespace Ostrel {

float Repeat(float value, float length) noexcept {
    if (!(length > 0)) return 0;
    // Rounding down makes negatives wrap upwards: -1 with length 4 gives -1 + 4 = 3. The clamp
    // catches rounding errors at the ends.
    return std::clamp(value - std::floor(value / length) * length, 0.f, length);
}

bool Approximately(float a, float b) noexcept {
    const float size = std::max(std::abs(a), std::abs(b));
    // The tolerance grows with the numbers, and the smallest normal float keeps it above zero near
    // 0.
    return std::abs(a - b) <= std::max(1e-6f * size, std::numeric_limits<float>::min());
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds) noexcept {
    const float stiffness = 2 / std::max(smoothTime, 1e-4f);
    // Solving the spring exactly over the step, instead of adding up small pushes, keeps long
    // steps stable.
    const float decay = std::exp(-stiffness * seconds);
    const float away = current - target;
    const float push = (velocity + stiffness * away) * seconds;
    const float next = (away + push) * decay;
    // A changed sign means the target was passed, so the motion ends there.
    if (away * next < 0) {
        velocity = 0;
        return target;
    }
    velocity = (velocity - stiffness * push) * decay;
    return target + next;
}

}  // namespace Ostrel
