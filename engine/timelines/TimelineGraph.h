#pragma once

#include <memory>
#include <vector>

#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineBindings.h"
#include "engine/timelines/TimelineTrack.h"

namespace Ostrel {

/// The behaviours and mixers of one play. What they throw is logged, and the others go on.
class TimelineGraph {
public:
    /// A stretch of the timeline's time that one frame covers.
    struct Step {
        double From;
        double To;
        /// Where the play ends, which may cut clips short.
        double End;
        double Speed = 1;
        bool IsPlayback = true;
        /// Clips that last to the end stay as they are there.
        bool Holds = false;
    };

    TimelineGraph(std::shared_ptr<const TimelineAsset> timeline, const TimelineBindings& bindings,
                  GameObject& owner);

    void Evaluate(const Step& step);
    /// Pauses the clips that play. They play again with the next step.
    void Pause();
    /// May be called by a behaviour: no further call is made after it.
    void Destroy();

private:
    struct Clip {
        const TimelineClip* Settings;
        std::unique_ptr<TimelineBehaviour> Behaviour;
        TimelineFrame Frame{};
        bool IsPlaying = false;
        bool IsTouched = false;  // by this step
        bool IsLeft = false;     // with this step
    };
    struct Track {
        std::unique_ptr<TimelineMixer> Mixer;
        std::vector<Clip> Clips{};
        std::vector<TimelineMixer::Input> Inputs{};
    };

    static void Place(Clip& clip, const Step& step);
    void Prepare(Track& track, const Step& step, const TimelineFrame& whole);
    void Process(Track& track, const TimelineFrame& whole);
    void Pause(Clip& clip);
    template <class Receiver, class Function, class... Arguments>
    void Call(const std::unique_ptr<Receiver>& receiver, Function function, const Arguments&... arguments);

    std::shared_ptr<const TimelineAsset> _timeline;
    std::vector<Track> _tracks;
    bool _hasStarted = false;
    bool _isDestroyed = false;
};

}  // namespace Ostrel
