/*
 * Works out the state of a play from the clock instead of counting frames: the position is `From`
 * plus the time since `Since`, times the pitch. Whatever changes the pace must therefore settle
 * the two first. Enabling a source enters it in the scene's list, where the renderer finds it.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioScene.h"
#include "engine/loop/LoopLocal.h"
#include "engine/loop/Time.h"

namespace Ostrel {

double AudioSource::Clock() { return Time::RealNow(); }

// The play isn't copied, so a copy starts out silent.
AudioSource::AudioSource(const AudioSource& original)
    : Component(original),
      Clip(original.Clip),
      Output(original.Output),
      Volume(original.Volume),
      Loops(original.Loops),
      PlaysOnActivation(original.PlaysOnActivation),
      _pitch(original._pitch) {}

void AudioSource::PlayScheduled(double clockTime) {
    // Comes before the checks, so a call that can't play still ends the current sound.
    Stop();
    if (!Clip || Clip->Length() <= 0 || !IsActiveAndEnabled()) return;
    _play = {.Clip = Clip, .Number = ++LoopLocal<AudioScene>().Plays, .Since = std::max(clockTime, Clock())};
}

void AudioSource::Pause() {
    Settle();
    _play.IsPaused = true;
}

void AudioSource::Resume() {
    Settle();
    _play.IsPaused = false;
}

bool AudioSource::IsPlaying() const {
    return _play.Clip && !_play.IsPaused && (Loops || !Time::HasCome(_play.Clip->Length(), Played()));
}

double AudioSource::Position() const {
    if (!_play.Clip) return 0;
    return Loops ? std::fmod(Played(), _play.Clip->Length()) : std::min(Played(), _play.Clip->Length());
}

void AudioSource::SetPitch(float pitch) {
    Settle();
    // Negative pitches, and those that are no number, become 0: the sound stands still and never
    // runs backwards.
    _pitch = pitch > 0 ? pitch : 0;
}

void AudioSource::OnEnabled() {
    LoopLocal<AudioScene>().Enabled.emplace_back(this);
    if (PlaysOnActivation) Play();
}

void AudioSource::OnDisabled() {
    std::erase_if(LoopLocal<AudioScene>().Enabled, [this](const auto& source) { return source == this; });
    Stop();
}

double AudioSource::Played() const {
    // The bound at zero holds the position while a scheduled start is still ahead.
    return _play.From + (_play.IsPaused ? 0 : std::max(Clock() - _play.Since, 0.0) * _pitch);
}

void AudioSource::Settle() {
    _play.From = Played();
    // With a pitch of 2, a play since 10 that is settled at 13 gets 6 more in `From` and 13 in
    // `Since`. A start still to come is kept.
    _play.Since = std::max(_play.Since, Clock());
}

}  // namespace Ostrel
