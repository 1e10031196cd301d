#pragma once

#include <string_view>

#include "engine/math/Color.h"

// The colours of the installed palettes, by what they are for. Colours of characters and gems go by their
// names, such as "Red", rarities by the names of their records.

namespace Havrel::ColorSwatches {

namespace CharacterPortrait {
Color GetCharacterPortraitColorBg(std::string_view color);
Color GetCharacterPortraitSynergyColorBg(std::string_view color);
Color GetCharacterPortraitSynergyColorFg(std::string_view color);
Color GetUnrecruitedColorBg();
Color GetLevelBgColor(std::string_view color);
Color GetLevelBgUnrecruitedColor();
}  // namespace CharacterPortrait

namespace Gear {
Color GetGearColor(std::string_view rarity);
Color GetGearGlowColor(std::string_view rarity);
Color GetGearPathColor(std::string_view rarity);
}  // namespace Gear

namespace SupportItems {
Color GetSupportItemsColor(std::string_view color);
}  // namespace SupportItems

namespace LevelRequired {
Color GetLevelReachedBgColor();
Color GetLevelNotReachedBgColor();
Color GetLevelReachedTextColor();
Color GetLevelNotReachedTextColor();
}  // namespace LevelRequired

namespace PowerMoveBanner {
Color GetLightColor(std::string_view color);
Color GetBackgroundColor(std::string_view color);
}  // namespace PowerMoveBanner

namespace SpecialMove {
Color GetGradientTopColor(std::string_view color);
Color GetGradientBottomColor(std::string_view color);
Color GetGradientBottomTextColor(std::string_view color);
}  // namespace SpecialMove

namespace CharacterTrain {
Color GetSaturatedLinesUpColor(std::string_view color);
Color GetLessSaturatedLinesUpColor(std::string_view color);
}  // namespace CharacterTrain

namespace BattleScene {
Color GetSceneHitzoneBaseColor(std::string_view color);
Color GetSceneHitzoneHighlightColor(std::string_view color);
}  // namespace BattleScene

namespace TopBar {
Color GetResourceColor(std::string_view resource);
}  // namespace TopBar

namespace Results {
Color GetGainColor();
Color GetLossColor();
}  // namespace Results

namespace Pvp {
Color GetBattleLogDefeatedSignColor(std::string_view color);
}  // namespace Pvp

}  // namespace Havrel::ColorSwatches
