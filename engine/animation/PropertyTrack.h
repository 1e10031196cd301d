#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimationTarget.h"
#include "engine/animation/Ease.h"
#include "engine/math/Vector4.h"

namespace Ostrel {

enum class AnimatedProperty {
    Active,
    /// Relative to its parent; in an interface, to its anchors.
    Position,
    /// From wherever layout or code has put the object.
    Offset,
    Scale,
    /// In degrees.
    Rotation,
    /// Of its graphic or sprite.
    Color,
    /// In an interface of the object and all below it, else of its sprite.
    Alpha,
    /// Of its image.
    Fill,
    MaterialValue
};

constexpr Vector4 Blend(Vector4 from, Vector4 to, float share) noexcept {
    return {LerpUnclamped(from.X, to.X, share), LerpUnclamped(from.Y, to.Y, share),
            LerpUnclamped(from.Z, to.Z, share), LerpUnclamped(from.W, to.W, share)};
}

/// What one property of one object does during a clip. Before the first key and after the last it has theirs.
struct PropertyTrack {
    struct Key {
        float Time;
        /// As many of the numbers count as the property has.
        Vector4 Value;
        /// From the key before.
        Ostrel::Ease Ease;
    };

    Vector4 Evaluate(float time) const noexcept;

    AnimationTarget Target;
    AnimatedProperty Property;
    std::string MaterialProperty;
    /// At least one, in the order of their times.
    std::vector<Key> Keys;
};

}  // namespace Ostrel
