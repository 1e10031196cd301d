#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "client-kit/sound/PlayingSound.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"

namespace Ostrel {
class Coroutine;
}

namespace Brannoc {

/// Plays sounds on layers that each take only so many, and fades from one music to the next.
class SoundController : public Trackable {
public:
    using SoundPtr = std::shared_ptr<const SoundAsset>;

    static constexpr std::string_view SfxLayerName = "SFX";
    static constexpr std::string_view MusicLayerName = "Music";
    static constexpr std::string_view VoiceOverLayerName = "VoiceOver";

    explicit SoundController(std::shared_ptr<const SoundSettings> settings = SoundSettings::LoadOrCreate());
    ~SoundController() override;

    /// Refused while the same sound is in its first half, and on a full layer unless one of a lower priority
    /// makes room. A layer that the settings lack is a `KeyNotFoundException`.
    std::shared_ptr<PlayingSound> Play(const SoundPtr& asset);

    /// Only its earliest instance.
    void StopSpecificSound(const SoundPtr& soundAsset);
    void StopLayerPlayingSounds(std::string_view layerName);
    void StopAllPlayingSounds();
    /// At once, and without the callback, unless it fades out and no other fade-out is running.
    void StopMusic(bool fadeOut, Handler<> fadeDoneCallback = {});

protected:
    /// Fades out what is playing. While a fade-out runs, the latest request waits for its end. Without a loop
    /// nothing changes.
    void PlayMusic(SoundPtr introSoundAsset, SoundPtr loopSoundAsset, bool fadeIn = false,
                   Handler<> fadeDoneCallback = {});
    /// The music goes down and up again, however long the sound is.
    void PlaySoundWithDuckedMusic(const SoundPtr& soundAsset);
    bool IsMusicPLaying(std::initializer_list<SoundPtr> musicAssets) const;

private:
    using Sounds = std::vector<std::shared_ptr<PlayingSound>>;
    using Layer = SoundSettings::Layer;

    struct QueuedMusic {
        SoundPtr IntroSoundAsset;
        SoundPtr LoopSoundAsset;
        bool FadeIn;
    };

    void Update();
    Ref<AudioSource> CreateNewAudioSource() const;
    bool IsFull(const Layer& layer) const;
    bool MakeRoom(const Layer& layer, const SoundAsset& asset);
    VirtualAudioSource& Begin(const std::shared_ptr<PlayingSound>& sound, const Layer& layer);
    template <class Predicate>
    void Collect(Predicate isOver);

    bool IsMusic(const PlayingSound& sound) const noexcept {
        return _musicLayer && sound._layer == _musicLayer;
    }
    bool HasMusic() const;
    void DoPlayMusic(const SoundPtr& intro, const SoundPtr& loop);
    void ProcessQueuedMusic();
    void StopFades();
    Routine FadeOutMusicsPlaying(Handler<> fadeDoneCallback);
    Routine FadeInMusic(SoundPtr introSound, SoundPtr loopSound);
    Routine DuckMusic(SoundPtr soundAsset);
    template <class Predicate>
    Routine Fade(float (*curve)(float progress), float seconds, Predicate isFaded);

    const std::shared_ptr<const SoundSettings> _soundSettings;
    const Layer* const _musicLayer;
    const Ref<GameObject> _audioSourceRoot;
    const Ref<AudioSource> _audioSourceTemplate;
    VirtualAudioSource::SourcePool _audioSourcePool;
    GenericPool<std::unique_ptr<VirtualAudioSource>> _virtualAudioSourcePool;
    Sounds _playingSounds;  // all that hold a source, in the order of their start

    std::shared_ptr<Coroutine> _fadeIn;
    std::shared_ptr<Coroutine> _fadeOut;
    std::shared_ptr<Coroutine> _duck;
    std::optional<QueuedMusic> _queuedMusic;
    bool _fadeOutActive = false;
    bool _duckMusicActive = false;
};

template <class Predicate>
void SoundController::Collect(Predicate isOver) {
    std::erase_if(_playingSounds, [&](const std::shared_ptr<PlayingSound>& sound) {
        if (!isOver(*sound)) return false;
        sound->_layer = nullptr;
        _virtualAudioSourcePool.Pool(std::move(sound->_source));
        return true;
    });
}

}  // namespace Brannoc
