#pragma once

#include <memory>

#include "client-kit/sound/VirtualAudioSource.h"

namespace Brannoc {

/// A sound that was asked for. Once it is over, or when it was refused, it reads as 0 and ignores what it is
/// told.
class PlayingSound {
public:
    explicit PlayingSound(std::shared_ptr<const SoundAsset> asset) noexcept : _asset(std::move(asset)) {}

    /// Of music, the loop.
    const std::shared_ptr<const SoundAsset>& Asset() const noexcept { return _asset; }

    bool IsDonePlaying() const { return !_source || _source->IsDonePlaying(); }
    bool IsHalfwayDonePlaying() const { return _source && _source->IsHalfwayDonePlaying(); }

    float Volume() const noexcept { return _source ? _source->Volume() : 0; }
    void SetVolume(float volume) {
        if (_source) _source->SetVolume(volume);
    }
    float Pitch() const noexcept { return _source ? _source->Pitch() : 0; }
    void SetPitch(float pitch) {
        if (_source) _source->SetPitch(pitch);
    }

    void Stop() {
        if (_source) _source->Stop();
    }

private:
    friend class SoundController;

    std::shared_ptr<const SoundAsset> _asset;
    std::unique_ptr<VirtualAudioSource> _source;
    /// That against whose limit it counts; none once it has been stopped to make room.
    const SoundSettings::Layer* _layer = nullptr;
};

}  // namespace Brannoc
