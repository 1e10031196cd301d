#pragma once

#include "client-kit/sound/SoundAsset.h"
#include "client-kit/sound/SoundSettings.h"
#include "engine/audio/AudioSource.h"
#include "support/pools/GenericPool.h"

namespace Brannoc {

/// One sound on one of the engine's sources, or music on two: its intro and its loop.
class VirtualAudioSource {
public:
    using SourcePool = GenericPool<Ref<AudioSource>>;

    /// How far ahead music is scheduled, in seconds.
    static constexpr double MusicPreparationSafetyDelay = 0.2;

    explicit VirtualAudioSource(SourcePool& sourcePool) noexcept : _sourcePool(sourcePool) {}

    // The assets need a variation. Both fail while it still holds a source.
    void SetupSound(const SoundSettings::Layer& layer, const SoundAsset& toPlay);
    void SetupLoopingMusic(const SoundSettings::Layer& layer, const SoundAsset* introMusic,
                           const SoundAsset& loopingMusic);

    // Both multiply what was drawn for the variation.
    float Volume() const noexcept { return _adjustedVolume; }
    void SetVolume(float volume);
    float Pitch() const noexcept { return _adjustedPitch; }
    void SetPitch(float pitch);

    bool IsDonePlaying() const { return !_mainSource || !_mainSource->IsPlaying(); }
    bool IsHalfwayDonePlaying() const;

    void Stop();
    /// Gives its sources back.
    void Teardown();

private:
    void RequireNoSource() const;
    Ref<AudioSource> Take(const SoundSettings::Layer& layer, const SoundAsset& sound, bool loops);

    SourcePool& _sourcePool;
    Ref<AudioSource> _mainSource;
    Ref<AudioSource> _introSource;
    float _internalVolume = 1;
    float _internalPitch = 1;
    float _adjustedVolume = 1;
    float _adjustedPitch = 1;
};

}  // namespace Brannoc
