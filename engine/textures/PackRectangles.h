#pragma once

#include <span>
#include <vector>

#include "engine/math/Rect.h"

namespace Ostrel {

/// Places rectangles of these sizes in a square, at whole pixels and that far apart: one for each size, in
/// their order. If they don't all fit, all are empty.
std::vector<Rect> PackRectangles(std::span<const Vector2> sizes, int side, int gap = 0);

}  // namespace Ostrel
