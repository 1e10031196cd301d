/*
 * Looks up ability descriptions by key and level and fills in their numbers. Tiers of a group
 * bonus are taken in order of group size, the first standing for two characters. The single and
 * the full description hand variables and a key to the text, while the list resolves each line
 * itself, as its lines have different keys and values.
 */
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"

#include <fmt/ranges.h>

#include "data/AbilityData.h"
#include "data/abilities/AbilityDescriptions.h"
#include "data/abilities/AbilityLevels.h"
#include "data/localization/LocalizationUtil.h"

namespace Havrel {

namespace {

std::string Styled(std::string_view text, std::string_view style) {
    return fmt::format("<style=\"{}\">{}</style>", style, text);
}

}  // namespace

void AbilityLocalizationUtils::ShowAbilityDescription(TextComponent& text, const AbilityData& ability,
                                                      int zeroBasedLevel, const IDatabaseService* database) {
    text.SetVariables(GetLocalizationParameters(ability, zeroBasedLevel, database));
    text.SetLocalizationKey(GetAbilityLocalizationKeyForLevel(ability, zeroBasedLevel));
}

void AbilityLocalizationUtils::ShowFullGroupBonusDescription(
    TextComponent& text, std::span<const std::shared_ptr<const AbilityData>> tiers, int nbCharacters,
    bool showAll) {
    if (tiers.empty()) return;
    // Turns a group size into a tier index: with three tiers, 2 characters give 0, 4 give 2, and 6
    // are held at 2. A single character gives -1, hence the signed type.
    const auto reached = std::min<std::ptrdiff_t>(nbCharacters - 2, std::ssize(tiers) - 1);
    OrderedDictionary<std::string, std::string> shown;
    for (std::ptrdiff_t tier = 0; const auto& ability : tiers) {
        const bool isReached = tier++ == reached;
        // When no tier is reached, the numbers of all are shown even without `showAll`.
        if (reached >= 0 && !showAll && !isReached) continue;
        for (const auto& [name, value] : GetLocalizationParameters(*ability, 0, nullptr)) {
            const std::string part = isReached && showAll ? Styled(value, "textHighlight") : value;
            const std::string* const before = shown.Find(name);
            // Values of the same name are joined in tier order, so 5, 10 and 15 become "5/10/15".
            // A tier that lacks the name adds nothing.
            shown.Set(name, before ? *before + "/" + part : part);
        }
    }
    text.SetVariables(shown);
    text.SetLocalizationKey(GetAbilityLocalizationKeyForLevel(*tiers.front(), 0));
}

void AbilityLocalizationUtils::ShowHighlightedGroupBonusList(
    TextComponent& text, std::span<const std::shared_ptr<const AbilityData>> tiers,
    const GroupBonusStyles& styles, int nbCharacters, int totalCharacters) {
    if (tiers.empty()) return;
    std::vector<std::string> lines;
    for (int members = 2; const auto& ability : tiers) {
        if (members > totalCharacters) break;
        // Needs an exact match, so at most one line stands out, and none for fewer than two
        // characters.
        const bool isReached = members == nbCharacters;
        std::string description = LocalizationUtil::Localize(GetAbilityLocalizationKeyForLevel(*ability, 0));
        for (const auto& [name, value] : GetLocalizationParameters(*ability, 0, nullptr)) {
            // Each value gets its style before the whole description is wrapped in another, so the
            // styles nest.
            description = LocalizationUtil::SetLocalizationVariable(
                description, name,
                Styled(value, isReached ? styles.TextValuesHighlighted : styles.TextValues));
        }
        const std::string size = LocalizationUtil::SetLocalizationVariable(
            LocalizationUtil::Localize("IDS_REQ_CHAR_NUM_DESC"), "NumCharacters", std::to_string(members++));
        lines.push_back(size + ": " +
                        Styled(description, isReached ? styles.TextFullHighlighted : styles.TextFull));
    }
    // An empty source would leave what is shown.
    lines.empty() ? text.SetText("") : text.SetLocalizedText(fmt::to_string(fmt::join(lines, "\n")));
}

}  // namespace Havrel
