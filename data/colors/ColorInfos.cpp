/*
 * Converts between two forms of a colour and looks up how a colour is configured, by its type or
 * by the stat it attacks with. The lookups by stat share one search and differ in what they
 * return, above all on a miss.
 */
#include "data/colors/ColorInfos.h"

#include <algorithm>

#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/ColorStruct.h"

namespace Havrel {
namespace {

// Goes through the entries in their order and stops at the first match, so if two colours had the
// same stat, the earlier one would win.
auto FindByAttackStat(const ColorConfig& config, CharacterStatType attackStat) noexcept {
    return std::ranges::find_if(config.ColorInfos,
                                [&](const auto& entry) { return entry.second->AttackStat == attackStat; });
}

}  // namespace

Color GetOstrelColor(const ColorStruct& color) noexcept {
    return {static_cast<float>(color.Red), static_cast<float>(color.Green), static_cast<float>(color.Blue),
            static_cast<float>(color.Alpha)};
}

ColorStruct ToColorStruct(const Color& color) { return {color.R, color.G, color.B, color.A}; }

const ColorInfo& GetColorInfo(const ColorConfig& config, ColorType color) {
    return *config.ColorInfos[color];
}

const ColorInfo* GetColorInfo(const ColorConfig& config, CharacterStatType attackStat) noexcept {
    const auto found = FindByAttackStat(config, attackStat);
    return found == config.ColorInfos.end() ? nullptr : found->second.get();
}

ColorType GetColorType(const ColorConfig& config, CharacterStatType attackStat) noexcept {
    const auto found = FindByAttackStat(config, attackStat);
    // Blue is also a real answer, so a caller that must notice a miss should ask `GetColorInfo`
    // with the stat and check for null.
    return found == config.ColorInfos.end() ? ColorType::Blue : found->first;
}

}  // namespace Havrel
