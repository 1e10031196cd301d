#include "game/ui/upgrades/AmountTexts.h"

#include <cstdlib>
#include <fmt/core.h>

#include "data/localization/LocalizationUtil.h"

namespace Havrel {

std::string AmountTexts::OwnedOfNeeded(std::int64_t owned, std::int64_t needed) {
    return owned < needed ? fmt::format("<style=textPenalty>{}</style>/{}", owned, needed)
                          : fmt::format("{}/{}", owned, needed);
}

std::string AmountTexts::Signed(int difference) {
    return fmt::format("{}{}", difference > 0 ? '+' : '-', std::abs(difference));
}

std::string AmountTexts::WithPreview(int power, int preview) {
    return power < preview ? fmt::format("{}<style=newstat>{}</style>", power, preview)
                           : std::to_string(power);
}

std::string AmountTexts::WithCharacterLevel(std::string_view key, int level) {
    return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize(key), "CharLvl",
                                                     std::to_string(level));
}

}  // namespace Havrel
