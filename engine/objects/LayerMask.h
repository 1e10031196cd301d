/*
 * Keeps a set of layers as bits of one word, so that tests and removals are plain bit operations.
 */
#pragma once

#include <concepts>

#include "engine/objects/Layer.h"

namespace Ostrel {

/// Some layers, one bit for each.
struct LayerMask {
    std::uint32_t Bits = 0;

    static constexpr LayerMask All() noexcept { return {~0u}; }
    static constexpr LayerMask Of(std::same_as<Layer> auto... layers) noexcept {
        // A layer's number is its bit: UI and Outline give 2 | 8 = 10, no layers give 0.
        return {(0u | ... | (1u << static_cast<int>(layers)))};
    }

    constexpr bool Contains(Layer layer) const noexcept { return (Bits & Of(layer).Bits) != 0; }
    constexpr LayerMask Without(Layer layer) const noexcept { return {Bits & ~Of(layer).Bits}; }

    friend constexpr bool operator==(LayerMask, LayerMask) noexcept = default;
};

}  // namespace Ostrel
