/*
 * Computes notes sample by sample from a table of instruments. A sample depends on nothing but the
 * instrument, the frequency and the time, so a note can be taken up at any point and always sounds
 * the same. Harmonics and noise are summed first, and the envelope of attack and decay then scales
 * the sum; the release isn't applied here.
 */
#include "engine/audio/Instrument.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <utility>

namespace Ostrel {

namespace {

// Fields left out keep their defaults: the pad has a decay of 0 and is held. The table lives as
// long as the program, so pointers into it may be kept.
constexpr Instrument Instruments[] = {
    {.Name = "bell", .Harmonics = {0.7f, 0.15f, 0, 0.1f}, .Decay = 0.3f, .Release = 0.5f},
    {.Name = "pluck", .Harmonics = {0.6f, 0.25f, 0.12f, 0.03f}, .Decay = 0.12f, .Release = 0.15f},
    {.Name = "flute", .Harmonics = {0.85f, 0.1f, 0.05f}, .Attack = 0.03f, .Decay = 2, .Release = 0.08f},
    {.Name = "brass", .Harmonics = {0.45f, 0.28f, 0.17f, 0.1f}, .Attack = 0.02f, .Decay = 1, .Release = 0.1f},
    {.Name = "pad", .Harmonics = {0.75f, 0.2f, 0.05f}, .Attack = 0.3f, .Release = 0.4f},
    {.Name = "bass", .Harmonics = {0.6f, 0.3f, 0.1f}, .Attack = 0.008f, .Decay = 0.5f},
    {.Name = "drum", .Harmonics = {0.95f}, .Attack = 0.001f, .Decay = 0.08f, .Release = 0.15f, .Drop = 2},
    {.Name = "snare", .Harmonics = {0.3f}, .Attack = 0.001f, .Decay = 0.05f, .Release = 0.1f, .Noise = 0.6f},
    {.Name = "wind", .Attack = 0.08f, .Decay = 0.2f, .Release = 0.15f, .Noise = 0.9f},
};

constexpr double DropTime = 0.025;

/// Between -1 and 1, and the same for the same number.
float Scatter(std::uint32_t number) noexcept {
    number = (number ^ number >> 16) * 0x7feb352du;
    number = (number ^ number >> 15) * 0x846ca68bu;
    // The division brings the 32 bits into 0 to 2, and the subtraction into -1 to 1.
    return static_cast<float>(number ^ number >> 16) / 0x1p31f - 1;
}

/// Noise that is the duller the slower its position moves.
float NoiseAt(double position) noexcept {
    // The position must not be negative. At 2.25 the result is three quarters of the value for 2
    // and one quarter of that for 3.
    const auto whole = static_cast<std::uint64_t>(position);
    return std::lerp(Scatter(static_cast<std::uint32_t>(whole)),
                     Scatter(static_cast<std::uint32_t>(whole + 1)),
                     static_cast<float>(position - static_cast<double>(whole)));
}

}  // namespace

const Instrument* Instrument::Find(std::string_view name) noexcept {
    const auto found = std::ranges::find(Instruments, name, &Instrument::Name);
    return found == std::end(Instruments) ? nullptr : found;
}

float Instrument::Sample(double frequency, double time) const noexcept {
    double turns = frequency * time;
    // This is the integral of a frequency that begins at 1 + Drop times its value and falls back
    // exponentially. Adding it to the turns, instead of changing the frequency, keeps the phase
    // free of jumps.
    if (Drop > 0) turns += frequency * Drop * DropTime * (1 - std::exp(-time / DropTime));
    // Only the fraction of a turn is kept, as a float would lose precision on a large angle.
    const auto angle = static_cast<float>(2 * std::numbers::pi * (turns - std::floor(turns)));

    // Each overtone follows from the two below it, which spares their sines.
    const float twiceCosine = 2 * std::cos(angle);
    float below = 0;
    float sine = std::sin(angle);
    float value = Noise > 0 ? Noise * NoiseAt(turns * 8) : 0;
    for (const float loudness : Harmonics) {
        value += loudness * sine;
        // sin((n+1)a) = 2 cos(a) sin(na) - sin((n-1)a). The first round gives 2 cos(a) sin(a),
        // which is sin(2a).
        below = std::exchange(sine, twiceCosine * sine - below);
    }

    const auto seconds = static_cast<float>(time);
    // With an attack of 0.3, a note is at half its strength after 0.15 seconds. The attack must
    // not be zero.
    return value * std::min(seconds / Attack, 1.0f) * (Decay > 0 ? std::exp(-seconds / Decay) : 1);
}

}  // namespace Ostrel
