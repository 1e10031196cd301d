#pragma once

#include <memory>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/sound/SoundController.h"
#include "client-kit/sound/SoundType.h"
#include "data/presentation/sounds/Music.h"
#include "data/presentation/sounds/Sound.h"
#include "runtime-kit/injection/IInitable.h"

namespace Havrel {

class IDatabaseService;
class SoundsManifest;
struct ScriptableObjectDataRef;

/// The game's sound service. It loads what is asked for and then plays it; what can't be found stays silent,
/// and so does all that is asked for by its number before the manifest has loaded.
class HvSoundController final : public SoundController, public IInitable {
public:
    using Reference = BundledReference<SoundAsset>;
    /// Stays silent unless all of its texts are there.
    using DataReference = std::shared_ptr<const ScriptableObjectDataRef>;

    explicit HvSoundController(Ref<IDatabaseService> dbService);

    /// Begins to load the manifest.
    void Init() override;

    using SoundController::Play;
    void Play(Sound sound, bool duckMusic = false, SoundType soundType = SoundType::SoundEffect);
    void Play(const Reference& sound, bool duckMusic = false, SoundType soundType = SoundType::SoundEffect);
    void Play(const DataReference& sound, bool duckMusic = false,
              SoundType soundType = SoundType::SoundEffect);
    void Stop(Sound sound);

    /// The loop comes first here.
    void PlayMusic(Music loopSound, Music introSound = Music::None, bool fadeIn = false);
    void PlayMusic(const Reference& loopSound, const Reference& introSound = {}, bool fadeIn = false);
    void PlayMusic(const DataReference& loopSound, const DataReference& introSound, bool fadeIn = false);
    bool IsMusicPlaying(Music music) const;

private:
    template <class Id>
    Reference Find(Id id) const;
    bool CheckFeatureStatus(SoundType soundType) const;
    Routine DoPlay(Reference sound, bool duckMusic);
    Routine LoadSounds(Reference introSound, Reference loopSound, bool fadeIn);

    const Ref<IDatabaseService> _dbService;
    std::shared_ptr<const SoundsManifest> _soundManifest;
};

}  // namespace Havrel
