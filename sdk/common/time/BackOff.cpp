#include "sdk/common/time/BackOff.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "support/text/Numbers.h"

namespace Talvera {

ExponentialBackOff::ExponentialBackOff(std::int64_t initialBackOff, std::int64_t maxBackOff,
                                       float randomizationFactor, float multiplier)
    : _initial(static_cast<float>(initialBackOff)),
      _most(static_cast<float>(maxBackOff)),
      _current(_initial),
      _randomizationFactor(randomizationFactor),
      _multiplier(multiplier) {}

int ExponentialBackOff::NextBackOff() {
    const float delta = _randomizationFactor * _current;
    const int low = SaturatingCast<int>(_current - delta);
    const int high = SaturatingCast<int>(std::min(_current + delta, _most));
    _current = std::min(_most, std::trunc(_multiplier * _current));
    if (high <= low) return high;
    std::random_device chance;
    return std::uniform_int_distribution(low, high - 1)(chance);
}

}  // namespace Talvera
