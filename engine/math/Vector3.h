#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

struct Vector3 {
    float X = 0;
    float Y = 0;
    float Z = 0;

    static constexpr Vector3 One() noexcept { return {1, 1, 1}; }

    friend constexpr bool operator==(const Vector3&, const Vector3&) noexcept = default;

    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) noexcept {
        return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
    }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) noexcept {
        return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
    }
    friend constexpr Vector3 operator*(Vector3 vector, float factor) noexcept {
        return {vector.X * factor, vector.Y * factor, vector.Z * factor};
    }
};

constexpr Vector3 Cross(Vector3 a, Vector3 b) noexcept {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}

/// Axis by axis.
constexpr Vector3 Scale(Vector3 vector, Vector3 scale) noexcept {
    return {vector.X * scale.X, vector.Y * scale.Y, vector.Z * scale.Z};
}

}  // namespace Ostrel
