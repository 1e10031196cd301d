/*
 * Finds the first key later than the time and blends towards it from the key before, by the later
 * key's ease.
 */
#include "engine/animation/PropertyTrack.h"

#include <algorithm>

namespace Ostrel {

Vector4 PropertyTrack::Evaluate(float time) const noexcept {
    // Where two keys share a time, the second already counts at that time, which makes a jump.
    const auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
    if (next == Keys.begin()) return next->Value;
    const Key& before = *std::prev(next);
    if (next == Keys.end()) return before.Value;
    return Blend(before.Value, next->Value, Eased(next->Ease, InverseLerp(before.Time, next->Time, time)));
}

}  // namespace Ostrel
