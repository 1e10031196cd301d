#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

namespace Ostrel {

/// A corner of a triangle.
struct Vertex {
    Vector3 Position;
    Color Tint = Color::White();
    /// Where in the texture, from (0, 0) at the lower left to (1, 1).
    Vector2 Uv0;
    /// For shaders that want a second place.
    Vector2 Uv1;
};

constexpr Vertex Lerp(const Vertex& from, const Vertex& to, float share) noexcept {
    return {Lerp(from.Position, to.Position, share), Lerp(from.Tint, to.Tint, share),
            Lerp(from.Uv0, to.Uv0, share), Lerp(from.Uv1, to.Uv1, share)};
}

}  // namespace Ostrel
