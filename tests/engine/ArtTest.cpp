/*
 * Paints sprites from short text recipes and saves them as sheets to look at. The lists of recipes
 * are put together from a pattern and its words, and PaintSheet paints them in order and fails if
 * two have the same pixels. A new recipe therefore has to look different from the others on its
 * sheet. The last tests cover wrong recipes and the sharing of textures.
 */
#include <fmt/core.h>
#include <gtest/gtest.h>

#include "engine/art/PaintSprite.h"
#include "engine/text/TextStyles.h"
#include "engine/textures/Texture.h"
#include "support/text/Text.h"
#include "tests/engine/kit/SpriteSheet.h"

namespace Ostrel {
namespace {

using Recipes = std::vector<std::string>;

/// The pattern once for each of the words.
Recipes Each(std::string_view pattern, std::string_view words) {
    Recipes recipes;
    for (const std::string_view word : Split(words, ' '))
        recipes.push_back(fmt::format(fmt::runtime(pattern), word));
    return recipes;
}

// Takes the left list by value, so it can be added to without changing the caller's, and keeps the
// order that decides the places on the sheet.
Recipes operator+(Recipes a, const Recipes& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

/// None may look the same as another.
void PaintSheet(std::string_view name, const Recipes& recipes, int columns, Vector2 cell) {
    std::vector<std::shared_ptr<const Sprite>> sprites;
    std::set<std::size_t> seen;
    for (const std::string& recipe : recipes) {
        const auto sprite = PaintSprite(recipe);
        sprite->SetName(recipe);
        sprites.push_back(sprite);
        const auto bytes = std::as_bytes(sprite->GetTexture()->Shown()->Pixels());
        // Keeps a hash of the pixels instead of the pixels themselves. The insertion fails when
        // the hash is already there, and the message names the later recipe of the two.
        EXPECT_TRUE(seen.insert(std::hash<std::string_view>()(AsText(bytes))).second) << recipe;
    }
    SaveSpriteSheet(name, sprites, columns, cell);
}

TEST(Art, GemsOfEveryColorAndKind) {
    Recipes recipes;
    // The doubled braces come out of the first formatting as a plain pair, so "gem blue {}" is
    // left as the pattern for Each. Its twelve words fill the twelve columns, which gives every
    // color a row.
    for (const char* color : {"blue", "red", "green", "yellow", "purple", "white"})
        recipes = recipes + Each(fmt::format("gem {} {{}}", color),
                                 "plain row column cross bomb color icon=eye glow "
                                 "lit=left lit=right lit=above lit=below");
    PaintSheet("gems", recipes, 12, {130, 130});
}

TEST(Art, ItemsShapesLightsAndPanels) {
    Recipes recipes = Each("item {}", "shard star chest potion trophy orb object");
    // Takes the icons from number 8 up to the first whose recipe is a gem. Nothing else ends the
    // loop, so there must be such an icon.
    for (int icon = 8; !TextStyles::IconRecipe(icon).starts_with("gem"); ++icon)
        recipes.emplace_back(TextStyles::IconRecipe(icon));
    recipes = recipes + Each("item {}", "coin energy diamond") +
              Each("shape {} fill=#5FB0FF,#2B55D6 border=#FFE9A8,#D9932B icon=fire",
                   "circle ring square triangle diamond hexagon star burst shield banner pin arrow heart") +
              Each("icon {} color=#FFF,#BCD border=#000", "skull moon swords bolt sparkle settings") +
              Each("light {} color=#FFB347", "glow ring spark beam slash burst smoke rays fade vignette") +
              Each("panel fill=#FFD54F,#F5981E radius=20 {}", "gloss=0.6 lip=7 border=#FFF shadow=14") +
              Recipes{"shape circle fill=#F66,#A13 text=AB"};
    PaintSheet("items", recipes, 10, {120, 120});
}

TEST(Art, EveryPartOfAHero) {
    // Each group changes one part and holds the others at bare, short and none. The figure with
    // just these values is already there as head=bare, so the other groups leave out hair=short,
    // back=none and weapon=none; they would paint it again and fail the sheet.
    const Recipes parts =
        Each("head={} hair=short back=none weapon=none",
             "bare mask visor crown horns helmet knight hood robot beast skull "
             "bandit captain wizard hardhat golem") +
        Each("hair={} head=bare back=none weapon=none", "spiky long ponytail curly flame none") +
        Each("back={} head=bare hair=short weapon=none", "cape wings halo") +
        Each("weapon={} head=bare hair=short back=none", "sword staff hammer axe spear bow shield magic");
    Recipes figures = Each("figure size=216x243 build={}", "slim giant drone barricade");
    for (const std::string& part : parts)
        figures.push_back("figure size=216x243 build=strong " + part);
    // A cell of 160 by 180 has the proportions of a figure of 216 by 243, so the figures fill it
    // without being distorted.
    PaintSheet("heroes", figures + Each("{} seed=ann", "portrait shard"), 8, {160, 180});
}

TEST(Art, BuildingsAndBackdrops) {
    PaintSheet("buildings", Each("building {}", "house shop hall castle arena tower factory portal"), 4,
               {310, 310});
    PaintSheet(
        "backdrops",
        Each("backdrop {} size=360x480", "city harbor town works mountains forest desert ruins crystals sky"),
        5, {270, 360});
}

TEST(Art, AWrongRecipeFailsAtOnce) {
    // The cases range from missing and unknown words to values out of range. The misspelt "raduis"
    // matters most: if it were ignored, the panel would quietly be painted with another radius.
    for (const char* recipe :
         {"", "castle", "gem", "gem pink", "gem red sideways", "icon no-such-icon", "panel fill=#12",
          "panel radius=-1", "panel raduis=4", "item coin size=9999999", "figure head=two"})
        EXPECT_THROW(PaintSprite(recipe), FormatException) << recipe;
}

// The second call returns a new sprite over the same texture. A name given to one user's sprite
// must not turn up on another's.
TEST(Art, SpritesOfOneRecipeShareTheirTextureButNotTheirNames) {
    const auto first = PaintSprite("gem red");
    first->SetName("Ruby");
    EXPECT_EQ(PaintSprite("gem red")->GetTexture(), first->GetTexture());
    EXPECT_EQ(PaintSprite("gem red")->Name(), "");
}

}  // namespace
}  // namespace Ostrel
