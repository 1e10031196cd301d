/*
 * Runs one request at a time and keeps the others in a queue. `Play` clears both and goes through
 * `PlayQueued` to `Begin`; after that `OnAnimate` advances the run each frame, shows it, fires the
 * due events and moves on to the next request. A set `_current.Waiting` is what marks a clip as
 * playing, and its address tells one play from another.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Guarded.h"
#include "engine/loop/MainThread.h"
#include "engine/loop/Time.h"

namespace Ostrel {

ClipPlayer& ClipPlayer::Add(Clip clip) {
    ThrowIfNull(clip, "clip");
    if (!DefaultClip) DefaultClip = clip;
    _clips.push_back(std::move(clip));
    return *this;
}

ClipPlayer::Clip ClipPlayer::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(_clips, [&](const Clip& clip) { return clip->Name() == name; });
    return found == _clips.end() ? nullptr : *found;
}

ClipPlayer::Wait ClipPlayer::Play(Clip clip, Handler<> onEnded) {
    Stop();
    return PlayQueued(std::move(clip), std::move(onEnded));
}

ClipPlayer::Wait ClipPlayer::PlayQueued(Clip clip, Handler<> onEnded) {
    const auto wait = std::make_shared<ClipWait>(std::move(onEnded));
    if (!clip || !IsActiveAndEnabled()) {
        EndLater(wait);
    } else if (IsPlaying()) {
        _queue.push_back({std::move(clip), wait});
    } else {
        Begin({std::move(clip), wait});
    }
    return wait;
}

void ClipPlayer::Stop() {
    // Takes the wait out, so a second `Stop` finds nothing to end. `_run` stays as it is, which
    // `OnAnimate` needs for events still owed.
    EndLater(std::exchange(_current.Waiting, nullptr));
    for (Request& request : _queue)
        EndLater(std::move(request.Waiting));
    _queue.clear();
}

void ClipPlayer::SetTime(float seconds) {
    if (!IsPlaying()) return;
    // A fresh run has not advanced yet, so its events wait for the next frame.
    _run = ClipRun(_current.Clip, std::clamp(seconds, 0.0f, _current.Clip->Length));
    Sample(_current.Clip, _run.ClipTime());
}

void ClipPlayer::OnAnimate() {
    if (!IsPlaying()) return;
    // The copy keeps clip and wait alive while receivers, which may call `Play` or `Stop`, replace
    // `_current`.
    const Request playing = _current;
    const auto goesOn = [&] { return _current.Waiting == playing.Waiting; };

    _run.Advance(Ostrel::Time::FrameTime() * Speed);
    Sample(playing.Clip, _run.ClipTime());
    // A clip that switches its own object off at its end still owes the events up to there.
    const bool hasSwitchedOff = !IsPlaying();
    while (goesOn() || (hasSwitchedOff && !IsPlaying())) {
        const AnimationEvent* const event = _run.TakeDueEvent();
        if (!event) break;
        Fire(*event, *GetGameObject());
        Guarded([&] { EventReached(*event); });
    }
    // A play that was replaced or stopped has had its end posted by `Stop`; going on would end it
    // twice.
    if (!goesOn() || !_run.IsOver()) return;

    _current.Waiting = nullptr;
    if (!_queue.empty()) {
        Request next = std::move(_queue.front());
        // Removed before `Begin`, whose first frame may switch the object off and so clear the
        // queue.
        _queue.erase(_queue.begin());
        Begin(std::move(next));
    }
    // Comes last, so that a handler that calls `Play` replaces the next clip instead of being
    // overrun by it.
    playing.Waiting->End();
}

void ClipPlayer::OnEnabled() {
    if (PlaysOnActivation && !IsPlaying()) Play();
}

void ClipPlayer::Begin(Request request) {
    _current = std::move(request);
    _run = ClipRun(_current.Clip);
    // While the game stands still no clip would get on: a question over a paused battle is there at once.
    if (Ostrel::Time::Scale() == 0) _run.Advance(_current.Clip->Length);
    Sample(_current.Clip, _run.ClipTime());
}

void ClipPlayer::EndLater(Wait wait) {
    // The posted call shares the wait, which therefore outlives the player if need be.
    if (wait) MainThread().Post([wait = std::move(wait)] { wait->End(); });
}

}  // namespace Ostrel
