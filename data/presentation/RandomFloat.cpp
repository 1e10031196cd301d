/*
 * Decides once, at construction, whether the ends of a range count as equal; each reading then
 * either returns the lower end or draws anew.
 */
#include "data/presentation/RandomFloat.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/math/GlobalRandom.h"
#include "support/text/Numbers.h"

namespace Havrel {

RandomFloat::RandomFloat(float min, float max) noexcept : _min(min), _max(max) {
    constexpr float smallest = std::numeric_limits<float>::denorm_min();
    // The tolerance grows with the ends: about 0.001 at 1000. Its floor matters for two zeros,
    // whose difference of 0 has to be below it.
    const float tolerance = std::max(1e-6f * std::max(std::abs(min), std::abs(max)), 8 * smallest);
    _approximativelySame = std::abs(max - min) < tolerance;
}

RandomFloat::operator float() const { return _approximativelySame ? _min : GlobalRandom::Range(_min, _max); }

std::string RandomFloat::ToString() const { return ToText(_min) + "-" + ToText(_max); }

}  // namespace Havrel
