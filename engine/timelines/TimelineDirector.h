#pragma once

#include <memory>

#include "core/events/Event.h"
#include "engine/objects/Component.h"
#include "engine/timelines/TimelineBindings.h"

namespace Ostrel {

class TimelineAsset;
class TimelineGraph;
class TimelineMarker;

/// What becomes of a timeline that has come to its end.
enum class TimelineWrap { Stop, Hold, Loop };

/// Plays a timeline in game time. It stops, and says so, when it is switched off or destroyed.
class TimelineDirector final : public Component {
public:
    TimelineDirector() = default;
    TimelineDirector(const TimelineDirector& original);

    /// Plays from that many seconds on, in place of what it was playing. The clips make their behaviours now.
    void Play(std::shared_ptr<const TimelineAsset> timeline, const TimelineBindings& bindings,
              TimelineWrap wrap = TimelineWrap::Stop, double from = 0);
    void Play(std::shared_ptr<const TimelineAsset> timeline, TimelineWrap wrap = TimelineWrap::Stop,
              double from = 0) {
        Play(std::move(timeline), {}, wrap, from);
    }
    /// Plays its own timeline.
    void Play() { Play(Timeline, Bindings, Wrap); }
    void Pause();
    void Resume() noexcept { _isPaused = false; }
    void Stop();

    /// Also while it pauses or holds: a wait asks `HasEnded`.
    bool IsPlaying() const noexcept { return _graph != nullptr; }
    /// Whether it has stopped or holds.
    bool HasEnded() const noexcept { return !IsPlaying() || _isHolding; }

    /// Of the present play, or else of its own timeline.
    double Duration() const noexcept;
    double Time() const noexcept { return _time; }
    /// Jumps there, past any markers, and shows that moment.
    void SetTime(double time);

    std::shared_ptr<const TimelineAsset> Timeline;
    TimelineBindings Bindings;
    TimelineWrap Wrap = TimelineWrap::Stop;
    bool PlaysOnActivation = false;
    double Speed = 1;

    Event<TimelineDirector&, const TimelineMarker&> MarkerReached;
    Event<TimelineDirector&> Stopped;

    void OnAnimate() override;

private:
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

    /// Tells of the markers in their order. False once a handler has changed what plays.
    template <class Predicate>
    bool Reach(Predicate isReached);

    std::shared_ptr<TimelineGraph> _graph;
    std::vector<std::shared_ptr<TimelineMarker>> _markers;  // in the order of their times
    TimelineWrap _wrap = TimelineWrap::Stop;
    double _time = 0;
    double _end = 0;
    int _changes = 0;  // of what plays
    bool _isRepeating = false;
    bool _isPaused = false;
    bool _isHolding = false;
};

}  // namespace Ostrel
