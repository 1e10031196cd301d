#pragma once

#include "engine/math/Vector2.h"

namespace Ostrel {

/// A point, direction or size in space. X points right, Y up and Z away from an unturned camera.
struct Vector3 {
    float X = 0;
    float Y = 0;
    float Z = 0;

    static constexpr Vector3 Zero() noexcept { return {}; }
    static constexpr Vector3 One() noexcept { return {1, 1, 1}; }
    static constexpr Vector3 Right() noexcept { return {1, 0, 0}; }
    static constexpr Vector3 Left() noexcept { return {-1, 0, 0}; }
    static constexpr Vector3 Up() noexcept { return {0, 1, 0}; }
    static constexpr Vector3 Down() noexcept { return {0, -1, 0}; }
    static constexpr Vector3 Forward() noexcept { return {0, 0, 1}; }
    static constexpr Vector3 Back() noexcept { return {0, 0, -1}; }

    constexpr Vector2 XY() const noexcept { return {X, Y}; }

    /// Axis 0 is X, 1 is Y, 2 is Z.
    constexpr float& operator[](int axis) noexcept { return axis == 0 ? X : axis == 1 ? Y : Z; }
    constexpr float operator[](int axis) const noexcept { return axis == 0 ? X : axis == 1 ? Y : Z; }

    constexpr float SquaredLength() const noexcept { return X * X + Y * Y + Z * Z; }
    float Length() const noexcept { return std::sqrt(SquaredLength()); }
    /// Of length 1; zero if it is too short to have a direction.
    Vector3 Normalized() const noexcept {
        const float length = Length();
        return length > 1e-5f ? Vector3{X / length, Y / length, Z / length} : Vector3{};
    }
    bool IsFinite() const noexcept { return std::isfinite(X) && std::isfinite(Y) && std::isfinite(Z); }

    friend constexpr bool operator==(const Vector3&, const Vector3&) noexcept = default;

    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) noexcept {
        return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
    }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) noexcept {
        return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
    }
    friend constexpr Vector3 operator-(Vector3 vector) noexcept { return {-vector.X, -vector.Y, -vector.Z}; }
    friend constexpr Vector3 operator*(Vector3 vector, float factor) noexcept {
        return {vector.X * factor, vector.Y * factor, vector.Z * factor};
    }
    friend constexpr Vector3 operator*(float factor, Vector3 vector) noexcept { return vector * factor; }
    friend constexpr Vector3 operator/(Vector3 vector, float divisor) noexcept {
        return {vector.X / divisor, vector.Y / divisor, vector.Z / divisor};
    }

    constexpr Vector3& operator+=(Vector3 other) noexcept { return *this = *this + other; }
    constexpr Vector3& operator-=(Vector3 other) noexcept { return *this = *this - other; }
    constexpr Vector3& operator*=(float factor) noexcept { return *this = *this * factor; }
    constexpr Vector3& operator/=(float divisor) noexcept { return *this = *this / divisor; }
};

constexpr Vector3 ToVector3(Vector2 vector, float z = 0) noexcept { return {vector.X, vector.Y, z}; }

constexpr float Dot(Vector3 a, Vector3 b) noexcept { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) noexcept {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}
inline float Distance(Vector3 a, Vector3 b) noexcept { return (a - b).Length(); }
/// In degrees, from 0 to 180.
float Angle(Vector3 a, Vector3 b) noexcept;

// Axis by axis.
constexpr Vector3 Scale(Vector3 vector, Vector3 scale) noexcept {
    return {vector.X * scale.X, vector.Y * scale.Y, vector.Z * scale.Z};
}
/// Undoes a scaling. What was flattened to nothing stays there.
constexpr Vector3 Unscale(Vector3 vector, Vector3 scale) noexcept {
    const auto divide = [](float value, float divisor) { return divisor == 0 ? 0 : value / divisor; };
    return {divide(vector.X, scale.X), divide(vector.Y, scale.Y), divide(vector.Z, scale.Z)};
}
constexpr Vector3 Min(Vector3 a, Vector3 b) noexcept {
    return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::min(a.Z, b.Z)};
}
constexpr Vector3 Max(Vector3 a, Vector3 b) noexcept {
    return {std::max(a.X, b.X), std::max(a.Y, b.Y), std::max(a.Z, b.Z)};
}

constexpr Vector3 Lerp(Vector3 from, Vector3 to, float share) noexcept {
    return LerpUnclamped(from, to, Clamp01(share));
}
/// Along an arc around the origin: the direction turns evenly, and the length changes evenly.
Vector3 Slerp(Vector3 from, Vector3 to, float share) noexcept;
Vector3 MoveTowards(Vector3 current, Vector3 target, float maxStep) noexcept;

/// Some direction of length 1 at a right angle to the given one.
Vector3 AnyPerpendicular(Vector3 direction) noexcept;

}  // namespace Ostrel
