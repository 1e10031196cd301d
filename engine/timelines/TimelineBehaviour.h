#pragma once

#include <span>

#include "core/Namespaces.h"

namespace Ostrel {

/// Where a play stands, as one clip or mixer sees it. Times are in seconds.
struct TimelineFrame {
    /// Within the clip, and how long that is.
    double Time = 0;
    double Duration = 0;
    double TimelineTime = 0;
    double DeltaTime = 0;
    /// 0 outside the clip, and below 1 while it eases in or out.
    float Weight = 0;
    double Speed = 1;
    /// False when the timeline is only shown at some time.
    bool IsPlayback = true;
};

/// What a clip does during one play. It is made when the play begins, and goes when that ends.
class TimelineBehaviour {
public:
    virtual ~TimelineBehaviour() = default;

    virtual void OnGraphStart() {}
    /// When the time enters the clip, even in a frame that steps over all of it.
    virtual void OnPlay(const TimelineFrame&) {}
    /// Each frame within the clip, the one that reaches its end included. All are prepared before any is
    /// processed.
    virtual void PrepareFrame(const TimelineFrame&) {}
    virtual void ProcessFrame(const TimelineFrame&) {}
    /// When the time has left the clip, then with a weight of 0, and when the timeline is paused or stopped.
    virtual void OnPause(const TimelineFrame&) {}
    /// Last of all, however the play has ended.
    virtual void OnDestroy() {}
};

/// What a track as a whole does during one play, in every frame. Its inputs are the track's clips.
class TimelineMixer {
public:
    struct Input {
        /// None for a clip that does nothing by itself.
        TimelineBehaviour* Behaviour;
        float Weight;
    };

    virtual ~TimelineMixer() = default;

    /// Before the clips are prepared, and after they have been processed.
    virtual void PrepareFrame(const TimelineFrame&, std::span<const Input>) {}
    virtual void ProcessFrame(const TimelineFrame&, std::span<const Input>) {}
    virtual void OnDestroy() {}
};

}  // namespace Ostrel
