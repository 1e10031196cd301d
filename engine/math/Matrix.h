#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Quaternion.h"

namespace Ostrel {

/// Takes points from one space to another: where the axes and the origin of the first lie in the second.
struct Matrix {
    Vector3 AxisX = Vector3::Right();
    Vector3 AxisY = Vector3::Up();
    Vector3 AxisZ = Vector3::Forward();
    Vector3 Origin;

    /// Scales, then rotates, then moves.
    static constexpr Matrix Place(Vector3 position, Quaternion rotation, Vector3 scale) noexcept {
        if (rotation == Quaternion{}) return {{scale.X, 0, 0}, {0, scale.Y, 0}, {0, 0, scale.Z}, position};
        return {rotation * Vector3{scale.X, 0, 0}, rotation * Vector3{0, scale.Y, 0},
                rotation * Vector3{0, 0, scale.Z}, position};
    }

    constexpr Vector3 MultiplyVector(Vector3 vector) const noexcept {
        return {AxisX.X * vector.X + AxisY.X * vector.Y + AxisZ.X * vector.Z,
                AxisX.Y * vector.X + AxisY.Y * vector.Y + AxisZ.Y * vector.Z,
                AxisX.Z * vector.X + AxisY.Z * vector.Y + AxisZ.Z * vector.Z};
    }
    constexpr Vector3 MultiplyPoint(Vector3 point) const noexcept { return Origin + MultiplyVector(point); }
    /// The smallest box along the new axes that holds the moved one.
    Bounds MultiplyBounds(const Bounds& bounds) const noexcept;

    /// The way back. Where space was flattened there is none, and everything goes to the origin.
    Matrix Inverse() const noexcept;

    friend constexpr bool operator==(const Matrix&, const Matrix&) noexcept = default;

    /// The right one first, then the left one.
    friend constexpr Matrix operator*(const Matrix& a, const Matrix& b) noexcept {
        return {a.MultiplyVector(b.AxisX), a.MultiplyVector(b.AxisY), a.MultiplyVector(b.AxisZ),
                a.MultiplyPoint(b.Origin)};
    }
};

}  // namespace Ostrel
