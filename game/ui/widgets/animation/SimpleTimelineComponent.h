#pragma once

#include <deque>
#include <map>
#include <optional>

#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"
#include "game/ui/widgets/animation/TargetMaterials.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Plays timelines on its object, side by side or one after the other, each on a director of its own.
class SimpleTimelineComponent : public Component {
public:
    using Timeline = std::shared_ptr<const TimelineAsset>;

    /// What the animation tracks move; its own object unless set.
    Linked<GameObject> Animated;

    /// Starts it at once. The routine, which the caller runs, waits for its end and then calls `finished`. It
    /// is empty for no timeline, and for one whose name plays or holds already.
    Routine PlayTimeline(const Timeline& timeline, TimelineWrap wrap = TimelineWrap::Stop,
                         Handler<> finished = {}, Handler<> softMarker = {});

    // The routines of what is stopped still call their `finished`, and go on with the queue.
    void StopTimeline(const TimelineAsset& timeline) { Release(timeline.Name()); }
    void StopAllTimelines();

    void QueueTimeline(Timeline timeline) { _timelineQueue.push_back(std::move(timeline)); }
    void PlayQueuedTimelines();

    void SetTargetMaterials(TargetMaterials materials) { _targetMaterials = std::move(materials); }

private:
    struct Play {
        Ref<TimelineDirector> Director;
        int Number = 0;
    };

    TimelineDirector& TakeDirector();
    TimelineBindings BindTracks(const TimelineAsset& timeline) const;
    Routine WaitForEnd(std::string name, Play play, TimelineWrap wrap, Handler<> finished);
    bool IsRegistered(const std::string& name, const Play& play) const;
    void Release(const std::string& name);
    void OnMarker(TimelineDirector& director, const TimelineMarker& marker);

    std::optional<TargetMaterials> _targetMaterials;
    NotCloned<std::map<std::string, Play>> _activeDirectorsByTimeline;
    NotCloned<std::deque<Timeline>> _timelineQueue;
    NotCloned<std::vector<Ref<TimelineDirector>>> _directorPool;
    NotCloned<Handler<>> _softMakerAction;
    int _plays = 0;
};

}  // namespace Havrel
