#pragma once

#include <cstdint>
#include <random>
#include <string_view>

#include "engine/math/Scalar.h"

namespace Ostrel {

/// Chance that a word decides, so that a recipe always gives the same picture.
class Dice {
public:
    explicit Dice(std::string_view seed) {
        std::seed_seq sequence(seed.begin(), seed.end());
        _generator.seed(sequence);
    }

    float Between(float min, float max) {
        return Lerp(min, max, static_cast<float>(_generator() >> 8) / (1 << 24));
    }
    bool Chance(float share) { return Between(0, 1) < share; }

    template <class Row, std::size_t Count>
    const Row& Pick(const Row (&rows)[Count]) {
        return rows[_generator() % Count];
    }

private:
    std::mt19937 _generator;
};

}  // namespace Ostrel
