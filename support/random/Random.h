#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

#include "core/Namespaces.h"

namespace Ovrin {

/// The seedable generator behind everything that has to come out alike again: boards, battles, formulas.
/// Equal generators give equal draws, on every compiler; a copy goes on by itself from where the original
/// stands.
///
/// It is Knuth's subtractive generator. How many steps a draw takes is part of its behaviour.
class Random {
public:
    static constexpr int StateSize = 56;
    using SeedArray = std::array<std::int32_t, StateSize>;

    /// Seeded with the milliseconds that the machine has been up.
    Random();
    explicit Random(std::int32_t seed);
    /// Goes on from a state that was read off another generator.
    Random(int inext, int inextp, const SeedArray& seedArray);

    int Inext() const noexcept { return _inext; }
    int Inextp() const noexcept { return _inextp; }
    const SeedArray& GetSeedArray() const noexcept { return _seedArray; }

    /// From 0 up to, without, 2147483647.
    std::int32_t Next() noexcept;
    /// From 0 up to, without, `maxValue`; 0 if that is 0.
    std::int32_t Next(std::int32_t maxValue);
    /// From `minValue` up to, without, `maxValue`; `minValue` if both are equal.
    std::int32_t Next(std::int32_t minValue, std::int32_t maxValue);
    /// From 0 up to, without, 1.
    double NextDouble() noexcept;
    void NextBytes(std::span<std::byte> buffer) noexcept;

    friend bool operator==(const Random&, const Random&) noexcept = default;

private:
    SeedArray _seedArray{};  // the first entry is never used
    int _inext = 0;
    int _inextp = 21;
};

}  // namespace Ovrin
