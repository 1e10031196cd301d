#pragma once

#include <cstdint>

#include "engine/math/Vector3.h"

namespace Ostrel {

/// The main thread's one source of chance for what nobody has to repeat: shakes, delays, scatter. What has to
/// come out alike again draws from a `Random` of its own.
class GlobalRandom {
public:
    static void SetSeed(std::uint32_t seed);
    /// The one that it began with.
    static std::uint32_t Seed() noexcept;

    /// Even over the range, both ends included.
    static float Range(float min, float max);

    /// Even over the ball of radius 1 around the origin.
    static Vector3 InsideUnitSphere();
};

}  // namespace Ostrel
