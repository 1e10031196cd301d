#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

struct Color {
    float R = 0;
    float G = 0;
    float B = 0;
    float A = 1;

    static constexpr Color White() noexcept { return {1, 1, 1, 1}; }

    friend constexpr bool operator==(const Color&, const Color&) noexcept = default;
};

}  // namespace Ostrel
