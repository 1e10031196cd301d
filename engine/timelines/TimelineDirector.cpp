/*
 * Moves a timeline on with each frame, has its graph evaluate the new moment and then tells of the
 * markers passed. Handlers may play, stop or jump from within these calls, so Play, Stop and
 * SetTime raise _changes, and OnAnimate and Reach give up once it differs from the count they
 * began with. Methods that call into the graph hold their own pointer to it, which keeps it alive
 * even if it is replaced meanwhile.
 */
#include "engine/timelines/TimelineDirector.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"
#include "engine/timelines/TimelineGraph.h"

namespace Ostrel {

// Copies the settings but not the present play, nor who listens to the events.
TimelineDirector::TimelineDirector(const TimelineDirector& original)
    : Component(original),
      Timeline(original.Timeline),
      Bindings(original.Bindings),
      Wrap(original.Wrap),
      PlaysOnActivation(original.PlaysOnActivation),
      Speed(original.Speed) {}

void TimelineDirector::Play(std::shared_ptr<const TimelineAsset> timeline, const TimelineBindings& bindings,
                            TimelineWrap wrap, double from) {
    ThrowIfNull(timeline, "timeline");
    while (IsPlaying())
        Stop();  // who hears of it may play something
    ++_changes;
    _markers = timeline->Markers;
    _markers.insert(_markers.end(), bindings.Markers.begin(), bindings.Markers.end());
    // Stable, so at equal times the timeline's own markers come before those of the bindings.
    std::ranges::stable_sort(_markers, {}, &TimelineMarker::Time);
    _wrap = wrap;
    _end = std::min(timeline->Duration, bindings.Cut.value_or(timeline->Duration));
    _time = std::min(from, _end);
    _isRepeating = _isPaused = _isHolding = false;
    _graph = std::make_shared<TimelineGraph>(std::move(timeline), bindings, *GetGameObject());
    // A marker right at the start isn't retroactive: the first OnAnimate reaches it.
    Reach([from](const TimelineMarker& marker) { return marker.Retroactive && marker.Time < from; });
}

void TimelineDirector::Pause() {
    _isPaused = true;
    if (const auto graph = _graph) graph->Pause();
}

void TimelineDirector::Stop() {
    // The graph is taken out first, so that IsPlaying is false for whoever is called below, and a
    // Stop from there returns at once.
    const auto graph = std::exchange(_graph, nullptr);
    if (!graph) return;
    ++_changes;
    graph->Destroy();
    Stopped(*this);
}

double TimelineDirector::Duration() const noexcept {
    return IsPlaying() || !Timeline ? _end : Timeline->Duration;
}

void TimelineDirector::SetTime(double time) {
    const auto graph = _graph;
    if (!graph) return;
    ++_changes;
    _time = std::clamp(time, 0.0, _end);
    _isHolding = false;
    graph->Evaluate(
        {.From = _time, .To = _time, .End = _end, .Speed = Speed, .IsPlayback = false, .Holds = true});
}

void TimelineDirector::OnAnimate() {
    if (HasEnded() || _isPaused) return;
    const auto graph = _graph;
    const int changes = _changes;
    double left = Ostrel::Time::FrameTime() * std::max(Speed, 0.0);
    // Goes round once for each end that the frame crosses. With _end 10, _time 9.5 and 1.2 seconds
    // left, a loop first plays to 10 and then from 0 to 0.7. A timeline of no length would never
    // use up the rest, hence the check of _end.
    do {
        const double from = _time;
        const bool isAtEnd = Ostrel::Time::HasCome(_end, from + left);
        _time = isAtEnd ? _end : from + left;
        left -= _time - from;
        graph->Evaluate({from, _time, _end, Speed, true, _wrap == TimelineWrap::Hold});
        const bool goesOn =
            _changes == changes && Reach([&](const TimelineMarker& marker) {
                if (marker.EmitOnce && _isRepeating) return false;
                // The moment reached is left to the next frame, so that no marker counts twice. At
                // the end there is no such frame, so _end itself is included.
                return marker.Time >= from && (isAtEnd ? marker.Time <= _end : marker.Time < _time);
            });
        if (!goesOn || !isAtEnd) return;
        if (_wrap == TimelineWrap::Stop) return Stop();
        if (_wrap == TimelineWrap::Hold) {
            _isHolding = true;
            return;
        }
        // Lets the clips pause before the time goes back to 0.
        graph->Pause();
        _isRepeating = true;
        _time = 0;
    } while (left > 0 && _end > 0 && _changes == changes);
}

void TimelineDirector::OnEnabled() {
    if (PlaysOnActivation && Timeline && !IsPlaying()) Play();
}

template <class Predicate>
bool TimelineDirector::Reach(Predicate isReached) {
    const int changes = _changes;
    for (std::size_t i = 0; i < _markers.size(); ++i) {
        if (!isReached(*_markers[i])) continue;
        // Playing something else replaces _markers, and this copy keeps the marker alive until its
        // handlers are done.
        const auto marker = _markers[i];  // a handler may play something else
        Guarded([&] { MarkerReached(*this, *marker); });
        if (_changes != changes) return false;
    }
    return true;
}

}  // namespace Ostrel
