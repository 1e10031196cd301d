/*
 * Measures, turns and steps three-dimensional vectors, leaning on quaternions for the turning,
 * which in turn use `Angle` and `AnyPerpendicular` from here.
 */
#include "engine/math/Vector3.h"

#include "engine/math/Quaternion.h"

namespace Ostrel {

// Both lengths cancel out, so the inputs needn't be normalized, and small angles stay precise
// where an arc cosine would lose them.
float Angle(Vector3 a, Vector3 b) noexcept { return ToDegrees(std::atan2(Cross(a, b).Length(), Dot(a, b))); }

Vector3 Slerp(Vector3 from, Vector3 to, float share) noexcept {
    const Vector3 start = from.Normalized();
    if (start == Vector3{} || to.Normalized() == Vector3{}) return Lerp(from, to, share);
    if (share >= 1) return to;
    // Direction and length are blended apart: halfway from length 2 to length 4 is length 3.
    return Slerp(Quaternion{}, Quaternion::FromTo(from, to), share) * start *
           Lerp(from.Length(), to.Length(), share);
}

Vector3 MoveTowards(Vector3 current, Vector3 target, float maxStep) noexcept {
    const float distance = Distance(current, target);
    // The test for 0 guards the division below even when `maxStep` is negative.
    if (distance == 0 || distance <= maxStep) return target;
    return current + (target - current) * (maxStep / distance);
}

Vector3 AnyPerpendicular(Vector3 direction) noexcept {
    // Crossing with a nearly parallel axis would leave almost nothing, so steep directions use
    // another one.
    const bool isUpright = std::abs(direction.Normalized().Y) > 0.9f;
    return Cross(isUpright ? Vector3::Forward() : Vector3::Up(), direction).Normalized();
}

}  // namespace Ostrel
