/*
 * Outlines a rectangle, with rounded corners if asked, and tests points against it; without a
 * transform nothing is added and no point passes.
 */
#include "engine/graphics/RectMask.h"

#include "engine/ui/RectTransform.h"

namespace Ostrel {

void RectMask::AddOutline(std::vector<Vector2>& points) {
    if (!GetRectTransform() || GetRectTransform()->LocalRect().IsEmpty()) return;
    const Rect& area = GetRectTransform()->LocalRect();
    const float radius = std::min({CornerRadius, area.Width / 2, area.Height / 2});
    const auto centers = area.Expanded(-radius).Corners();
    const int steps = radius > 0 ? 8 : 0;
    for (int corner = 0; corner < 4; ++corner) {
        for (int step = 0; step <= steps; ++step) {
            // Each corner sweeps a quarter turn: corner 0 goes from straight below its centre to
            // straight left. With a radius that makes 36 points, without one 4.
            const float angle = (corner + step / 8.f) * Pi / 2;
            points.push_back(centers[corner] - Vector2{std::sin(angle), std::cos(angle)} * radius);
        }
    }
}

bool RectMask::LetsThrough(Vector2 point) const {
    return GetRectTransform() && GetRectTransform()->LocalRect().Contains(point);
}

}  // namespace Ostrel
