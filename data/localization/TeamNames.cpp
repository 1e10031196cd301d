/*
 * Builds a team's display name by putting its number into a localized text.
 */
#include "data/localization/TeamNames.h"

#include "data/localization/LocalizationUtil.h"

namespace Havrel {

std::string GetLocalizedTeamIndexText(int teamIndex) {
    constexpr std::string_view placeholder = "${TeamIndex}";
    std::string text = LocalizationUtil::Localize("IDS_PRE_TEAM_TITLE");
    const std::string number = std::to_string(teamIndex);
    // The search goes on behind the inserted digits. With team 2, "Team ${TeamIndex}" becomes
    // "Team 2".
    for (auto at = text.find(placeholder); at != text.npos; at = text.find(placeholder, at + number.size()))
        text.replace(at, placeholder.size(), number);
    return text;
}

}  // namespace Havrel
