#pragma once

#include <memory>

#include "core/events/Event.h"
#include "engine/objects/Component.h"

namespace Ostrel {

class TimelineAsset;
class TimelineMarker;

/// What becomes of a timeline that has come to its end.
enum class TimelineWrap { Stop, Hold, Loop };

/// Plays a timeline in game time.
class TimelineDirector final : public Component {
public:
    TimelineDirector() = default;
    TimelineDirector(const TimelineDirector& original) : Component(original) {}

    /// Plays from that many seconds on, in place of what it was playing.
    void Play(std::shared_ptr<const TimelineAsset> timeline, TimelineWrap wrap = TimelineWrap::Stop,
              double from = 0);
    void Pause() noexcept { _isPaused = true; }
    void Resume() noexcept { _isPaused = false; }
    void Stop();

    /// Also while it pauses or holds.
    bool IsPlaying() const noexcept { return _timeline != nullptr; }
    double Time() const noexcept { return _time; }

    Event<TimelineDirector&, const TimelineMarker&> MarkerReached;
    Event<TimelineDirector&> Stopped;

private:
    void OnUpdate() override;

    /// Tells of the markers in their order. False once a handler has changed what plays.
    template <class Predicate>
    bool Reach(Predicate isReached);

    std::shared_ptr<const TimelineAsset> _timeline;
    TimelineWrap _wrap = TimelineWrap::Stop;
    double _time = 0;
    int _changes = 0;  // of what plays
    bool _isRepeating = false;
    bool _isPaused = false;
    bool _isHolding = false;
};

}  // namespace Ostrel
