#pragma once

#include "engine/drawing/VertexList.h"

namespace Brannoc {

enum class SkewAxis { Horizontal = 0, Vertical = 1 };
enum class SkewShape { Parallelogram, Trapezoid };

/// Slants the vertices of a graphic so that they stay within its rectangle. The angle is in degrees. False,
/// and nothing changes, for any other axis.
bool Skew(VertexList& mesh, const Rect& rect, SkewAxis axis, float angle, SkewShape shape);

}  // namespace Brannoc
