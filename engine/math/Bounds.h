#pragma once

#include <optional>

#include "engine/math/Ray.h"

namespace Ostrel {

/// A box whose edges run along the axes.
struct Bounds {
    Vector3 Center;
    Vector3 Size;

    static constexpr Bounds Between(Vector3 min, Vector3 max) noexcept {
        return {(min + max) / 2, max - min};
    }

    constexpr Vector3 Extents() const noexcept { return Size / 2; }
    constexpr Vector3 Min() const noexcept { return Center - Extents(); }
    constexpr Vector3 Max() const noexcept { return Center + Extents(); }

    /// The point itself if it lies within.
    constexpr Vector3 ClosestPoint(Vector3 point) const noexcept {
        return Ostrel::Min(Ostrel::Max(point, Min()), Max());
    }
    constexpr bool Contains(Vector3 point) const noexcept { return ClosestPoint(point) == point; }
    bool Intersects(const Bounds& other) const noexcept;

    /// Grows until it holds that too.
    void Encapsulate(Vector3 point) noexcept;
    void Encapsulate(const Bounds& other) noexcept;

    /// How far along the ray it is entered; 0 for a ray that begins within. The ray's direction may be of any
    /// length, which is then the unit.
    std::optional<float> Raycast(const Ray& ray) const noexcept;

    friend constexpr bool operator==(const Bounds&, const Bounds&) noexcept = default;
};

}  // namespace Ostrel
