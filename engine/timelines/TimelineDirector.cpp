#include "engine/timelines/TimelineDirector.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/loop/Time.h"
#include "engine/timelines/TimelineAsset.h"

namespace Ostrel {

void TimelineDirector::Play(std::shared_ptr<const TimelineAsset> timeline, TimelineWrap wrap, double from) {
    Stop();
    ++_changes;
    _timeline = std::move(timeline);
    _wrap = wrap;
    _time = from;
    _isRepeating = _isPaused = _isHolding = false;
    Reach([from](const TimelineMarker& marker) { return marker.Retroactive && marker.Time < from; });
}

void TimelineDirector::Stop() {
    if (!_timeline) return;
    ++_changes;
    _timeline = nullptr;
    Stopped(*this);
}

void TimelineDirector::OnUpdate() {
    if (!_timeline || _isPaused || _isHolding) return;
    const double end = _timeline->Duration;
    double left = Ostrel::Time::FrameTime();
    do {
        const double from = _time;
        const bool isAtEnd = Ostrel::Time::HasCome(end, from + left);
        _time = isAtEnd ? end : from + left;
        left -= _time - from;
        const bool goesOn = Reach([&](const TimelineMarker& marker) {
            if (marker.EmitOnce && _isRepeating) return false;
            return marker.Time >= from && (isAtEnd ? marker.Time <= end : marker.Time < _time);
        });
        if (!goesOn || !isAtEnd) return;
        if (_wrap == TimelineWrap::Stop) return Stop();
        if (_wrap == TimelineWrap::Hold) {
            _isHolding = true;
            return;
        }
        _isRepeating = true;
        _time = 0;
    } while (left > 0 && end > 0);
}

template <class Predicate>
bool TimelineDirector::Reach(Predicate isReached) {
    std::vector<std::shared_ptr<TimelineMarker>> reached;  // handlers may change the timeline
    std::ranges::copy_if(_timeline->Markers, std::back_inserter(reached),
                         [&](const auto& marker) { return isReached(*marker); });
    std::ranges::stable_sort(reached, {}, [](const auto& marker) { return marker->Time; });

    const int changes = _changes;
    for (const auto& marker : reached) {
        MarkerReached(*this, *marker);
        if (_changes != changes) return false;
    }
    return true;
}

}  // namespace Ostrel
