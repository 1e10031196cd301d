/*
 * Checks that colours and materials are found by group and name in the palette asset that is
 * currently installed. Each test fills a palette, files it under its group name, installs the
 * asset through a static setter and reads it back through the swatch functions. The installed
 * asset outlives the test body, so each test ends by setting it back to null.
 */
#include <gtest/gtest.h>

#include "data/presentation/palettes/ColorSwatches.h"
#include "data/presentation/palettes/MaterialSwatches.h"
#include "data/presentation/palettes/PaletteAsset.h"
#include "engine/rendering/Material.h"

namespace Havrel {
namespace {

TEST(Palettes, PaintMissingSwatchesWhiteAndNothingWithoutAPalette) {
    constexpr Color red{1, 0, 0, 1};
    constexpr Color blue{0, 0, 1, 1};
    ColorPalette palette;
    palette.Add("Red Support", red);
    // The name is taken already. The lookup below still expects red, so the first entry wins.
    palette.Add("Red Support", blue);
    const auto asset = std::make_shared<ColorPaletteAsset>();
    asset->Add("SupportItems", std::move(palette));

    PaletteAsset::SetColorPaletteAsset(asset);
    EXPECT_EQ(ColorSwatches::SupportItems::GetSupportItemsColor("Red"), red);
    // Names are case-sensitive: "Red" finds the entry "Red Support", "red" finds nothing and gives
    // white. The asset has no palette at all for gear, and that gives a colour with alpha 0
    // instead.
    EXPECT_EQ(ColorSwatches::SupportItems::GetSupportItemsColor("red"), Color::White());
    EXPECT_EQ(ColorSwatches::Gear::GetGearColor("Epic").A, 0);
    PaletteAsset::SetColorPaletteAsset(nullptr);
}

TEST(Palettes, GearThatCanBeWornLooksDifferent) {
    const auto reached = std::make_shared<Material>(), notReached = std::make_shared<Material>();
    MaterialPalette palette;
    palette.Add("LevelReached", reached);
    palette.Add("LevelNotReached", notReached);
    const auto asset = std::make_shared<MaterialPaletteAsset>();
    asset->Add("GearAvailability", std::move(palette));

    PaletteAsset::SetMaterialPaletteAsset(asset);
    EXPECT_EQ(MaterialSwatches::GearAvailability::GetGearAvailabilityMaterial(true), reached);
    EXPECT_EQ(MaterialSwatches::GearAvailability::GetGearAvailabilityMaterial(false), notReached);
    // No palette was added for portraits, so the result is null, not an exception.
    EXPECT_EQ(MaterialSwatches::CharacterPortrait::GetUnrecruitedMaterial(), nullptr);
    PaletteAsset::SetMaterialPaletteAsset(nullptr);
}

}  // namespace
}  // namespace Havrel
