#pragma once

#include <optional>

#include "engine/math/Ray.h"

namespace Ostrel {

class Plane {
public:
    Plane() noexcept = default;
    Plane(Vector3 normal, Vector3 point) noexcept
        : _normal(normal.Normalized()), _offset(Dot(_normal, point)) {}

    Vector3 Normal() const noexcept { return _normal; }

    /// Negative behind the plane.
    float DistanceTo(Vector3 point) const noexcept { return Dot(_normal, point) - _offset; }
    Vector3 ClosestPoint(Vector3 point) const noexcept { return point - _normal * DistanceTo(point); }

    /// How far along the ray it is met, from either side. None if the ray runs beside it or away from it.
    std::optional<float> Raycast(const Ray& ray) const noexcept {
        const float approach = -Dot(_normal, ray.Direction);
        if (std::abs(approach) < 1e-6f) return std::nullopt;
        const float distance = DistanceTo(ray.Origin) / approach;
        return distance >= 0 ? std::optional(distance) : std::nullopt;
    }

private:
    Vector3 _normal = Vector3::Up();
    float _offset = 0;
};

}  // namespace Ostrel
