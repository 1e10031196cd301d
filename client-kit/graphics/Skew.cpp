#include "client-kit/graphics/Skew.h"

#include <cmath>
#include <utility>

namespace Brannoc {

namespace {

/// How far the low and the high edge move at that share of their length, for a slant of 1.
std::pair<float, float> EdgeOffsets(SkewShape shape, bool isNegative, float share) {
    if (shape == SkewShape::Parallelogram)
        return isNegative ? std::pair(share - 1, share) : std::pair(-share, 1 - share);
    return isNegative ? std::pair(2 * share - 1, 0.0f) : std::pair(0.0f, 1 - 2 * share);
}

}  // namespace

bool Skew(VertexList& mesh, const Rect& rect, SkewAxis axis, float angle, SkewShape shape) {
    if (axis != SkewAxis::Horizontal && axis != SkewAxis::Vertical) return false;
    const bool isHorizontal = axis == SkewAxis::Horizontal;
    const float start = isHorizontal ? rect.X : rect.Y;
    const float length = isHorizontal ? rect.Width : rect.Height;
    const float slant = std::tan(ToRadians(angle)) * length;
    for (Vertex& vertex : mesh.Vertices) {
        float& along = isHorizontal ? vertex.Position.X : vertex.Position.Y;
        const float across = isHorizontal ? vertex.Position.Y : vertex.Position.X;
        const auto [low, high] = EdgeOffsets(shape, angle < 0, InverseLerp(start, start + length, along));
        along += slant * Lerp(low, high, across);  // by the plain coordinate: all above 1 is the high edge
    }
    return true;
}

}  // namespace Brannoc
