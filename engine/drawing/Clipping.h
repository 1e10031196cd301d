#pragma once

#include <span>
#include <vector>

#include "engine/drawing/Vertex.h"

namespace Ostrel {

/// What lies on one side of a plane: `Dot(Normal, point) >= Offset`.
struct HalfSpace {
    /// Seen along Z, what lies to the left of the way between two points.
    static HalfSpace LeftOf(Vector2 from, Vector2 to) noexcept;

    Vector3 Normal;
    float Offset = 0;

    float Depth(Vector3 point) const noexcept { return Dot(Normal, point) - Offset; }
};

/// Cuts off what of a convex polygon lies outside.
void Clip(std::vector<Vertex>& polygon, const HalfSpace& kept);

/// The corners of the smallest convex outline around the points, against the clock; none if a point
/// isn't finite. The points change their order.
void ConvexHull(std::span<Vector2> points, std::vector<Vector2>& hull);

}  // namespace Ostrel
