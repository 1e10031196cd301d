#include "engine/bundles/BuiltInKinds.h"

#include "engine/audio/AudioMixer.h"
#include "engine/audio/ReadNotes.h"
#include "engine/bundles/TextAsset.h"
#include "engine/video/VideoClip.h"
#include "support/text/Numbers.h"

namespace Ostrel {

namespace {

Asset MakeText(const AssetRecipe& recipe) { return std::make_shared<TextAsset>(std::string(recipe.Text())); }

Asset MakeNotes(const AssetRecipe& recipe) { return ReadNotes(recipe.Text()); }

Asset MakeMixer(const AssetRecipe& recipe) {
    const auto words = recipe.Words();
    if (words.size() % 3 != 0) throw FormatException("Each group needs a name, a parameter and a level.");
    const auto mixer = std::make_shared<AudioMixer>();
    for (std::size_t i = 0; i < words.size(); i += 3)
        mixer->AddGroup({std::string(words[i]), std::string(words[i + 1]), Parse<float>(words[i + 2])});
    return mixer;
}

Asset MakeVideo(const AssetRecipe& recipe) { return VideoClip::Read(recipe.Text()); }

constexpr BuiltInKind Kinds[] = {
    {"text", MakeText},
    {"notes", MakeNotes},
    {"mixer", MakeMixer},
    {"video", MakeVideo},
};

}  // namespace

std::span<const BuiltInKind> BuiltInKinds() { return Kinds; }

}  // namespace Ostrel
