/*
 * Asks each enabled collider in turn and inserts its hit into the caller's buffer, which stays
 * sorted throughout, so nothing is allocated.
 */
#include "engine/physics/Raycast.h"

#include <algorithm>

#include "engine/objects/EnabledOnes.h"

namespace Ostrel {

std::span<RaycastHit> Raycast(const Ray& ray, std::span<RaycastHit> buffer, float maxDistance) {
    // With unit length, distances are in world units and can be compared with the limit.
    const Ray unit{ray.Origin, ray.Direction.Normalized()};
    std::span<RaycastHit> hits = buffer.first(0);
    for (Collider* const body : EnabledOnes<Collider>()) {
        const auto distance = body->Raycast(unit);
        if (!distance || *distance > maxDistance) continue;
        const std::size_t place =
            std::ranges::upper_bound(hits, *distance, {}, &RaycastHit::Distance) - hits.begin();
        // Farther than all in a full buffer, or the buffer has no room at all.
        if (place == buffer.size()) continue;
        hits = buffer.first(std::min(hits.size() + 1, buffer.size()));
        // When full, this drops the farthest: with 1 and 4 in a buffer of two, a hit at 3 leaves 1
        // and 3.
        std::shift_right(hits.begin() + place, hits.end(), 1);
        hits[place] = {body, unit.PointAt(*distance), *distance};
    }
    return hits;
}

}  // namespace Ostrel
