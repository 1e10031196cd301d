/*
 * Builds rotations from angles and directions, reads the angles back, and measures and blends
 * turns. Angles and looking directions share one path: a heading of pitch and yaw is found first,
 * and the roll is then measured against it. `Euler`, `LookRotation` and `EulerAngles` therefore
 * have to agree on the order roll, pitch, yaw. Blending and measuring both start from the turn
 * between two rotations.
 */
#include "engine/math/Quaternion.h"

namespace Ostrel {

namespace {

Vector3 AxisOf(Quaternion rotation) noexcept { return {rotation.X, rotation.Y, rotation.Z}; }

/// The turn that leads from one rotation to the other, the short way round.
Quaternion TurnBetween(Quaternion from, Quaternion to) noexcept {
    // This turn is relative to `from`, so `from * turn` gives `to`; `Slerp` depends on that order.
    const Quaternion turn = from.Inverse() * to;
    // A quaternion and its negative are the same rotation, but a negative W stands for more than
    // half a turn. Flipping all signs picks the short way.
    return turn.W < 0 ? Quaternion{-turn.X, -turn.Y, -turn.Z, -turn.W} : turn;
}

float RadiansOf(Quaternion turn) noexcept { return 2 * std::atan2(AxisOf(turn).Length(), turn.W); }

float WithinOneTurn(float radians) noexcept {
    const float degrees = ToDegrees(radians);
    // -90 becomes 270, while a tiny negative left by rounding becomes 0 and not almost 360.
    return degrees < -1e-3f ? degrees + 360 : std::max(degrees, 0.f);
}

/// Of the rotation without roll that looks this way, in radians: X is the pitch, Y the yaw.
Vector2 Heading(Vector3 forward) noexcept {
    const float level = std::hypot(forward.X, forward.Z);
    // Looking straight up or down leaves no level part to take a yaw from, so it is set to 0 and
    // any turn shows up as roll.
    return {std::atan2(-forward.Y, level), level > 1e-5f ? std::atan2(forward.X, forward.Z) : 0};
}

Quaternion Towards(Vector2 heading) noexcept {
    return Quaternion::AroundAxis(Vector3::Up(), heading.Y) *
           Quaternion::AroundAxis(Vector3::Right(), heading.X);
}

/// How far something with that heading has to roll for its Y to lean towards `up`.
float Roll(Vector2 heading, Vector3 up) noexcept {
    // Undoing the heading brings `up` into its own frame, where only X and Y matter for the roll.
    // If `up` runs along the view, both vanish and the roll is 0.
    const Vector2 seen = (Towards(heading).Inverse() * up).XY();
    return seen.Length() > 1e-5f ? std::atan2(-seen.X, seen.Y) : 0;
}

}  // namespace

Quaternion Quaternion::Euler(Vector3 degrees) noexcept {
    return Towards({ToRadians(degrees.X), ToRadians(degrees.Y)}) *
           AroundAxis(Vector3::Forward(), ToRadians(degrees.Z));
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) noexcept {
    const Vector2 heading = Heading(forward.Normalized());
    if (forward.Normalized() == Vector3{}) return {};
    return Towards(heading) * AroundAxis(Vector3::Forward(), Roll(heading, up.Normalized()));
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) noexcept {
    from = from.Normalized();
    to = to.Normalized();
    const Vector3 axis = Cross(from, to).Normalized();
    if (axis != Vector3{}) return AroundAxis(axis, ToRadians(Angle(from, to)));
    // Parallel directions have no cross product to serve as axis. Opposite ones need half a turn,
    // for which any perpendicular will do.
    return Dot(from, to) < 0 ? AroundAxis(AnyPerpendicular(from), Pi) : Quaternion{};
}

Vector3 Quaternion::EulerAngles() const noexcept {
    const Vector2 heading = Heading(*this * Vector3::Forward());
    const float roll = Roll(heading, *this * Vector3::Up());
    return {WithinOneTurn(heading.X), WithinOneTurn(heading.Y), WithinOneTurn(roll)};
}

Quaternion Slerp(Quaternion from, Quaternion to, float share) noexcept {
    if (share <= 0) return from;
    const Quaternion turn = TurnBetween(from, to);
    const Vector3 axis = AxisOf(turn).Normalized();
    // This also covers equal rotations, which have no axis to turn around.
    if (share >= 1 || axis == Vector3{}) return to;
    return from * Quaternion::AroundAxis(axis, RadiansOf(turn) * share);
}

float Angle(Quaternion a, Quaternion b) noexcept { return ToDegrees(RadiansOf(TurnBetween(a, b))); }

}  // namespace Ostrel
