/*
 * Tests and grows boxes through their centres and corners, without storing anything beyond centre
 * and size.
 */
#include "engine/math/Bounds.h"

#include <limits>

namespace Ostrel {

bool Bounds::Intersects(const Bounds& other) const noexcept {
    // Two boxes meet when one, grown by the other's size, holds the other's centre. Touching
    // counts: sizes 2 and 4 with centres 3 apart along one axis still meet, as 6 / 2 = 3.
    return Bounds{Center, Size + other.Size}.Contains(other.Center);
}

void Bounds::Encapsulate(Vector3 point) noexcept {
    *this = Between(Ostrel::Min(Min(), point), Ostrel::Max(Max(), point));
}

void Bounds::Encapsulate(const Bounds& other) noexcept {
    Encapsulate(other.Min());
    Encapsulate(other.Max());
}

std::optional<float> Bounds::Raycast(const Ray& ray) const noexcept {
    float enter = 0;
    float leave = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; ++axis) {
        const float toMin = Min()[axis] - ray.Origin[axis];
        const float toMax = Max()[axis] - ray.Origin[axis];
        const float speed = ray.Direction[axis];
        // Beside this pair of faces the ray never crosses them, and dividing could give 0 / 0.
        if (speed == 0) {
            if (toMin > 0 || toMax < 0) return std::nullopt;
            continue;
        }
        // The latest entry and the earliest exit over the three axes bound the stretch inside.
        // Starting at 0 rules out boxes behind the origin.
        enter = std::max(enter, std::min(toMin / speed, toMax / speed));
        leave = std::min(leave, std::max(toMin / speed, toMax / speed));
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

}  // namespace Ostrel
