/*
 * Fills a localised text with an account's level and name. The level goes in first, so a
 * "${Level}" inside the player's name is left as it is.
 */
#include "game/services/app-core/popups/DescribeAccount.h"

#include "data/localization/LocalizationUtil.h"
#include "data/localization/PlayerText.h"
#include "game/services/app-core/popups/ISystemPopups.h"

namespace Havrel {

std::string DescribeAccount(std::string_view key, const AccountInfo& account) {
    const auto set = LocalizationUtil::SetLocalizationVariable;
    return set(set(LocalizationUtil::Localize(key), "Level", account.Level), "Name",
               PlayerText(account.GamerId).Markup());
}

}  // namespace Havrel
