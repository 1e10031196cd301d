/*
 * Decides when two camera transforms count as equal: position and rotation by distance, zoom by
 * relative difference, and state exactly. Rotations are compared as plain numbers, so 0 and 360
 * degrees differ.
 */
#include "models/campaign/CameraTransform.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Havrel {
namespace {

bool IsNear(Vector3 left, Vector3 right) noexcept {
    const Vector3 gap = left - right;
    return gap.X * gap.X + gap.Y * gap.Y + gap.Z * gap.Z < 9.99999944e-11f;
}

bool IsNear(float left, float right) noexcept {
    // The tolerance grows with the larger value. The tiny floor is what makes 0 equal to 0, as a
    // tolerance of 0 would fail the strict comparison.
    const float tolerance = 0.000001f * std::max(std::abs(left), std::abs(right));
    return std::abs(right - left) < std::max(tolerance, 8 * std::numeric_limits<float>::denorm_min());
}

}  // namespace

bool operator==(const CameraTransform& left, const CameraTransform& right) noexcept {
    return IsNear(left.Position, right.Position) && IsNear(left.Rotation, right.Rotation) &&
           left.State == right.State && IsNear(left.ZoomRatio, right.ZoomRatio);
}

}  // namespace Havrel
