#include <fmt/core.h>
#include <gtest/gtest.h>

#include "engine/art/PaintSprite.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Rasterize.h"
#include "engine/drawing/SpriteMesh.h"
#include "engine/text/TextStyles.h"
#include "engine/textures/Png.h"
#include "engine/textures/Texture.h"
#include "support/text/Text.h"
#include "tests/kit/ProjectFolder.h"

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

Recipes operator+(Recipes a, const Recipes& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

/// Paints them side by side for people to look at. None may be blank, nor the same as another.
void PaintSheet(std::string_view name, const Recipes& recipes, int columns, Vector2 cell) {
    const int rows = (static_cast<int>(recipes.size()) + columns - 1) / columns;
    DrawList list;
    list.Reset(columns * static_cast<int>(cell.X), rows * static_cast<int>(cell.Y), Color::Hex(0x1A1E3C));
    std::set<std::vector<Bitmap::Pixel>> seen;
    for (int i = 0; const std::string& recipe : recipes) {
        const auto sprite = PaintSprite(recipe);
        const auto pixels = sprite->GetTexture()->Shown()->Pixels();
        EXPECT_TRUE(std::ranges::any_of(pixels, [](auto pixel) { return pixel >> 24 > 128; })) << recipe;
        EXPECT_TRUE(seen.emplace(pixels.begin(), pixels.end()).second) << recipe;

        const Vector2 corner{i % columns * cell.X, (rows - 1 - i / columns) * cell.Y};
        const Rect place = Rect::At(corner, cell).Expanded(-4);
        VertexList mesh;
        if (sprite->HasBorder()) {
            AddSlicedSprite(mesh, *sprite, Rect::Around(place.Center(), {cell.X - 16, 64}), 1,
                            Color::White());
        } else {
            AddStretchedSprite(mesh, *sprite, place, Color::White());
        }
        list.Add(mesh, {sprite->GetTexture().get()});
        ++i;
    }
    Bitmap sheet(1, 1);
    Rasterize(list, sheet);
    WritePng(ProjectFolder() / "build/pictures/art" / fmt::format("{}.png", name), sheet);
}

TEST(Art, GemsOfEveryColorAndKind) {
    Recipes recipes;
    for (const char* color : {"blue", "red", "green", "yellow", "purple", "white"})
        recipes = recipes +
                  Each(fmt::format("gem {} {{}}", color), "plain row column cross bomb color icon=eye glow");
    PaintSheet("gems", recipes, 8, {130, 130});
}

TEST(Art, ItemsShapesLightsAndPanels) {
    Recipes recipes = Each("item {}", "shard star chest potion trophy orb object");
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

const Recipes Heroes = {
    "colors=#E8384F,#FFC53D emblem=fire head=mask hair=flame hairColor=#FF8A2B build=strong back=cape "
    "weapon=sword",
    "colors=#2F7BF5,#9FE8FF emblem=water head=bare hair=long build=slim back=halo weapon=staff",
    "colors=#2FAE5F,#C9A15A,#B6FF7A emblem=leaf head=hood build=slim back=cape weapon=bow",
    "colors=#F2B01E,#F4F6FF,#5FE0FF emblem=bolt head=helmet build=strong back=wings weapon=spear",
    "colors=#7B3FE0,#FF6FD0 emblem=moon head=horns hair=spiky mood=fierce skin=#C9A5F5 build=slim back=wings "
    "weapon=magic",
    "colors=#3B62C9,#FFC53D,#7FE8FF emblem=shield head=knight build=giant back=cape weapon=shield",
    "colors=#8A94B8,#FF7A2F,#5FF0FF emblem=radar head=robot build=giant back=none weapon=hammer",
    "colors=#3E8E5A,#E0B055 emblem=paw head=beast hairColor=#E08A3C mood=fierce build=strong back=none "
    "weapon=axe",
    "colors=#3D3560,#8F4BE8,#7CFF9B emblem=skull head=skull mood=fierce build=strong back=cape weapon=staff",
    "colors=#E84F9B,#45E0E8 emblem=target head=visor hair=ponytail build=slim back=none weapon=none",
    "colors=#C22F48,#FFD257 emblem=crown head=crown hair=curly build=strong back=cape weapon=magic",
    "colors=#18A8A8,#FFE08A emblem=anchor head=bare hair=short build=giant back=none weapon=hammer"};

TEST(Art, HeroesAsFiguresAndPortraits) {
    Recipes figures;
    Recipes portraits;
    for (const std::string& hero : Heroes) {
        figures.push_back("figure " + hero);
        portraits.push_back("portrait radius=14 " + hero);
    }
    PaintSheet("figures", figures, 4, {320, 360});
    PaintSheet("portraits", portraits + Each("portrait seed={}", "a b c d e f"), 6, {210, 210});
}

TEST(Art, Backdrops) {
    PaintSheet("backdrops",
               Each("backdrop {} size=360x640", "city mountains forest desert ruins crystals sky"), 4,
               {324, 570});
}

TEST(Art, AWrongRecipeFailsAtOnce) {
    for (const char* recipe :
         {"", "castle", "gem", "gem pink", "gem red sideways", "icon no-such-icon", "panel fill=#12",
          "panel radius=-1", "panel raduis=4", "item coin size=9999999", "figure head=two"})
        EXPECT_THROW(PaintSprite(recipe), FormatException) << recipe;
}

TEST(Art, SpritesOfOneRecipeShareTheirTextureButNotTheirNames) {
    const auto first = PaintSprite("gem red");
    first->SetName("Ruby");
    EXPECT_EQ(PaintSprite("gem red")->GetTexture(), first->GetTexture());
    EXPECT_EQ(PaintSprite("gem red")->Name(), "");
}

}  // namespace
}  // namespace Ostrel
