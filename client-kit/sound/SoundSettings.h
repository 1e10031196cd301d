#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/AudioMixer.h"

namespace Brannoc {

/// The layers that sounds play on.
class SoundSettings final : public DataObject {
public:
    static constexpr char ResourcePath[] = "SoundSettings";

    struct Layer {
        /// Eight small letters or digits.
        static std::string GenerateUid();

        std::string Name = "New Layer";
        /// No limit for 0 and below.
        int MaxConcurrentSounds = 0;
        /// What sound assets know it by.
        std::string LayerUid = GenerateUid();
        std::shared_ptr<const AudioMixerGroup> MixerGroup{};
    };

    /// Without any layer when there is no such resource.
    static std::shared_ptr<const SoundSettings> LoadOrCreate();

    /// None when there is no such layer.
    const Layer* GetLayerByName(std::string_view layerName) const;
    const Layer* GetLayerByUid(std::string_view layerUid) const;

    /// Adds "SFX" and "Music" where they are missing.
    void TryCreateDefaultLayers();

    std::vector<Layer> Layers;
    /// That of the layers' groups.
    std::shared_ptr<const AudioMixer> Mixer;
};

}  // namespace Brannoc
