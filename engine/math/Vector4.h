#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

/// Four numbers that a material hands on together.
struct Vector4 {
    float X = 0;
    float Y = 0;
    float Z = 0;
    float W = 0;

    friend constexpr bool operator==(const Vector4&, const Vector4&) noexcept = default;
};

}  // namespace Ostrel
