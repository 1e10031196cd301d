#pragma once

#include <memory>
#include <vector>

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// A point on a timeline at which the game has something to do. What that is, derived classes tell.
class TimelineMarker : public DataObject {
public:
    double Time = 0;
    /// Counts as reached also when the timeline is played from a later point.
    bool Retroactive = false;
    /// Counts only the first time when the timeline goes round and round.
    bool EmitOnce = false;
};

/// A sequence that was put together along the time that it takes, in seconds.
class TimelineAsset final : public DataObject {
public:
    double Duration = 0;
    std::vector<std::shared_ptr<TimelineMarker>> Markers;
};

}  // namespace Ostrel
