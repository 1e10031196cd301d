/*
 * Works out a clip's weight as its rise times its fall, so eases that overlap lower it together.
 */
#include "engine/timelines/TimelineClip.h"

#include <algorithm>

namespace Ostrel {

float TimelineClip::WeightAt(double time) const noexcept {
    const auto share = [](double passed, double ease) {
        // No ease counts as full weight and avoids a division by zero. Half a second into an ease
        // of 2 gives 0.25.
        return ease > 0 ? std::clamp(passed / ease, 0.0, 1.0) : 1;
    };
    return static_cast<float>(share(time - Start, EaseIn) * share(End() - time, EaseOut));
}

}  // namespace Ostrel
