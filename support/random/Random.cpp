/*
 * Draws repeatable pseudo-random numbers from 55 integers and two positions that circle through
 * them. Seeding fills and mixes the integers; after that Next() subtracts one entry from another
 * and writes the result back. The other draws are all built on Next(), so each moves the same
 * state, and the order and number of calls decide what comes later.
 */
#include "support/random/Random.h"

#include <bit>
#include <chrono>
#include <cstdlib>
#include <limits>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

constexpr std::int32_t Modulus = std::numeric_limits<std::int32_t>::max();

// Close to 1 / Modulus, but not it: every recorded battle was drawn with exactly this number.
constexpr auto Scale = std::bit_cast<double>(std::uint64_t{0x3E00000000200003});

/// Seeding passes the limits of the type for many seeds, and relies on wrapping around.
constexpr std::int32_t Subtract(std::int32_t left, std::int32_t right) noexcept {
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(left) - static_cast<std::uint32_t>(right));
}

// Brings a negative difference back into range: 5 - 9 gives -4, which becomes 2147483643.
constexpr std::int32_t SubtractInModulus(std::int32_t left, std::int32_t right) noexcept {
    const std::int32_t difference = Subtract(left, right);
    return difference < 0 ? difference + Modulus : difference;
}

// The cast keeps the low 32 bits, so a long uptime may give a negative seed, which the seeding
// accepts.
std::int32_t MillisecondsOfUptime() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return static_cast<std::int32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

int CheckedIndex(int index, const char* parameterName) {
    if (index < 0 || index >= Random::StateSize) throw ArgumentOutOfRangeException(parameterName);
    return index;
}

}  // namespace

Random::Random() : Random(MillisecondsOfUptime()) {}

Random::Random(std::int32_t seed) {
    // The smallest integer has no positive counterpart, so std::abs would overflow on it. Seeds 5
    // and -5 give the same draws.
    const std::int32_t magnitude =
        seed == std::numeric_limits<std::int32_t>::min() ? Modulus : std::abs(seed);
    std::int32_t previous = 161803398 - magnitude;
    std::int32_t current = 1;
    _seedArray[55] = previous;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so the index visits 1 to 54 once each: 21, 42, 8 and so on.
        // Entry 55 is set beforehand.
        std::int32_t& entry = _seedArray[21 * i % 55];
        entry = current;
        current = SubtractInModulus(previous, current);
        previous = entry;
    }
    for (int round = 0; round < 4; ++round) {
        // Mixes in place, so the order counts: entry 25 already subtracts the new value of entry
        // 1.
        for (int i = 1; i < StateSize; ++i)
            _seedArray[i] = SubtractInModulus(_seedArray[i], _seedArray[1 + (i + 30) % 55]);
    }
}

Random::Random(int inext, int inextp, const SeedArray& seedArray)
    : _seedArray(seedArray), _inext(CheckedIndex(inext, "inext")), _inextp(CheckedIndex(inextp, "inextp")) {}

std::int32_t Random::Next() noexcept {
    // Positions move before they are read and go from 55 to 1, so a stored position of 0 is valid
    // but entry 0 is never drawn.
    if (++_inext == StateSize) _inext = 1;
    if (++_inextp == StateSize) _inextp = 1;
    std::int32_t value = Subtract(_seedArray[_inext], _seedArray[_inextp]);
    if (value == Modulus) {
        --value;
    } else if (value < 0) {
        value += Modulus;
    }
    return _seedArray[_inext] = value;
}

double Random::NextDouble() noexcept { return Next() * Scale; }

std::int32_t Random::Next(std::int32_t maxValue) {
    if (maxValue < 0) throw ArgumentOutOfRangeException("maxValue", "'maxValue' must be greater than zero.");
    return static_cast<std::int32_t>(NextDouble() * maxValue);
}

std::int32_t Random::Next(std::int32_t minValue, std::int32_t maxValue) {
    if (minValue > maxValue)
        throw ArgumentOutOfRangeException("minValue", "'minValue' cannot be greater than maxValue.");
    // Needs 64 bits: from -2147483648 to 2147483647 the range is 4294967295.
    const std::int64_t range = std::int64_t{maxValue} - minValue;
    if (range <= Modulus)
        return static_cast<std::int32_t>(minValue + static_cast<std::int64_t>(NextDouble() * range));

    // One step can't reach every number of so wide a range: a second one gives the sign.
    double value = Next();
    if (Next() % 2 == 0) value = -value;
    // Moves -2147483646 to 2147483646 onto 0 to 4294967292, so the quotient stays below 1.
    value = (value + 2147483646.0) / 4294967293.0;
    return static_cast<std::int32_t>(minValue + static_cast<std::int64_t>(value * range));
}

void Random::NextBytes(std::span<std::byte> buffer) noexcept {
    // Keeps the low eight bits of a draw and spends one step per byte.
    for (std::byte& value : buffer)
        value = static_cast<std::byte>(Next());
}

}  // namespace Ovrin
