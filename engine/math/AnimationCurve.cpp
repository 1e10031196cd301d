/*
 * Evaluates a curve through keys sorted by time; outside their range the first or last value
 * holds, and without keys it is 0.
 */
#include "engine/math/AnimationCurve.h"

#include <algorithm>

namespace Ostrel {

AnimationCurve::AnimationCurve(std::vector<Key> keys) : _keys(std::move(keys)) {
    std::ranges::stable_sort(_keys, {}, &Key::Time);
}

float AnimationCurve::Evaluate(float time) const noexcept {
    if (_keys.empty()) return 0;
    // The next key lies strictly after the time, so the length below is never zero; of keys at
    // equal times the last one counts.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::Time);
    if (next == _keys.begin()) return _keys.front().Value;
    if (next == _keys.end()) return _keys.back().Value;

    // The cubic that meets both keys with their slopes.
    const Key& from = next[-1];
    const Key& to = *next;
    const float length = to.Time - from.Time;
    const float t = (time - from.Time) / length;
    const float rest = 1 - t;
    return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.SlopeAfter) +
           t * t * ((1 + 2 * rest) * to.Value - rest * length * to.SlopeBefore);
}

}  // namespace Ostrel
