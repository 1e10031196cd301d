#pragma once

#include "engine/ui/Axis.h"

namespace Ostrel {

/// Room that a group leaves free along its edges.
struct Padding {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;

    static constexpr Padding All(float size) noexcept { return {size, size, size, size}; }

    constexpr float Before(Axis axis) const noexcept { return axis == Axis::Horizontal ? Left : Top; }
    constexpr float Along(Axis axis) const noexcept {
        return axis == Axis::Horizontal ? Left + Right : Top + Bottom;
    }
};

}  // namespace Ostrel
