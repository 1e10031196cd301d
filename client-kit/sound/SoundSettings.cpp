/*
 * Looks up sound layers by name or uid with a linear search, supplies the settings from a resource
 * or as a fresh object, and adds the two default layers where their names are missing. The
 * pointers that the searches give lead into `Layers`, so adding a layer can leave them dangling.
 */
#include "client-kit/sound/SoundSettings.h"

#include <algorithm>
#include <random>

#include "engine/bundles/Resources.h"

namespace Brannoc {

std::string SoundSettings::Layer::GenerateUid() {
    constexpr std::string_view characters = "abcdefghijklmnopqrstuvwxyz0123456789";
    std::random_device chance;
    std::string uid(8, ' ');
    std::ranges::generate(uid, [&] { return characters[chance() % characters.size()]; });
    return uid;
}

std::shared_ptr<const SoundSettings> SoundSettings::LoadOrCreate() {
    const auto settings = Resources::Load<SoundSettings>(ResourcePath);
    // The fallback is a new object at each call and isn't stored here.
    return settings ? settings : std::make_shared<SoundSettings>();
}

const SoundSettings::Layer* SoundSettings::GetLayerByName(std::string_view layerName) const {
    const auto found = std::ranges::find(Layers, layerName, &Layer::Name);
    return found == Layers.end() ? nullptr : &*found;
}

const SoundSettings::Layer* SoundSettings::GetLayerByUid(std::string_view layerUid) const {
    const auto found = std::ranges::find(Layers, layerUid, &Layer::LayerUid);
    return found == Layers.end() ? nullptr : &*found;
}

void SoundSettings::TryCreateDefaultLayers() {
    // The uid isn't listed, so its default initializer draws one for the new layer.
    if (!GetLayerByName("SFX")) Layers.push_back({"SFX", 10});
    if (!GetLayerByName("Music")) Layers.push_back({"Music", 2});
}

}  // namespace Brannoc
