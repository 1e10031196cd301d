/*
 * Counts a hit only while the spot needs more and the offset matches.
 */
#include "models/battle/raid-boss/RaidBossWeakSpot.h"

namespace Havrel {

bool RaidBossWeakSpot::CheckHit(int columnOffset) noexcept {
    if (IsCompleted() || !CheckHitVisualOnly(columnOffset)) return false;
    ++_nbOfTimesHit;
    return true;
}

}  // namespace Havrel
