/*
 * Posts a `GeneratePromoCodeRequest` if the feature is open, the country is "US" and the player
 * counts as of age, tested in that order up to the first that fails. Nothing is remembered here,
 * so each call by an eligible player posts again.
 */
#include "game/services/app-core/upkeep/OmbrickPromoCodeManager.h"

#include "data/GeneratePromoCodeRequest.h"
#include "data/GeneratePromoCodeResponse.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/settings/GameSettings.h"

namespace Havrel {

void OmbrickPromoCodeManager::TrySendPromoCodeByMail(Context& context) {
    const bool isEligible = CheckFeature(context, PseudoEnums::Feature::OmbrickPromoCodes) &&
                            context.GetBinding<GameSettings>()->GetCountry() == "US" &&
                            CoppaGdprUtil::GetCoppaState() == OvrinNet::LegislationState::Overage;
    if (isEligible) context.GetBinding<ServerDispatcher>()->Post(GeneratePromoCodeRequest());
}

}  // namespace Havrel
