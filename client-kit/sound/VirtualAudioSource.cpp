/*
 * Plays a sound, or an intro followed by its loop, on sources borrowed from a shared pool. A setup
 * gets them through `Take`, which also sets the base volume and pitch, then resets the adjustable
 * factors to 1 and starts or schedules playback. `Teardown` has to give the sources back before
 * the next setup, which throws otherwise.
 */
#include "client-kit/sound/VirtualAudioSource.h"

#include <fmt/core.h>
#include <utility>

#include "engine/log/Debug.h"

namespace Brannoc {

void VirtualAudioSource::SetupSound(const SoundSettings::Layer& layer, const SoundAsset& toPlay) {
    RequireNoSource();
    _mainSource = Take(layer, toPlay, toPlay.IsLooping);
    // Has to follow `Take`: it clears a factor left from the last use and writes the newly drawn
    // base to the source.
    SetVolume(1);
    SetPitch(1);
    _mainSource->Play();
}

void VirtualAudioSource::SetupLoopingMusic(const SoundSettings::Layer& layer, const SoundAsset* introMusic,
                                           const SoundAsset& loopingMusic) {
    RequireNoSource();
    // Both starts are reckoned from one reading of the clock. At 100 with an intro of 8 seconds,
    // the intro starts at 100.2 and the loop at 108.2; without an intro the loop starts at 100.2.
    const double start = AudioSource::Clock() + MusicPreparationSafetyDelay;
    double introLength = 0;
    if (introMusic) {
        _introSource = Take(layer, *introMusic, false);
        introLength = _introSource->Clip->Length();
        _introSource->PlayScheduled(start);
        Debug::Log("Playing intro music: " + _introSource->Clip->Name());
    }
    _mainSource = Take(layer, loopingMusic, loopingMusic.IsLooping);
    SetVolume(1);
    SetPitch(1);
    _mainSource->PlayScheduled(start + introLength);
    Debug::Log(fmt::format("Playing music loop {}: {}",
                           introLength == 0 ? "immediately" : fmt::format("in {:.1f} seconds", introLength),
                           _mainSource->Clip->Name()));
}

void VirtualAudioSource::SetVolume(float volume) {
    _adjustedVolume = volume;
    for (AudioSource* const source : {_mainSource.Get(), _introSource.Get()}) {
        // A base of 0.8 and a factor of 0.5 give 0.4. The base stays as it was, so repeated calls
        // don't add up.
        if (source) source->Volume = _internalVolume * volume;
    }
}

void VirtualAudioSource::SetPitch(float pitch) {
    _adjustedPitch = pitch;
    for (AudioSource* const source : {_mainSource.Get(), _introSource.Get()}) {
        if (source) source->SetPitch(_internalPitch * pitch);
    }
}

bool VirtualAudioSource::IsHalfwayDonePlaying() const {
    // The first test also keeps a missing source from being dereferenced. A clip of 10 seconds
    // counts from second 5 on.
    return !IsDonePlaying() && _mainSource->Position() >= _mainSource->Clip->Length() / 2;
}

void VirtualAudioSource::Stop() {
    // The sources stay held after this, so a new setup still needs `Teardown` first.
    if (_mainSource) _mainSource->Stop();
    if (_introSource) _introSource->Stop();
}

void VirtualAudioSource::Teardown() {
    _sourcePool.Pool(std::exchange(_mainSource, nullptr));
    _sourcePool.Pool(std::exchange(_introSource, nullptr));
}

void VirtualAudioSource::RequireNoSource() const {
    if (!_mainSource && !_introSource) return;
    throw InvalidOperationException(
        "[Sound] The virtual audio source was not properly pooled before being reused");
}

Ref<AudioSource> VirtualAudioSource::Take(const SoundSettings::Layer& layer, const SoundAsset& sound,
                                          bool loops) {
    const SoundAsset::Variation* const variation = sound.GetVariation();
    // Checked before the pool is asked, so an asset without a clip takes no source out of it.
    ThrowIfNull(variation && variation->Clip, "variation");
    const Ref<AudioSource> source = _sourcePool.Get();
    source->Output = layer.MixerGroup;
    source->Loops = loops;
    source->Clip = variation->Clip;
    _internalVolume = variation->VolumeRange.GetValue();
    _internalPitch = variation->PitchRange.GetValue();
    return source;
}

}  // namespace Brannoc
