#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

/// What an element asks for along one axis. A negative value leaves the matter to others.
struct LayoutSizes {
    float Min = -1;
    float Preferred = -1;
    /// Its share of the room that is left when all have what they prefer.
    float Flexible = -1;
    /// It isn't stretched beyond this.
    float Max = -1;

    static constexpr LayoutSizes Fixed(float size) noexcept { return {size, size, 0, size}; }

    friend constexpr bool operator==(const LayoutSizes&, const LayoutSizes&) noexcept = default;
};

}  // namespace Ostrel
