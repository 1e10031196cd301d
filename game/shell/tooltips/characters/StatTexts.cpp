/*
 * Turns stat numbers into rich text with style tags, and a speed into a localization key. The
 * functions keep no state.
 */
#include "game/shell/tooltips/characters/StatTexts.h"

#include <fmt/core.h>

#include "data/constants/GameConstants.h"

namespace Havrel {

// With base 100, modified 120 and the default format this gives "100", then "+20" in textGreen. A
// drop is also green where lower is better, and brings its own minus sign.
std::string GetStatStringValue(ShownStat stat, StatFormat format) {
    const auto text = [&](int value) { return fmt::format("{}{}", value, format.IsPercent ? " %" : ""); };
    const int difference = stat.ModifiedValue - stat.BaseValue;
    if (difference == 0) return text(stat.BaseValue);
    return fmt::format("{} <style=\"{}\">{}{}</style>", text(stat.BaseValue),
                       (difference > 0) == format.HigherIsBetter ? "textGreen" : "textPenalty",
                       difference > 0 && format.HasPlusSign ? "+" : "", text(difference));
}

std::string GetAdjustedStatString(ShownStat stat, int shown) {
    if (stat.BaseValue == stat.ModifiedValue) return std::to_string(stat.BaseValue);
    return fmt::format("<style={}>{}", stat.BaseValue < stat.ModifiedValue ? "textBonus" : "textPenalty",
                       shown);
}

std::string_view SpeedWordKey(double speed) {
    // The first threshold not below the speed wins, so the entries must come in ascending order.
    for (const auto& [threshold, key] : GameConstants::SpeedTagNameMap) {
        if (threshold >= speed) return key;
    }
    return "IDS_CHAR_TOOL_VSLOW_TITLE";
}

}  // namespace Havrel
