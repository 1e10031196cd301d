/*
 * Collects tracks and stretches Duration to the latest end, which is read before the pointer is
 * moved from.
 */
#include "engine/timelines/TimelineAsset.h"

#include <algorithm>

#include "engine/timelines/TimelineTrack.h"

namespace Ostrel {

void TimelineAsset::Add(std::shared_ptr<const TimelineTrack> track) {
    Duration = std::max(Duration, track->End());
    Tracks.push_back(std::move(track));
}

}  // namespace Ostrel
