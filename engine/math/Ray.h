#pragma once

#include "engine/math/Vector3.h"

namespace Ostrel {

/// A line that begins somewhere and has no end.
struct Ray {
    Vector3 Origin;
    /// Of length 1, so that what lies along the ray is told in true distances.
    Vector3 Direction = Vector3::Forward();

    constexpr Vector3 PointAt(float distance) const noexcept { return Origin + Direction * distance; }
};

}  // namespace Ostrel
