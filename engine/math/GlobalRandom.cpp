/*
 * Draws numbers and points from one shared generator, so each draw shifts what later callers get.
 */
#include "engine/math/GlobalRandom.h"

#include <cmath>
#include <random>

namespace Ostrel {

namespace {

std::mt19937& Generator() {
    static std::mt19937 generator;
    return generator;
}

std::uint32_t firstSeed = 0;

}  // namespace

void GlobalRandom::SetSeed(std::uint32_t seed) { Generator().seed(firstSeed = seed); }

std::uint32_t GlobalRandom::Seed() noexcept { return firstSeed; }

float GlobalRandom::Range(float min, float max) {
    constexpr std::uint32_t steps = (1u << 24) - 1;  // as fine as a float can tell apart
    // A float holds 24 bits exactly, and with all of them set the share is exactly 1, which is how
    // `max` can come up.
    return std::lerp(min, max, static_cast<float>(Generator()() & steps) / steps);
}

Vector3 GlobalRandom::InsideUnitSphere() {
    while (true) {
        const Vector3 point{Range(-1, 1), Range(-1, 1), Range(-1, 1)};
        // Points in the cube's corners are drawn again, because scaling them inwards would make
        // the ball uneven.
        if (point.X * point.X + point.Y * point.Y + point.Z * point.Z <= 1) return point;
    }
}

}  // namespace Ostrel
