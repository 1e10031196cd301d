#pragma once

#include <memory>
#include <vector>

#include "engine/objects/DataObject.h"

namespace Ostrel {

class TimelineTrack;

/// A point on a timeline at which the game has something to do. What that is, derived classes tell.
class TimelineMarker : public DataObject {
public:
    double Time = 0;
    /// Counts as reached also when the timeline is played from a later point.
    bool Retroactive = false;
    /// Counts only the first time when the timeline goes round and round.
    bool EmitOnce = false;
};

/// A sequence that was put together along the time that it takes, in seconds. It is shared and never changes:
/// what differs from play to play is in the `TimelineBindings`.
class TimelineAsset final : public DataObject {
public:
    /// Lengthens the timeline as far as the track's clips go.
    void Add(std::shared_ptr<const TimelineTrack> track);

    double Duration = 0;
    std::vector<std::shared_ptr<const TimelineTrack>> Tracks;
    std::vector<std::shared_ptr<TimelineMarker>> Markers;
};

}  // namespace Ostrel
