#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace Ostrel {

/// Colour and alpha from 0 to 1, each through keys of its own, which are in the order of their times. Without
/// any it is white.
struct Gradient {
    template <class T>
    struct Key {
        float Time;
        T Value;
    };

    std::vector<Key<Color>> ColorKeys{{0, Color::White()}, {1, Color::White()}};
    std::vector<Key<float>> AlphaKeys{{0, 1}, {1, 1}};

    static Gradient Between(Color from, Color to) { return {{{0, from}, {1, to}}, {{0, from.A}, {1, to.A}}}; }

    Color Evaluate(float time) const noexcept {
        return At(ColorKeys, time, Color::White()).WithAlpha(At(AlphaKeys, time, 1.f));
    }

private:
    template <class T>
    static T At(const std::vector<Key<T>>& keys, float time, T otherwise) noexcept {
        if (keys.empty()) return otherwise;
        const auto next = std::ranges::upper_bound(keys, time, {}, &Key<T>::Time);
        if (next == keys.begin()) return next->Value;
        if (next == keys.end()) return keys.back().Value;
        return Lerp(next[-1].Value, next->Value, InverseLerp(next[-1].Time, next->Time, time));
    }
};

}  // namespace Ostrel
