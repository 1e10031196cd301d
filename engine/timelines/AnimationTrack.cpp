/*
 * Plays animation clips on the bound object through one pose for the whole track. The mixer owns
 * that pose and hands its address to the clips' behaviours in PrepareFrame, which has to run
 * before their OnPlay and ProcessFrame use it. Its OnDestroy restores the pose.
 */
#include "engine/timelines/AnimationTrack.h"

#include "engine/animation/ClipRun.h"
#include "engine/animation/Pose.h"
#include "engine/timelines/TimelineBindings.h"

namespace Ostrel {

namespace {

/// Shows its clip in the pose that all clips of the track share.
class Animating final : public TimelineBehaviour {
public:
    Animating(std::shared_ptr<const AnimationClip> clip, GameObject& object, double clipIn)
        : _run(std::move(clip), clipIn), _object(&object), _clipIn(clipIn), _shown(clipIn) {}

    void OnPlay(const TimelineFrame&) override {
        if (_object) SharedPose->Hold(_run.Clip(), *_object);
    }

    // Showing a moment starts a new run right there, while playback advances the run by the time
    // since the last frame. After a jump back it starts again at the clip's beginning: with
    // _clipIn 0.5, _shown 2 and a new time of 0.75, a new run from 0.5 advances by 0.25.
    void ProcessFrame(const TimelineFrame& frame) override {
        if (!_object) return;
        if (!frame.IsPlayback) {
            _run = ClipRun(_run.Clip(), frame.Time);
        } else if (frame.Time < _shown) {  // the timeline has come round
            _run = ClipRun(_run.Clip(), _clipIn);
            _run.Advance(frame.Time - _clipIn);
        } else {
            _run.Advance(frame.Time - _shown);
        }
        _shown = frame.Time;
        SharedPose->Show(_run.Clip(), *_object, _run.ClipTime(), frame.Weight);
        // The object is checked again before each event, as the one fired before may have
        // destroyed it.
        while (const AnimationEvent* const event = _object ? _run.TakeDueEvent() : nullptr)
            Fire(*event, *_object);
    }

    Pose* SharedPose = nullptr;

private:
    ClipRun _run;
    const Ref<GameObject> _object;
    const double _clipIn;
    double _shown;
};

class PoseKeeper final : public TimelineMixer {
public:
    void PrepareFrame(const TimelineFrame&, std::span<const Input> inputs) override {
        for (const Input& input : inputs) {
            // The cast gives null for a clip without a behaviour, which is then passed over.
            if (auto* const animating = dynamic_cast<Animating*>(input.Behaviour))
                animating->SharedPose = &_pose;
        }
    }
    void OnDestroy() override { _pose.Restore(); }

private:
    Pose _pose;
};

class AnimationOnTimeline final : public TimelineClip {
public:
    explicit AnimationOnTimeline(std::shared_ptr<const AnimationClip> clip) : _clip(std::move(clip)) {}

    std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext& context) const override {
        return context.Object ? std::make_unique<Animating>(_clip, *context.Object, ClipIn) : nullptr;
    }

private:
    const std::shared_ptr<const AnimationClip> _clip;
};

}  // namespace

TimelineClip& AnimationTrack::Add(double start, std::shared_ptr<const AnimationClip> clip) {
    ThrowIfNull(clip, "clip");
    // The base's name is spelled out because this Add hides the template.
    return TimelineTrack::Add<AnimationOnTimeline>(start, clip->Length, clip);
}

std::unique_ptr<TimelineMixer> AnimationTrack::CreateMixer(const TimelineContext&) const {
    return std::make_unique<PoseKeeper>();
}

}  // namespace Ostrel
