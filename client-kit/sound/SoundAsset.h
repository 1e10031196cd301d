#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client-kit/sound/MinMaxFloat.h"
#include "engine/audio/AudioClip.h"

namespace Brannoc {

/// A sound that the game can play, in one of its variations.
class SoundAsset final : public DataObject {
public:
    struct Variation {
        std::shared_ptr<const AudioClip> Clip;
        MinMaxFloat VolumeRange{};
        MinMaxFloat PitchRange{};
    };

    /// On the layer of that name, or else on the first.
    static std::shared_ptr<SoundAsset> CreateFromClips(
        std::span<const std::shared_ptr<const AudioClip>> clips, std::string_view layerName);

    /// One at random; none when there are none.
    const Variation* GetVariation() const;

    bool IsLooping = false;
    /// The layer's uid.
    std::string Layer;
    /// The higher one wins when the layer is full.
    int Priority = 0;
    std::vector<Variation> Variations;
};

}  // namespace Brannoc
