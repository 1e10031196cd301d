/*
 * Makes the engine's own kinds of asset out of recipes. A table pairs each kind's name with the
 * function that makes it. Sprites and atlases draw on other assets of the same bundle through
 * Sibling, so those have to exist with the fitting type.
 */
#include "engine/bundles/BuiltInKinds.h"

#include "engine/art/PaintSprite.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/ReadNotes.h"
#include "engine/bundles/TextAsset.h"
#include "engine/textures/SpriteAtlas.h"
#include "engine/video/VideoClip.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

Asset MakeText(const AssetRecipe& recipe) { return std::make_shared<TextAsset>(std::string(recipe.Text())); }

/// A word such as `@ann-look` stands for that text of the bundle, so that several sprites can share a
/// description.
Asset MakeSprite(const AssetRecipe& recipe) {
    std::string text;
    // Splits the raw text instead of asking for Words, so that options and quotes reach
    // PaintSprite as they were written.
    for (const std::string_view word : Split(recipe.Text(), ' ')) {
        text += word.starts_with('@') ? recipe.Sibling<TextAsset>(word.substr(1))->Text : word;
        text += ' ';
    }
    return PaintSprite(Trim(text));
}

Asset MakeAtlas(const AssetRecipe& recipe) {
    const auto atlas = std::make_shared<SpriteAtlas>();
    for (const std::string_view name : recipe.Words())
        atlas->Add(recipe.Sibling<Sprite>(name));
    return atlas;
}

Asset MakeNotes(const AssetRecipe& recipe) { return ReadNotes(recipe.Text()); }

Asset MakeMixer(const AssetRecipe& recipe) {
    const auto words = recipe.Words();
    // Six words make two groups, from words 0 and 3. The check keeps i + 2 inside the list; an
    // empty recipe passes, and no group is added.
    if (words.size() % 3 != 0) throw FormatException("Each group needs a name, a parameter and a level.");
    const auto mixer = std::make_shared<AudioMixer>();
    for (std::size_t i = 0; i < words.size(); i += 3)
        mixer->AddGroup({std::string(words[i]), std::string(words[i + 1]), Parse<float>(words[i + 2])});
    return mixer;
}

Asset MakeVideo(const AssetRecipe& recipe) { return VideoClip::Read(recipe.Text()); }

constexpr BuiltInKind KindTable[] = {
    {"text", MakeText},   {"sprite", MakeSprite}, {"atlas", MakeAtlas},
    {"notes", MakeNotes}, {"mixer", MakeMixer},   {"video", MakeVideo},
};

}  // namespace

// The table is static, so the span stays valid.
std::span<const BuiltInKind> BuiltInKinds() { return KindTable; }

}  // namespace Ostrel
