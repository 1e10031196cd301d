#pragma once

#include <array>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// How a note sounds. All times are in seconds.
struct Instrument {
    /// None for an unknown name.
    static const Instrument* Find(std::string_view name) noexcept;

    /// The value of a note of that frequency, so long after it began.
    float Sample(double frequency, double time) const noexcept;

    std::string_view Name;
    /// How loud the tone itself and its first overtones are.
    std::array<float, 4> Harmonics{};
    float Attack = 0.004f;
    /// The time in which it fades to a third; 0 for one that is held.
    float Decay = 0;
    /// How long it goes on after its steps.
    float Release = 0.05f;
    /// By how many times its frequency it begins higher, as a drum does.
    float Drop = 0;
    float Noise = 0;
};

}  // namespace Ostrel
