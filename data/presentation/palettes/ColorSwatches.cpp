/*
 * Gives the colours of the interface by name. Each function picks a palette and the parts of a
 * swatch's name, and one helper joins the parts and asks the installed palettes. The names have to
 * match those in the palettes exactly, and they aren't built alike: the colour or rarity may come
 * first, last or alone.
 */
#include "data/presentation/palettes/ColorSwatches.h"

#include <string>

#include "data/presentation/palettes/PaletteAsset.h"

namespace Havrel::ColorSwatches {

namespace {

template <class... Parts>
Color Get(std::string_view palette, const Parts&... parts) {
    // The parts are joined in the order given, with nothing between them, so any space has to be
    // in a part itself.
    std::string swatch;
    (swatch.append(parts), ...);
    return PaletteAsset::Colors().GetSwatch(palette, swatch);
}

}  // namespace

namespace CharacterPortrait {
Color GetCharacterPortraitColorBg(std::string_view color) { return Get("CharacterPortraitBG", color); }
// Synergy has palettes of its own for background and foreground, with the same swatch names in
// both.
Color GetCharacterPortraitSynergyColorBg(std::string_view color) {
    return Get("CharacterPortraitSynergyBG", color);
}
Color GetCharacterPortraitSynergyColorFg(std::string_view color) {
    return Get("CharacterPortraitSynergyFG", color);
}
// Not a colour's name, but a swatch in the same palette as those of the colours.
Color GetUnrecruitedColorBg() { return Get("CharacterPortraitBG", "Unrecruited"); }
Color GetLevelBgColor(std::string_view color) { return Get("CharacterPortraitLevelBG", color); }
Color GetLevelBgUnrecruitedColor() { return Get("CharacterPortraitLevelBG", "Unrecruited"); }
}  // namespace CharacterPortrait

namespace Gear {
Color GetGearColor(std::string_view rarity) { return Get("Gear", rarity); }
// The rarity comes first: one named "Rare" reads "RareGlow", beside the plain "Rare" of the gear
// itself.
Color GetGearGlowColor(std::string_view rarity) { return Get("Gear", rarity, "Glow"); }
Color GetGearPathColor(std::string_view rarity) { return Get("Gear", rarity, "Path"); }
}  // namespace Gear

namespace SupportItems {
// The space belongs to the name: "Red" reads "Red Support".
Color GetSupportItemsColor(std::string_view color) { return Get("SupportItems", color, " Support"); }
}  // namespace SupportItems

namespace LevelRequired {
Color GetLevelReachedBgColor() { return Get("LevelRequired", "Reached"); }
Color GetLevelNotReachedBgColor() { return Get("LevelRequired", "NotReached"); }
Color GetLevelReachedTextColor() { return Get("LevelRequired", "ReachedText"); }
Color GetLevelNotReachedTextColor() { return Get("LevelRequired", "NotReachedText"); }
}  // namespace LevelRequired

namespace PowerMoveBanner {
// Here the use comes before the colour, as in "LightRed".
Color GetLightColor(std::string_view color) { return Get("PowerMoveBanner", "Light", color); }
Color GetBackgroundColor(std::string_view color) { return Get("PowerMoveBanner", "Background", color); }
}  // namespace PowerMoveBanner

namespace SpecialMove {
// For these gradients the use is in the name of the palette, and the swatch is the bare colour.
Color GetGradientTopColor(std::string_view color) { return Get("SpecialMoveGradientTop", color); }
Color GetGradientBottomColor(std::string_view color) { return Get("SpecialMoveGradientBottom", color); }
Color GetGradientBottomTextColor(std::string_view color) {
    return Get("SpecialMoveGradientBottomText", color);
}
}  // namespace SpecialMove

namespace CharacterTrain {
// Both kinds of lines share a palette, and only the prefix tells them apart: "LinesUpSaturatedRed"
// and "LinesUpLessSaturatedRed".
Color GetSaturatedLinesUpColor(std::string_view color) {
    return Get("CharacterTrain", "LinesUpSaturated", color);
}
Color GetLessSaturatedLinesUpColor(std::string_view color) {
    return Get("CharacterTrain", "LinesUpLessSaturated", color);
}
}  // namespace CharacterTrain

namespace BattleScene {
// The colour comes first again, as in "RedBase" and "RedHighlight".
Color GetSceneHitzoneBaseColor(std::string_view color) { return Get("SceneHitzone", color, "Base"); }
Color GetSceneHitzoneHighlightColor(std::string_view color) {
    return Get("SceneHitzone", color, "Highlight");
}
}  // namespace BattleScene

namespace TopBar {
// The suffix is part of every name here: a resource "Gold" would read "GoldColor".
Color GetResourceColor(std::string_view resource) { return Get("TopBar", resource, "Color"); }
}  // namespace TopBar

namespace Results {
Color GetGainColor() { return Get("Results", "Gain"); }
Color GetLossColor() { return Get("Results", "Loss"); }
}  // namespace Results

namespace Pvp {
Color GetBattleLogDefeatedSignColor(std::string_view color) {
    return Get("DefeatedCharacterBattleLog", color);
}
}  // namespace Pvp

}  // namespace Havrel::ColorSwatches
