#include "engine/drawing/Clipping.h"

#include <algorithm>
#include <utility>

namespace Ostrel {

HalfSpace HalfSpace::LeftOf(Vector2 from, Vector2 to) noexcept {
    const Vector2 normal = Vector2{from.Y - to.Y, to.X - from.X}.Normalized();
    return {ToVector3(normal), Dot(normal, from)};
}

void Clip(std::vector<Vertex>& polygon, const HalfSpace& kept) {
    const auto isInside = [&](const Vertex& corner) { return kept.Depth(corner.Position) >= 0; };
    if (std::ranges::all_of(polygon, isInside)) return;

    // The new corners go behind the old ones, which then go: no second list is needed.
    const std::size_t count = polygon.size();
    for (std::size_t i = 0; i < count; ++i) {
        Vertex from = polygon[i];
        Vertex to = polygon[(i + 1) % count];
        if (isInside(from)) polygon.push_back(from);
        if (isInside(from) == isInside(to)) continue;
        // Always from the inside, so that two triangles cut their common edge at the very same point.
        if (isInside(to)) std::swap(from, to);
        const float depth = kept.Depth(from.Position);
        polygon.push_back(Lerp(from, to, depth / (depth - kept.Depth(to.Position))));
    }
    polygon.erase(polygon.begin(), polygon.begin() + count);
}

void ConvexHull(std::span<Vector2> points, std::vector<Vector2>& hull) {
    hull.clear();
    if (points.empty() || !std::ranges::all_of(points, &Vector2::IsFinite)) return;
    std::ranges::sort(points, {}, [](Vector2 point) { return std::pair(point.X, point.Y); });
    for (int half = 0; half < 2; ++half) {
        const std::size_t first = hull.size();
        for (const Vector2 point : points) {
            while (hull.size() >= first + 2 && Cross(hull.back() - hull.end()[-2], point - hull.back()) <= 0)
                hull.pop_back();
            hull.push_back(point);
        }
        hull.pop_back();  // the other half begins with it
        std::ranges::reverse(points);
    }
}

}  // namespace Ostrel
