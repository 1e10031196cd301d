#pragma once

#include <limits>
#include <span>

#include "engine/physics/Collider.h"

namespace Ostrel {

struct RaycastHit {
    /// For the moment only.
    Collider* Body = nullptr;
    Vector3 Point;
    float Distance = 0;
};

/// Fills the buffer with the nearest colliders along the ray, the nearest first, and returns as much of it as
/// was filled.
std::span<RaycastHit> Raycast(const Ray& ray, std::span<RaycastHit> buffer,
                              float maxDistance = std::numeric_limits<float>::infinity());

}  // namespace Ostrel
