/*
 * Counts the seconds played in one running total and derives from it the time in the clip, the
 * number of plays and the events that are due. The caller advances first and then takes events
 * until none is left.
 */
#include "engine/animation/ClipRun.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"

namespace Ostrel {

ClipRun::ClipRun(std::shared_ptr<const AnimationClip> clip, double from)
    : _clip(std::move(clip)), _played(from) {
    if (!_clip) return;
    // Started at 5 s, a looping clip of 2 s is in round 2 at 1 s, and its next event is the first
    // at 1 s or later.
    if (Loops()) _round = static_cast<std::int64_t>(from / Length());
    const auto time = static_cast<float>(from - static_cast<double>(_round) * Length());
    const auto next = std::ranges::lower_bound(_clip->Events, time, {}, &AnimationEvent::Time);
    _nextEvent = static_cast<std::size_t>(next - _clip->Events.begin());
}

void ClipRun::Advance(double seconds) noexcept {
    if (seconds > 0) _played += seconds;
    // Set even for a step of 0, which makes events at the very start due.
    _hasAdvanced = true;
}

const AnimationEvent* ClipRun::TakeDueEvent() noexcept {
    if (!_clip || _clip->Events.empty() || !_hasAdvanced) return nullptr;
    if (_nextEvent == _clip->Events.size()) {
        if (!Loops()) return nullptr;
        _nextEvent = 0;
        // The round belongs to the next event and may run ahead of the time played.
        ++_round;
    }
    const AnimationEvent& event = _clip->Events[_nextEvent];
    if (!Time::HasCome(static_cast<double>(_round) * Length() + event.Time, _played)) return nullptr;
    ++_nextEvent;
    return &event;
}

float ClipRun::ClipTime() const noexcept {
    if (Loops()) return static_cast<float>(std::fmod(_played, Length()));
    return static_cast<float>(Time::HasCome(Length(), _played) ? Length() : _played);
}

float ClipRun::NormalizedTime() const noexcept {
    // Without a length there is nothing to divide by: such a clip is complete after its first
    // step.
    if (Length() <= 0) return _hasAdvanced ? 1 : 0;
    const double times = _played / Length();
    const double next = std::ceil(times);
    return static_cast<float>(Time::HasCome(next * Length(), _played) ? next : times);
}

void Fire(const AnimationEvent& event, GameObject& player) noexcept {
    if (event.Call) Guarded([&] { event.Call(player, event); });
}

}  // namespace Ostrel
