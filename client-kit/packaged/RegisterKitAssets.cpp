/*
 * Builds four kinds of asset from recipes: a sound from notes, the settings of the sound layers,
 * and the manifests of sounds and views. `RegisterKitAssets` gives the catalog one maker for each
 * kind. The manifests hold references instead of assets, each naming a bundle and an asset in it.
 * Sounds are looked for in the recipe's own bundle, views in whichever bundle the catalog finds.
 */
#include "client-kit/packaged/RegisterKitAssets.h"

#include <array>
#include <fmt/format.h>

#include "client-kit/sound/SoundAsset.h"
#include "client-kit/sound/SoundController.h"
#include "core/errors/EnumName.h"
#include "data/GameObjectDataRef.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/presentation/sounds/SoundsManifest.h"
#include "data/presentation/views/ViewsManifest.h"
#include "engine/audio/ReadNotes.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/AssetCatalog.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {

namespace {

/// No `Sound` or `Music` has a number this high.
constexpr std::size_t SoundNumbers = 1024;

// The guid is bundle and name together: `Menu` in the bundle `ui` becomes `ui/Menu`.
template <class DataRef>
std::shared_ptr<const DataRef> ReferenceTo(std::string_view bundle, std::string_view name,
                                           const char* extension) {
    const auto reference = std::make_shared<DataRef>();
    reference->Guid = fmt::format("{}/{}", bundle, name);
    reference->AssetName = name;
    reference->Extension = extension;
    reference->BundleName = bundle;
    return reference;
}

Asset MakeSound(const AssetRecipe& recipe) {
    // The recipe comes split into words, so they are joined again into one text of notes.
    const auto notes = ReadNotes(fmt::to_string(fmt::join(recipe.Words(), " ")));
    notes->SetName(std::string(recipe.Name()));
    const std::array<std::shared_ptr<const AudioClip>, 1> clips{notes};
    const auto sound =
        SoundAsset::CreateFromClips(clips, recipe.Option("layer").value_or(SoundController::SfxLayerName));
    sound->IsLooping = recipe.Option("loops") == "yes";
    // A number beyond the range of `int` becomes the nearest limit instead of wrapping.
    sound->Priority = SaturatingCast<int>(recipe.Number("priority", 0));
    const auto scatter = static_cast<float>(recipe.Number("scatter", 0));
    // A scatter of 0.1 gives pitches from 0.9 to 1.1; the default of 0 keeps the pitch at 1.
    sound->Variations.front().PitchRange = {1 - scatter, 1 + scatter};
    return sound;
}

Asset MakeSoundSettings(const AssetRecipe& recipe) {
    const auto words = recipe.Words();
    // Eight words make two layers and nine are refused. No words at all pass, and give settings
    // without layers.
    if (words.size() % 4 != 0) throw FormatException("Each layer needs a name, a uid, a limit and a group.");
    const auto settings = std::make_shared<SoundSettings>();
    settings->Mixer = recipe.Sibling<AudioMixer>(recipe.Option("mixer").value_or("Mixer"));
    for (std::size_t i = 0; i < words.size(); i += 4) {
        // The limit comes before the uid here, though the recipe has them the other way round.
        settings->Layers.push_back({std::string(words[i]), Parse<int>(words[i + 2]),
                                    std::string(words[i + 1]), settings->Mixer->FindGroup(words[i + 3])});
    }
    return settings;
}

/// The asset of that name; else that of the first rule `Part>Asset` whose part the name has.
std::string_view AssetFor(std::string_view name, const AssetRecipe& recipe,
                          const std::vector<std::string_view>& rules) {
    // The name's own asset wins over the rules. Among these the order counts: with `Click>Tap`
    // before `Button>Knock`, the name `ButtonClick` gets `Tap`.
    if (recipe.Bundle().Contains(name)) return name;
    for (const std::string_view rule : rules) {
        const auto sides = Split(rule, '>');
        if (name.find(sides.front()) != name.npos) return sides.back();
    }
    return {};
}

template <class Id>
void ListSounds(OrderedDictionary<Id, SoundsManifest::Reference>& references, const AssetRecipe& recipe) {
    const auto rules = recipe.Words();
    for (int number = 0; const std::string_view name : EnumNames<Id, SoundNumbers>()) {
        // Counts nameless numbers too, before they are skipped. If number 2 has no name, the next
        // one still gets the id 3.
        const auto id = static_cast<Id>(number++);
        const std::string_view asset = name.empty() ? name : AssetFor(name, recipe, rules);
        if (asset.empty()) continue;
        references.Add(id, ReferenceTo<ScriptableObjectDataRef>(recipe.Bundle().Name(), asset, ".asset"));
    }
}

Asset MakeSoundsManifest(const AssetRecipe& recipe) {
    const auto manifest = std::make_shared<SoundsManifest>();
    ListSounds(manifest->Sounds, recipe);
    ListSounds(manifest->Tracks, recipe);
    return manifest;
}

Asset MakeViewsManifest(const AssetRecipe&) {
    const auto manifest = std::make_shared<ViewsManifest>();
    for (const auto& [name, view] : manifest->Views()) {
        const auto bundle = AssetCatalog::FindBundleOf(name);
        // A view whose prefab is in no bundle keeps the entry that the manifest had for it.
        if (bundle) manifest->Set(name, ReferenceTo<GameObjectDataRef>(*bundle, name, ".prefab"));
    }
    return manifest;
}

}  // namespace

// The makers are found by these texts, so a recipe has to spell its kind in just this way.
void RegisterKitAssets() {
    AssetCatalog::AddKind("sound", MakeSound);
    AssetCatalog::AddKind("SoundSettings", MakeSoundSettings);
    AssetCatalog::AddKind("SoundsManifest", MakeSoundsManifest);
    AssetCatalog::AddKind("ViewsManifest", MakeViewsManifest);
}

}  // namespace Havrel
