/*
 * Turns a recipe into a sprite. A plain word chooses a row of Subjects, whose function designs the
 * artwork; then the settings common to the subjects are read and anything left over is refused.
 * Only after that does TextureOf look for a living texture of the same text or make one.
 */
#include "engine/art/PaintSprite.h"

#include <map>
#include <mutex>

#include "engine/art/subjects/Subjects.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

namespace {

struct Subject {
    std::string_view Name;
    Artwork (*Design)(SpriteRecipe& recipe);
};

constexpr Subject Subjects[] = {
    {"panel", DesignPanel},       {"shape", DesignShape},       {"icon", DesignIcon},
    {"light", DesignLight},       {"gem", DesignGem},           {"item", DesignItem},
    {"portrait", DesignPortrait}, {"shard", DesignShard},       {"figure", DesignFigure},
    {"building", DesignBuilding}, {"backdrop", DesignBackdrop}, {"island", DesignIsland},
    {"scenery", DesignScenery}};

std::shared_ptr<const Texture> TextureOf(std::string_view recipe, const Artwork& artwork) {
    static std::mutex mutex;
    // Weak pointers let a texture go with its last user, and a later call makes it anew. The key
    // is the exact text, so the same words in another order get a texture of their own.
    static std::map<std::string, std::weak_ptr<const Texture>> known;
    const std::scoped_lock lock(mutex);
    auto& kept = known[std::string(recipe)];
    if (auto texture = kept.lock()) return texture;

    // Captures a copy, as the caller's artwork may be gone by the time the painting is done.
    const auto paint = [artwork](Bitmap& bitmap) {
        Painter painter(bitmap, artwork.View);
        artwork.Paint(painter);
    };
    auto texture = std::make_shared<Texture>(static_cast<int>(artwork.Size.X),
                                             static_cast<int>(artwork.Size.Y), paint, PaintedOn::AnyThread);
    kept = texture;
    return texture;
}

}  // namespace

std::shared_ptr<Sprite> PaintSprite(std::string_view text) {
    SpriteRecipe recipe(text);
    Artwork artwork = recipe.Choose(Subjects, recipe.Word()).Design(recipe);
    Sprite::Settings& settings = artwork.Settings;
    if (settings.Border == SpriteEdges{}) artwork.Size = recipe.Pair("size", artwork.Size, 1, 4096);
    settings.Pivot = recipe.Pair("pivot", settings.Pivot, 0, 1);
    // The 0 marks an absent setting and isn't held against the range. With a width of 128, units=2
    // gives 64 pixels per unit, so the size must be settled before this.
    if (const float units = recipe.Number("units", 0, 0.01f, 10000); units > 0)
        settings.PixelsPerUnit = artwork.Size.X / units;
    recipe.CheckAllWereRead();

    const auto texture = TextureOf(text, artwork);
    return std::make_shared<Sprite>(texture, Rect::At({}, texture->Size()), settings);
}

}  // namespace Ostrel
