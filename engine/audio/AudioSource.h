#pragma once

#include <cstdint>
#include <memory>

#include "engine/objects/Component.h"

namespace Ostrel {

class AudioClip;
struct AudioMixerGroup;

/// Plays one clip at a time while it is enabled. Its state follows the frames, with or without a device.
class AudioSource final : public Component {
public:
    /// The time by which sounds are scheduled, in seconds. It goes on while the game stands still.
    static double Clock();

    AudioSource() = default;
    AudioSource(const AudioSource& original);

    /// From the beginning, in place of what it was playing. Nothing happens without a clip.
    void Play() { PlayScheduled(Clock()); }
    void PlayScheduled(double clockTime);
    void Stop() noexcept { _play = {}; }
    void Pause();
    void Resume();

    /// Also while it waits for its scheduled time.
    bool IsPlaying() const;
    /// How far into the clip it is, in seconds.
    double Position() const;

    float Pitch() const noexcept { return _pitch; }
    void SetPitch(float pitch);

    std::shared_ptr<const AudioClip> Clip;
    std::shared_ptr<const AudioMixerGroup> Output;
    float Volume = 1;
    bool Loops = false;
    bool PlaysOnActivation = false;

private:
    friend class AudioRenderer;

    struct Playback {
        std::shared_ptr<const AudioClip> Clip;
        std::uint64_t Number = 0;  // tells it from every other
        double Since = 0;          // the clock time at which it was, or will be, at `From`
        double From = 0;
        bool IsPaused = false;
    };

    void OnEnabled() override;
    void OnDisabled() override;

    /// Counts on past the end of the clip.
    double Played() const;
    /// Before the pace changes.
    void Settle();

    Playback _play;
    float _pitch = 1;
};

}  // namespace Ostrel
