/*
 * Builds sounds from bare clips and draws the variation to be played; without any layers in the
 * settings, a built sound keeps an empty layer uid.
 */
#include "client-kit/sound/SoundAsset.h"

#include <algorithm>

#include "client-kit/sound/SoundSettings.h"

namespace Brannoc {

std::shared_ptr<SoundAsset> SoundAsset::CreateFromClips(
    std::span<const std::shared_ptr<const AudioClip>> clips, std::string_view layerName) {
    const auto sound = std::make_shared<SoundAsset>();
    for (const auto& clip : clips)
        sound->Variations.push_back({clip});

    const auto settings = SoundSettings::LoadOrCreate();
    if (settings->Layers.empty()) return sound;
    const auto* const named = settings->GetLayerByName(layerName);
    sound->Layer = (named ? *named : settings->Layers.front()).LayerUid;
    return sound;
}

const SoundAsset::Variation* SoundAsset::GetVariation() const {
    if (Variations.empty()) return nullptr;
    // With three variations a draw of 2.7 gives 2; a draw of exactly 3 would lie past the end and
    // is cut to 2.
    const auto index =
        static_cast<std::size_t>(GlobalRandom::Range(0, static_cast<float>(Variations.size())));
    return &Variations[std::min(index, Variations.size() - 1)];
}

}  // namespace Brannoc
