/*
 * Gives two-dimensional vectors their arithmetic, lengths and blending. Values are small and
 * passed by copy, and only the compound assignments and the writable index change one in place.
 * The compound forms go through the plain operators, so a change to those reaches both. `Lerp`
 * builds on the sum and the factor in the same way, through `LerpUnclamped`.
 */
#pragma once

#include <cmath>

#include "engine/math/Scalar.h"

namespace Ostrel {

/// A point, direction or size in a plane. Y points up.
struct Vector2 {
    float X = 0;
    float Y = 0;

    static constexpr Vector2 Zero() noexcept { return {}; }
    static constexpr Vector2 One() noexcept { return {1, 1}; }
    static constexpr Vector2 Right() noexcept { return {1, 0}; }
    static constexpr Vector2 Left() noexcept { return {-1, 0}; }
    static constexpr Vector2 Up() noexcept { return {0, 1}; }
    static constexpr Vector2 Down() noexcept { return {0, -1}; }

    /// Axis 0 is X, 1 is Y.
    constexpr float& operator[](int axis) noexcept { return axis == 0 ? X : Y; }
    // An index other than 0 yields Y; nothing checks the range.
    constexpr float operator[](int axis) const noexcept { return axis == 0 ? X : Y; }

    // Enough for comparing lengths, and it spares the square root.
    constexpr float SquaredLength() const noexcept { return X * X + Y * Y; }
    float Length() const noexcept { return std::sqrt(SquaredLength()); }
    /// Of length 1; zero if it is too short to have a direction.
    Vector2 Normalized() const noexcept {
        const float length = Length();
        // (3, 4) has length 5 and becomes (0.6, 0.8), while (0.000001, 0) falls under the limit
        // and becomes zero. The limit also keeps the division away from 0, so callers can test the
        // result against zero.
        return length > 1e-5f ? Vector2{X / length, Y / length} : Vector2{};
    }
    bool IsFinite() const noexcept { return std::isfinite(X) && std::isfinite(Y); }

    // Compares exactly, without room for rounding; a vector with a NaN doesn't even equal itself.
    friend constexpr bool operator==(const Vector2&, const Vector2&) noexcept = default;

    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) noexcept { return {a.X + b.X, a.Y + b.Y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) noexcept { return {a.X - b.X, a.Y - b.Y}; }
    friend constexpr Vector2 operator-(Vector2 vector) noexcept { return {-vector.X, -vector.Y}; }
    friend constexpr Vector2 operator*(Vector2 vector, float factor) noexcept {
        return {vector.X * factor, vector.Y * factor};
    }
    friend constexpr Vector2 operator*(float factor, Vector2 vector) noexcept { return vector * factor; }
    // The divisor must not be 0, which isn't checked here.
    friend constexpr Vector2 operator/(Vector2 vector, float divisor) noexcept {
        return {vector.X / divisor, vector.Y / divisor};
    }

    constexpr Vector2& operator+=(Vector2 other) noexcept { return *this = *this + other; }
    constexpr Vector2& operator-=(Vector2 other) noexcept { return *this = *this - other; }
    constexpr Vector2& operator*=(float factor) noexcept { return *this = *this * factor; }
    constexpr Vector2& operator/=(float divisor) noexcept { return *this = *this / divisor; }
};

// Above 0 when the two point less than 90 degrees apart, 0 when they are perpendicular: (1, 0) and
// (0, 1) give 0.
constexpr float Dot(Vector2 a, Vector2 b) noexcept { return a.X * b.X + a.Y * b.Y; }
/// Above 0 when the second points to the left of the first.
constexpr float Cross(Vector2 a, Vector2 b) noexcept { return a.X * b.Y - a.Y * b.X; }
inline float Distance(Vector2 a, Vector2 b) noexcept { return (a - b).Length(); }

// Axis by axis.
constexpr Vector2 Scale(Vector2 vector, Vector2 scale) noexcept {
    return {vector.X * scale.X, vector.Y * scale.Y};
}
// The result may mix both inputs and equal neither: the lower of (1, 5) and (3, 2) is (1, 2).
constexpr Vector2 Min(Vector2 a, Vector2 b) noexcept { return {std::min(a.X, b.X), std::min(a.Y, b.Y)}; }
constexpr Vector2 Max(Vector2 a, Vector2 b) noexcept { return {std::max(a.X, b.X), std::max(a.Y, b.Y)}; }

constexpr Vector2 Lerp(Vector2 from, Vector2 to, float share) noexcept {
    // Only the share is clamped, so a share of 2 ends at `to`.
    return LerpUnclamped(from, to, Clamp01(share));
}

}  // namespace Ostrel
