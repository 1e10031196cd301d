/*
 * Decides whether the player may enter a building and, if not, which localized text says why. The
 * first check that fails gives the text, so their order matters: an unreleased feature is
 * announced as coming soon even if it is also disabled or has unmet requirements.
 */
#include "game/shell/home/hub/Buildings.h"

#include "data/FeatureData.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "models/requirements/RequirementTexts.h"

namespace Havrel {

std::optional<std::string> RefusalOf(const Building& building, Context& context) {
    const auto feature = FeatureOf(context, building.Feature);
    if (!feature || !feature->IsReleased) return LocalizationUtil::Localize("IDS_HOME_COMINGSOON_TITLE");
    if (!feature->IsEnabled) return LocalizationUtil::Localize(building.UnavailableKey);
    if (!CheckFeature(context, building.Feature))
        return GetRequirementsLocalization(feature->Requirements, *context.GetBinding<IDatabaseService>(),
                                           true);
    // The battle pass feature can be open while no pass is running, so this building needs one
    // check more.
    if (building.Feature == PseudoEnums::Feature::BattlePass &&
        !context.GetBinding<BattlePassService>()->HasActiveBattlePass())
        return LocalizationUtil::Localize("IDS_STATE_RELEASE_DISABLE_DESC");
    return std::nullopt;
}

}  // namespace Havrel
