#pragma once

#include <cmath>

#include "engine/math/Vector3.h"

namespace Ostrel {

/// A rotation, of length 1.
struct Quaternion {
    float X = 0;
    float Y = 0;
    float Z = 0;
    float W = 1;

    static constexpr Quaternion Identity() noexcept { return {}; }

    static Quaternion AroundAxis(Vector3 unitAxis, float radians) noexcept {
        const float sine = std::sin(radians / 2);
        return {unitAxis.X * sine, unitAxis.Y * sine, unitAxis.Z * sine, std::cos(radians / 2)};
    }

    /// In degrees: first around Z, then around X, then around Y. A positive X looks down, a positive Y to the
    /// right, and a positive Z turns against the clock.
    static Quaternion Euler(Vector3 degrees) noexcept;
    static Quaternion Euler(float x, float y, float z) noexcept { return Euler({x, y, z}); }

    /// Turns Z into the direction, with Y as near to `up` as can be. No rotation for no direction.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up()) noexcept;

    /// The shortest turn from one direction to another.
    static Quaternion FromTo(Vector3 from, Vector3 to) noexcept;

    /// What `Euler` would make this from, each from 0 up to 360.
    Vector3 EulerAngles() const noexcept;

    constexpr Quaternion Inverse() const noexcept { return {-X, -Y, -Z, W}; }

    friend constexpr bool operator==(const Quaternion&, const Quaternion&) noexcept = default;

    /// The right rotation first, then the left one.
    friend constexpr Quaternion operator*(Quaternion a, Quaternion b) noexcept {
        return {a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y, a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
                a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X, a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
    }

    friend constexpr Vector3 operator*(Quaternion rotation, Vector3 vector) noexcept {
        const Vector3 axis{rotation.X, rotation.Y, rotation.Z};
        const Vector3 twice = Cross(axis, vector) * 2;
        return vector + twice * rotation.W + Cross(axis, twice);
    }
};

/// Turns evenly, the short way round.
Quaternion Slerp(Quaternion from, Quaternion to, float share) noexcept;

/// In degrees, from 0 to 180.
float Angle(Quaternion a, Quaternion b) noexcept;

}  // namespace Ostrel
