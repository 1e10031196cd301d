#pragma once

#include <array>

#include "engine/math/Vector2.h"

namespace Ostrel {

/// An upright rectangle, from its lower left corner.
struct Rect {
    float X = 0;
    float Y = 0;
    float Width = 0;
    float Height = 0;

    static constexpr Rect At(Vector2 min, Vector2 size) noexcept { return {min.X, min.Y, size.X, size.Y}; }
    static constexpr Rect Between(Vector2 min, Vector2 max) noexcept { return At(min, max - min); }
    static constexpr Rect Around(Vector2 center, Vector2 size) noexcept {
        return At(center - size / 2, size);
    }

    constexpr float XMin() const noexcept { return X; }
    constexpr float YMin() const noexcept { return Y; }
    constexpr float XMax() const noexcept { return X + Width; }
    constexpr float YMax() const noexcept { return Y + Height; }
    constexpr Vector2 Min() const noexcept { return {X, Y}; }
    constexpr Vector2 Max() const noexcept { return {XMax(), YMax()}; }
    constexpr Vector2 Size() const noexcept { return {Width, Height}; }
    constexpr Vector2 Center() const noexcept { return PointAt({0.5f, 0.5f}); }

    /// (0, 0) is the lower left corner, (1, 1) the upper right one.
    constexpr Vector2 PointAt(Vector2 share) const noexcept { return Min() + Scale(Size(), share); }
    /// Lower left, upper left, upper right, lower right.
    constexpr std::array<Vector2, 4> Corners() const noexcept {
        return {Min(), Vector2{X, YMax()}, Max(), Vector2{XMax(), Y}};
    }

    constexpr bool IsEmpty() const noexcept { return !(Width > 0 && Height > 0); }
    bool IsFinite() const noexcept { return Min().IsFinite() && Size().IsFinite(); }

    /// The right and the upper edge don't belong to it.
    constexpr bool Contains(Vector2 point) const noexcept {
        return point.X >= X && point.X < XMax() && point.Y >= Y && point.Y < YMax();
    }
    constexpr bool Overlaps(const Rect& other) const noexcept {
        return other.XMax() > X && other.X < XMax() && other.YMax() > Y && other.Y < YMax();
    }

    /// Larger by that much on every side.
    constexpr Rect Expanded(float margin) const noexcept {
        return {X - margin, Y - margin, Width + 2 * margin, Height + 2 * margin};
    }

    friend constexpr bool operator==(const Rect&, const Rect&) noexcept = default;
};

/// Empty where they don't overlap.
constexpr Rect Intersection(const Rect& a, const Rect& b) noexcept {
    const Vector2 min = Max(a.Min(), b.Min());
    return Rect::Between(min, Max(min, Min(a.Max(), b.Max())));
}

}  // namespace Ostrel
