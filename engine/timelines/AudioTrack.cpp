/*
 * Plays a sound for as long as its clip lasts, with the clip's weight as the volume. The bound
 * object's source is used if there is one; otherwise the first played frame adds a source to the
 * director's object, and OnDestroy removes it again.
 */
#include "engine/timelines/AudioTrack.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/timelines/TimelineBindings.h"

namespace Ostrel {

namespace {

class Sounding final : public TimelineBehaviour {
public:
    Sounding(std::shared_ptr<const AudioClip> sound, const TimelineContext& context)
        : _sound(std::move(sound)), _owner(&context.Owner), _source(context.Bound<AudioSource>()) {}

    void ProcessFrame(const TimelineFrame& frame) override {
        // A timeline that is merely shown at some time makes no sound.
        if (!frame.IsPlayback || !_owner) return;
        if (!_source) _source = _ownSource = _owner->AddComponent<AudioSource>();
        _source->Volume = frame.Weight;
        // The first frame falls through and starts the sound. Later ones resume it, which also
        // takes it up again after a pause.
        if (std::exchange(_hasBegun, true)) return _source->Resume();
        _source->Clip = _sound;
        _source->Play();
    }

    void OnPause(const TimelineFrame& frame) override {
        if (!_source || !_hasBegun) return;
        // A weight above 0 means a pause within the clip, so the sound keeps its place. At 0 the
        // clip is over, and clearing _hasBegun lets the next round start it anew.
        if (frame.Weight > 0) return _source->Pause();
        _source->Stop();
        _hasBegun = false;
    }

    void OnDestroy() override {
        // A default frame has a weight of 0, so this stops the sound.
        OnPause({});
        Destroy(_ownSource);
    }

private:
    const std::shared_ptr<const AudioClip> _sound;
    const Ref<GameObject> _owner;
    Ref<AudioSource> _source;
    Ref<AudioSource> _ownSource;
    bool _hasBegun = false;
};

class SoundOnTimeline final : public TimelineClip {
public:
    explicit SoundOnTimeline(std::shared_ptr<const AudioClip> sound) : _sound(std::move(sound)) {}

    std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext& context) const override {
        return std::make_unique<Sounding>(_sound, context);
    }

private:
    const std::shared_ptr<const AudioClip> _sound;
};

}  // namespace

TimelineClip& AudioTrack::Add(double start, std::shared_ptr<const AudioClip> sound) {
    ThrowIfNull(sound, "sound");
    return TimelineTrack::Add<SoundOnTimeline>(start, sound->Length(), sound);
}

}  // namespace Ostrel
