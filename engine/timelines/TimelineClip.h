#pragma once

#include <memory>

#include "engine/timelines/TimelineBehaviour.h"

namespace Ostrel {

struct TimelineContext;

/// A stretch of a track. Derived classes hold its settings; times are in seconds.
class TimelineClip {
public:
    virtual ~TimelineClip() = default;

    /// Asked once for each play.
    virtual std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext&) const {
        return nullptr;
    }

    double End() const noexcept { return Start + Duration; }
    /// For a time of the timeline within the clip.
    float WeightAt(double time) const noexcept;

    double Start = 0;
    double Duration = 0;
    /// How long its weight takes to rise and to fall.
    double EaseIn = 0;
    double EaseOut = 0;
    /// Its own time begins there, and runs so many times as fast as the timeline's.
    double ClipIn = 0;
    double Speed = 1;
};

}  // namespace Ostrel
