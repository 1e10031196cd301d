#pragma once

#include <concepts>
#include <cstddef>

#include "core/errors/Errors.h"

namespace Havrel {

/// Where the random functions of a formula draw from: any generator that has `NextDouble()` and
/// `Next(minimum, maximum)`. It refers to the generator; without one, drawing fails.
class RandomSource {
public:
    RandomSource() noexcept = default;
    RandomSource(std::nullptr_t) noexcept {}

    template <class Generator>
    requires requires(Generator& generator) {
        { generator.NextDouble() } -> std::convertible_to<double>;
        { generator.Next(0, 1) } -> std::convertible_to<int>;
    }
    RandomSource(Generator* generator) noexcept
        : _generator(generator), _draws(generator ? &DrawsOf<Generator> : &NoDraws) {}

    /// In [0, 1).
    double NextDouble() const { return _draws->NextDouble(_generator); }

    /// In [minimum, maximum), or the minimum when both are equal.
    int Next(int minimum, int maximum) const { return _draws->Next(_generator, minimum, maximum); }

private:
    struct Draws {
        double (*NextDouble)(void* generator);
        int (*Next)(void* generator, int minimum, int maximum);
    };

    template <class Generator>
    static constexpr Draws DrawsOf{
        [](void* generator) -> double { return static_cast<Generator*>(generator)->NextDouble(); },
        [](void* generator, int minimum, int maximum) -> int {
            return static_cast<Generator*>(generator)->Next(minimum, maximum);
        }};

    static constexpr Draws NoDraws{[](void*) -> double { throw NullReferenceException(); },
                                   [](void*, int, int) -> int { throw NullReferenceException(); }};

    void* _generator = nullptr;
    const Draws* _draws = &NoDraws;
};

}  // namespace Havrel
