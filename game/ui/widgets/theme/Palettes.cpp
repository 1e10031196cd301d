/*
 * Builds the named colour and material palettes of the interface from a few base tables.
 * `PaletteOf` combines a table with shades, each of which changes both the name and the brightness
 * of a colour, and `Tinting` turns such a palette into materials. The names are put together as
 * text, so a changed table entry or affix changes the keys under which the colours are found.
 * `RegisterPalettes` hands the two makers to the asset catalogue.
 */
#include "game/ui/widgets/theme/Palettes.h"

#include <string>

#include "data/presentation/palettes/Palette.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/rendering/Material.h"
#include "game/ui/widgets/theme/Theme.h"
#include "support/text/LetterCase.h"

namespace Havrel {

namespace {

struct Swatch {
    std::string_view Name;
    // Qualified, because the member has the same name as its type.
    Ostrel::Color Color;
};

// These names become parts of the keys in each palette made from this table. NoColor is shaded
// like the others.
constexpr Swatch GemColors[] = {{"Blue", Color::Hex(0x3D8BFF)},   {"Green", Color::Hex(0x35C25A)},
                                {"Purple", Color::Hex(0xA555F0)}, {"Red", Color::Hex(0xF0454F)},
                                {"Yellow", Color::Hex(0xFFC32E)}, {"NoColor", Color::Hex(0xA8B0D0)}};

constexpr Swatch Rarities[] = {{"Common", Color::Hex(0x9AA2C8)},
                               {"Uncommon", Color::Hex(0x3DBE55)},
                               {"Rare", Color::Hex(0x4A90FF)},
                               {"Epic", Color::Hex(0xA555F0)},
                               {"Legendary", Color::Hex(0xFFA92E)}};

constexpr Swatch Resources[] = {{"CampaignEnergy", Theme::Good},
                                {"GuildEnergy", Theme::Warning},
                                {"GuildCredit", Theme::Warning},
                                {"Coins", Theme::Accent},
                                {"Gems", Theme::Info},
                                {"ChallengeToken", Theme::Warning},
                                {"GachaBasic", Theme::SoftText},
                                {"GachaPremium", Theme::Accent},
                                {"GachaHeroes", Theme::Info},
                                {"GachaVillains", Theme::Bad},
                                {"PvpEnergy", Theme::Bad},
                                {"PvpCredit", Theme::Bad},
                                {"CharacterTokens", Theme::SoftText},
                                {"EliteCharacterTokens", Theme::Accent}};

/// One swatch for each of a family of colours, named with something before and after the colour's name.
struct Shade {
    // Both affixes may be empty. A default shade, written `{{}}` in a call, thus keeps the plain
    // name and the colour as it is.
    std::string_view Before;
    std::string_view After;
    /// Towards white, or below 0 towards black.
    float Light = 0;
};

// The sign picks the target and the size is the share of the way to it: 0.5 goes halfway to white,
// -0.25 a quarter of the way to `Ink`, which is a very dark blue rather than pure black. At 0 the
// colour stays unchanged.
Color Lit(Color color, float light) {
    return Lerp(color, light > 0 ? Color::White() : Theme::Ink, std::abs(light));
}

// Adds family times shades, then `others` under their exact names and without shading. Six gem
// colours with one shade and one other make 7 entries; an empty family leaves only the others.
ColorPalette PaletteOf(std::span<const Swatch> family, std::initializer_list<Shade> shades,
                       std::initializer_list<Swatch> others = {}) {
    ColorPalette palette;
    for (const Swatch& swatch : family) {
        for (const Shade& shade : shades)
            palette.Add(std::string(shade.Before).append(swatch.Name).append(shade.After),
                        Lit(swatch.Color, shade.Light));
    }
    for (const Swatch& swatch : others)
        palette.Add(std::string(swatch.Name), swatch.Color);
    return palette;
}

ColorPalette GearPalette() {
    // Rarities are asked for by the names of their members and by those of their records.
    ColorPalette palette;
    for (const Swatch& rarity : Rarities) {
        // Epic is found as "Epic" and as "rarity-epic", each also with "Glow" and "Path" behind
        // it. That makes six entries for a rarity, and both spellings get the same colours.
        for (const std::string& name : {std::string(rarity.Name), "rarity-" + ToLower(rarity.Name)}) {
            palette.Add(name, rarity.Color);
            palette.Add(name + "Glow", Lit(rarity.Color, 0.45f));
            palette.Add(name + "Path", Lit(rarity.Color, -0.25f));
        }
    }
    return palette;
}

// The recipe has no name because nothing here depends on it. Each `Add` makes one palette under
// its own name.
Asset MakeColors(const AssetRecipe&) {
    const auto colors = std::make_shared<ColorPaletteAsset>();
    colors->Add("CharacterPortraitBG", PaletteOf(GemColors, {{}}, {{"Unrecruited", Theme::Dimmed}}));
    colors->Add("CharacterPortraitSynergyBG", PaletteOf(GemColors, {{.Light = -0.4f}}));
    colors->Add("CharacterPortraitSynergyFG", PaletteOf(GemColors, {{.Light = 0.55f}}));
    // `others` are not shaded by `PaletteOf`, so the colour for "Unrecruited" is darkened here by
    // hand.
    colors->Add("CharacterPortraitLevelBG",
                PaletteOf(GemColors, {{.Light = -0.55f}}, {{"Unrecruited", Lit(Theme::Dimmed, -0.5f)}}));
    colors->Add("Gear", GearPalette());
    colors->Add("SupportItems", PaletteOf(GemColors, {{.After = " Support"}}));
    colors->Add("LevelRequired", PaletteOf({}, {},
                                           {{"Reached", Lit(Theme::Good, -0.6f)},
                                            {"NotReached", Lit(Theme::Bad, -0.6f)},
                                            {"ReachedText", Theme::Good},
                                            {"NotReachedText", Theme::Bad}}));
    // The affix stands in front here, which gives "LightBlue" and "BackgroundBlue".
    colors->Add("PowerMoveBanner", PaletteOf(GemColors, {{"Light", "", 0.5f}, {"Background", "", -0.35f}}));
    colors->Add("SpecialMoveGradientTop", PaletteOf(GemColors, {{}}));
    colors->Add("SpecialMoveGradientBottom", PaletteOf(GemColors, {{.Light = -0.2f}}));
    colors->Add("SpecialMoveGradientBottomText", PaletteOf(GemColors, {{.Light = 0.8f}}));
    colors->Add("CharacterTrain",
                PaletteOf(GemColors, {{"LinesUpSaturated"}, {"LinesUpLessSaturated", "", 0.45f}}));
    // Here it stands behind, as in "BlueBase" and "BlueHighlight".
    colors->Add("SceneHitzone", PaletteOf(GemColors, {{"", "Base", -0.15f}, {"", "Highlight", 0.5f}}));
    // Gives keys such as "CoinsColor".
    colors->Add("TopBar", PaletteOf(Resources, {{.After = "Color"}}));
    colors->Add("Results", PaletteOf({}, {}, {{"Gain", Theme::Good}, {"Loss", Theme::Bad}}));
    colors->Add("DefeatedCharacterBattleLog", PaletteOf(GemColors, {{.Light = -0.3f}}));
    return colors;
}

MaterialPalette Tinting(const ColorPalette& colors) {
    MaterialPalette palette;
    for (const auto& [name, color] : colors.Swatches()) {
        // Each colour needs a material of its own, since the main colour belongs to the material:
        // a shared one would show the last colour under all names.
        const auto material = std::make_shared<Material>();
        material->SetMainColor(color);
        palette.Add(name, material);
    }
    return palette;
}

Asset MakeMaterials(const AssetRecipe&) {
    const auto materials = std::make_shared<MaterialPaletteAsset>();
    materials->Add("GradientSide", Tinting(PaletteOf(GemColors, {{.Light = -0.2f}})));
    materials->Add("GradientSpecial", Tinting(PaletteOf(GemColors, {{}}, {{"Unequipped", Theme::Dimmed}})));
    materials->Add(
        "GearAvailability",
        Tinting(PaletteOf({}, {}, {{"LevelReached", Theme::Good}, {"LevelNotReached", Theme::Warning}})));
    // Holds a single entry, which differs by its grey shader and not by a tint, so it doesn't go
    // through `Tinting`.
    MaterialPalette portrait;
    portrait.Add("Unrecruited", std::make_shared<Material>(Shader::Grey));
    materials->Add("CharacterPortrait", std::move(portrait));
    return materials;
}

}  // namespace

// Passes the functions themselves, not finished assets. Both go into the same bundle, told apart
// by the name of the asset type.
void RegisterPalettes() {
    AssetCatalog::Add("ui/global", "ColorPaletteAsset", MakeColors);
    AssetCatalog::Add("ui/global", "MaterialPaletteAsset", MakeMaterials);
}

}  // namespace Havrel
