#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

enum class Axis { Horizontal, Vertical };

inline constexpr Axis BothAxes[] = {Axis::Horizontal, Axis::Vertical};

/// Where a `Vector2` has it.
constexpr int IndexOf(Axis axis) noexcept { return static_cast<int>(axis); }

}  // namespace Ostrel
