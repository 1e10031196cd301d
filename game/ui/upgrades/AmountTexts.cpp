/*
 * Formats amounts, levels and prices as text with style tags, so that the look of a shortfall or a
 * gain is left to the named styles.
 */
#include "game/ui/upgrades/AmountTexts.h"

#include <cstdlib>
#include <fmt/core.h>

#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

std::string AmountTexts::OwnedOfNeeded(std::int64_t owned, std::int64_t needed) {
    return owned < needed ? fmt::format("<style=textPenalty>{}</style>/{}", owned, needed)
                          : fmt::format("{}/{}", owned, needed);
}

// The sign comes from the comparison and the digits from `abs`, so -3 gives "-3" and not "--3".
// Zero takes the minus branch and gives "-0".
std::string AmountTexts::Signed(int difference) {
    return fmt::format("{}{}", difference > 0 ? '+' : '-', std::abs(difference));
}

// 120 with a preview of 150 shows both numbers, the second in its own style; an equal or lower
// preview is left out.
std::string AmountTexts::WithPreview(int power, int preview) {
    return power < preview ? fmt::format("{}<style=newstat>{}</style>", power, preview)
                           : std::to_string(power);
}

std::string AmountTexts::WithCharacterLevel(std::string_view key, int level) {
    return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize(key), "CharLvl",
                                                     std::to_string(level));
}

std::string AmountTexts::WithPrice(std::string_view key, std::int64_t credits,
                                   const ResourceModel& resources) {
    return credits > 0 ? FontUtil::GetFormattedButtonCostString(
                             key, credits, PseudoEnums::CurrencyType::SC_Credits, *resources.ResourceState())
                       : fmt::format("<style=btn_title>loc:{}</style>", key);
}

}  // namespace Havrel
