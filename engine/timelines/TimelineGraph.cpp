/*
 * Drives the behaviours and mixers of one play of a timeline. The constructor builds a track with
 * its clips for each unmuted track of the asset; Evaluate() then takes all tracks through
 * Prepare() before the first goes through Process(). Place() works out whether a step touches or
 * leaves a clip, and both passes act on those flags. While the graph lives, callbacks go through
 * Call(), which falls silent once Destroy() has set its flag.
 */
#include "engine/timelines/TimelineGraph.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"

namespace Ostrel {

// The flag is read before each call, so a behaviour that destroys the graph from inside a callback
// also silences the loops that are still running. The receivers themselves stay in `_tracks`.
template <class Receiver, class Function, class... Arguments>
void TimelineGraph::Call(const std::unique_ptr<Receiver>& receiver, Function function,
                         const Arguments&... arguments) {
    if (receiver && !_isDestroyed) Guarded([&] { ((*receiver).*function)(arguments...); });
}

TimelineGraph::TimelineGraph(std::shared_ptr<const TimelineAsset> timeline, const TimelineBindings& bindings,
                             GameObject& owner)
    : _timeline(std::move(timeline)) {
    for (const auto& settings : _timeline->Tracks) {
        if (bindings.IsMuted(*settings)) continue;
        const TimelineContext context{bindings, *settings, bindings.ObjectOf(*settings), owner};
        Track& track = _tracks.emplace_back();
        Guarded([&] { track.Mixer = settings->CreateMixer(context); });
        for (const auto& clipSettings : settings->Clips) {
            // The clip is added before its behaviour is made: if that throws, the clip stays with
            // a null behaviour, and `Clips` and `Inputs` still match by index.
            Clip& clip = track.Clips.emplace_back(Clip{clipSettings.get(), nullptr});
            Guarded([&] { clip.Behaviour = clipSettings->CreateBehaviour(context); });
            track.Inputs.push_back({clip.Behaviour.get(), 0});
        }
    }
}

void TimelineGraph::Evaluate(const Step& step) {
    if (!std::exchange(_hasStarted, true)) {
        for (const Track& track : _tracks) {
            for (const Clip& clip : track.Clips)
                Call(clip.Behaviour, &TimelineBehaviour::OnGraphStart);
        }
    }
    const TimelineFrame whole{step.To, step.End,   step.To,        step.To - step.From,
                              1,       step.Speed, step.IsPlayback};
    for (Track& track : _tracks)
        Prepare(track, step, whole);
    for (Track& track : _tracks)
        Process(track, whole);
}

void TimelineGraph::Pause() {
    for (Track& track : _tracks) {
        for (Clip& clip : track.Clips)
            Pause(clip);
    }
}

void TimelineGraph::Destroy() {
    Pause();
    // Pausing has to come first, as Call() does nothing once this flag is set. For the same reason
    // OnDestroy goes straight through Guarded.
    if (std::exchange(_isDestroyed, true)) return;
    for (const Track& track : _tracks) {
        for (const Clip& clip : track.Clips) {
            if (clip.Behaviour) Guarded([&] { clip.Behaviour->OnDestroy(); });
        }
        if (track.Mixer) Guarded([&] { track.Mixer->OnDestroy(); });
    }
}

void TimelineGraph::Place(Clip& clip, const Step& step) {
    const TimelineClip& settings = *clip.Settings;
    const bool hasBegun = Time::HasCome(settings.Start, step.To) && !Time::HasCome(step.End, settings.Start);
    const bool isHeld = step.Holds && Time::HasCome(step.End, settings.End());
    const bool hasEnded = !isHeld && Time::HasCome(settings.End(), step.To);
    const bool hadEnded = Time::HasCome(settings.End(), step.From) && step.From > settings.Start;
    // In playback, a clip that the step jumps over still gets its turn: one from 1 to 2 is both
    // touched and left by a step from 0.5 to 2.5. Outside playback it is skipped.
    clip.IsTouched = hasBegun && (!hasEnded || (step.IsPlayback && !hadEnded));
    clip.IsLeft = !hasBegun || hasEnded;

    // With Start 1, Duration 3, ClipIn 0.5 and Speed 2, a step to 2 has passed 1, which gives a
    // clip time of 2.5 out of 6.5.
    const double passed =
        hasEnded ? settings.Duration : std::clamp(step.To - settings.Start, 0.0, settings.Duration);
    clip.Frame = {.Time = settings.ClipIn + passed * settings.Speed,
                  .Duration = settings.ClipIn + settings.Duration * settings.Speed,
                  .TimelineTime = step.To,
                  .DeltaTime = (step.To - step.From) * settings.Speed,
                  .Weight = clip.IsTouched ? settings.WeightAt(settings.Start + passed) : 0,
                  .Speed = step.Speed * settings.Speed,
                  .IsPlayback = step.IsPlayback};
}

void TimelineGraph::Prepare(Track& track, const Step& step, const TimelineFrame& whole) {
    for (std::size_t i = 0; i < track.Clips.size(); ++i) {
        Clip& clip = track.Clips[i];
        Place(clip, step);
        // The mixer already sees 0 for a clip that ends in this step, while the clip's own frame
        // keeps its weight up to its last ProcessFrame.
        track.Inputs[i].Weight = clip.IsLeft ? 0 : clip.Frame.Weight;
    }
    Call(track.Mixer, &TimelineMixer::PrepareFrame, whole, track.Inputs);
    for (Clip& clip : track.Clips) {
        if (!clip.IsTouched) continue;
        if (!std::exchange(clip.IsPlaying, true))
            Call(clip.Behaviour, &TimelineBehaviour::OnPlay, clip.Frame);
        Call(clip.Behaviour, &TimelineBehaviour::PrepareFrame, clip.Frame);
    }
}

void TimelineGraph::Process(Track& track, const TimelineFrame& whole) {
    for (Clip& clip : track.Clips) {
        if (clip.IsTouched) Call(clip.Behaviour, &TimelineBehaviour::ProcessFrame, clip.Frame);
        if (!clip.IsLeft) continue;
        clip.Frame.Weight = 0;
        Pause(clip);
    }
    Call(track.Mixer, &TimelineMixer::ProcessFrame, whole, track.Inputs);
}

void TimelineGraph::Pause(Clip& clip) {
    if (std::exchange(clip.IsPlaying, false)) Call(clip.Behaviour, &TimelineBehaviour::OnPause, clip.Frame);
}

}  // namespace Ostrel
