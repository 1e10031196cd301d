/*
 * Joins the localized text of a button and the price of another battle into one styled string. The
 * battle must have its details and its database service set, since both are dereferenced here.
 */
#include "game/features/battle-view/results/RepeatLabel.h"

#include <fmt/format.h>

#include "data/BattleDetailsBase.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

std::string GetRepeatLabel(std::string_view key, const BattleModel& battle) {
    const BattleDetailsBase& details = *battle.BattleDetails;
    const auto resource = GetData<ResourceData>(details.BattleCostResourceUid, *battle.DatabaseService);
    // What names no resource costs one of a challenge's tickets.
    const std::string price = resource ? FontUtil::GetCostString(resource.get(), details.BattleCost)
                                       : FontUtil::GetChallengeTokenFontStyle() + " 1";
    // The key goes in unresolved behind "loc:", so the result is not yet a text to show as it
    // stands.
    return fmt::format("<style=btn_title>loc:{}</style>{}", key, price);
}

}  // namespace Havrel
