#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"

#include <fmt/ranges.h>

#include "data/AbilityData.h"
#include "data/abilities/AbilityDescriptions.h"
#include "data/abilities/AbilityLevels.h"

namespace Havrel {

void AbilityLocalizationUtils::ShowAbilityDescription(TextComponent& text, const AbilityData& ability,
                                                      int zeroBasedLevel, const IDatabaseService* database) {
    text.SetVariables(GetLocalizationParameters(ability, zeroBasedLevel, database));
    text.SetLocalizationKey(GetAbilityLocalizationKeyForLevel(ability, zeroBasedLevel));
}

void AbilityLocalizationUtils::ShowFullGroupBonusDescription(
    TextComponent& text, std::span<const std::shared_ptr<const AbilityData>> tiers, int nbCharacters,
    bool showAll) {
    if (tiers.empty()) return;
    const auto reached = std::min<std::ptrdiff_t>(nbCharacters - 2, std::ssize(tiers) - 1);
    OrderedDictionary<std::string, std::string> shown;
    for (std::ptrdiff_t tier = 0; const auto& ability : tiers) {
        const bool isReached = tier++ == reached;
        if (reached >= 0 && !showAll && !isReached) continue;
        for (const auto& [name, value] : GetLocalizationParameters(*ability, 0, nullptr)) {
            const std::string part =
                isReached && showAll ? fmt::format("<style=\"textHighlight\">{}</style>", value) : value;
            const std::string* const before = shown.Find(name);
            shown.Set(name, before ? *before + "/" + part : part);
        }
    }
    text.SetVariables(shown);
    text.SetLocalizationKey(GetAbilityLocalizationKeyForLevel(*tiers.front(), 0));
}

}  // namespace Havrel
