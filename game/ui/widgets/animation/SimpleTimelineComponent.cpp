/*
 * Plays timelines on pooled directors and registers each play under its timeline's name.
 * PlayTimeline starts a director and hands out the routine of WaitForEnd, which watches for the
 * end, gives the director back through Release, calls `finished` and then starts the next queued
 * timeline. Each play has its own number, by which a routine notices that its play was stopped.
 * All plays share one soft marker action, and the latest play replaces it, even with an empty one.
 */
#include "game/ui/widgets/animation/SimpleTimelineComponent.h"

#include "data/logging/HvLogger.h"
#include "data/presentation/timelines/TimelineMarkers.h"
#include "engine/timelines/AnimationTrack.h"
#include "engine/timelines/AudioTrack.h"
#include "engine/timelines/TimelineAsset.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

Routine SimpleTimelineComponent::PlayTimeline(const Timeline& timeline, TimelineWrap wrap, Handler<> finished,
                                              Handler<> softMarker) {
    if (!timeline) {
        HvLogger::LogWarning("Null timeline asset provided");
        finished();
        return nullptr;
    }
    // The name is the key, so two assets of the same name can't play side by side. Unlike for a
    // null timeline, `finished` isn't called.
    if (_activeDirectorsByTimeline.contains(timeline->Name())) {
        HvLogger::LogWarning("Already playing timeline: " + timeline->Name());
        return nullptr;
    }
    const Play play{&TakeDirector(), ++_plays};
    _activeDirectorsByTimeline[timeline->Name()] = play;
    _softMakerAction = std::move(softMarker);
    play.Director->Timeline = timeline;
    play.Director->Bindings = BindTracks(*timeline);
    play.Director->Wrap = wrap;
    play.Director->PlaysOnActivation = true;
    play.Director->Play();
    return WaitForEnd(timeline->Name(), play, wrap, std::move(finished));
}

TimelineDirector& SimpleTimelineComponent::TakeDirector() {
    // The marker handler is added only when a director is made. A reused one still has it, and
    // adding it again would report each marker twice.
    if (_directorPool.empty()) {
        auto* const made = GameObject::Create("Director", GetTransform())->AddComponent<TimelineDirector>();
        made->MarkerReached += Bind<&SimpleTimelineComponent::OnMarker>(this);
        return *made;
    }
    TimelineDirector& director = *_directorPool.back();
    _directorPool.pop_back();
    director.GetGameObject()->SetActive(true);
    return director;
}

TimelineBindings SimpleTimelineComponent::BindTracks(const TimelineAsset& timeline) const {
    const auto settings = RootServices::TryGet<GameSettings>();
    TimelineBindings bindings;
    for (const auto& track : timeline.Tracks) {
        if (dynamic_cast<const AnimationTrack*>(track.get()))
            bindings.Bind(*track, Animated ? Animated.Get() : GetGameObject());
        // Without settings the sound plays. They are read once for each play, as it starts.
        if (dynamic_cast<const AudioTrack*>(track.get()))
            bindings.SetMuted(*track, settings && !settings->Settings.SfxEnabled);
        if (!_targetMaterials || !dynamic_cast<const IMaterialTrack*>(track.get())) continue;
        for (const auto& clip : track->Clips)
            bindings.Set(*clip, *_targetMaterials);
    }
    return bindings;
}

// With Hold, a play that has ended keeps its director and its name until it is stopped; otherwise
// both are free before `finished` runs.
Routine SimpleTimelineComponent::WaitForEnd(std::string name, Play play, TimelineWrap wrap,
                                            Handler<> finished) {
    if (!play.Director) co_return;
    // Once it has been stopped, its director may be playing something else.
    while (IsRegistered(name, play) && play.Director && !play.Director->HasEnded())
        co_yield NextFrame;
    // Before anybody hears of the end, who may want the same timeline again.
    if (wrap != TimelineWrap::Hold && IsRegistered(name, play)) Release(name);
    // `finished` may destroy this component, so the queue is touched only if the reference still
    // holds.
    const Ref<Component> self = this;
    finished();
    if (self) PlayQueuedTimelines();
}

// The name alone isn't enough: when play 1 is stopped and the same timeline starts again as play
// 2, the routine of play 1 finds number 2 here and stops waiting.
bool SimpleTimelineComponent::IsRegistered(const std::string& name, const Play& play) const {
    const auto found = _activeDirectorsByTimeline.find(name);
    return found != _activeDirectorsByTimeline.end() && found->second.Number == play.Number;
}

void SimpleTimelineComponent::Release(const std::string& name) {
    const auto play = _activeDirectorsByTimeline.extract(name);
    const Ref<TimelineDirector> director = play ? play.mapped().Director : nullptr;
    if (!director) return;
    // Cleared before the director goes to the pool, so that TakeDirector can activate its object
    // again without the old timeline starting.
    director->PlaysOnActivation = false;
    director->Stop();
    Activate(director, false);
    _directorPool.push_back(director);
}

void SimpleTimelineComponent::StopAllTimelines() {
    while (!_activeDirectorsByTimeline.empty())
        Release(std::string(_activeDirectorsByTimeline.begin()->first));
}

// Starts only the front one; the end of its play calls this again for the next.
void SimpleTimelineComponent::PlayQueuedTimelines() {
    if (_timelineQueue.empty()) return;
    const Timeline next = std::move(_timelineQueue.front());
    _timelineQueue.pop_front();
    StartCoroutine(PlayTimeline(next));
}

void SimpleTimelineComponent::OnMarker(TimelineDirector&, const TimelineMarker& marker) {
    // A copy: the action may play another timeline.
    const Handler<> action = _softMakerAction;
    if (dynamic_cast<const SoftCompleteMarker*>(&marker)) action();
}

}  // namespace Havrel
