#pragma once

#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

/// A value that changes smoothly over time, drawn by hand through keys. Before the first key and after the
/// last it stays at theirs; without any it is 0.
class AnimationCurve {
public:
    struct Key {
        float Time;
        float Value;
        float SlopeBefore = 0;
        float SlopeAfter = 0;
    };

    AnimationCurve() = default;
    /// Takes the keys in any order.
    explicit AnimationCurve(std::vector<Key> keys);

    float Evaluate(float time) const noexcept;

    const std::vector<Key>& Keys() const noexcept { return _keys; }

private:
    std::vector<Key> _keys;
};

}  // namespace Ostrel
