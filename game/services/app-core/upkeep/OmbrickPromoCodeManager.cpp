#include "game/services/app-core/upkeep/OmbrickPromoCodeManager.h"

#include "data/GeneratePromoCodeRequest.h"
#include "data/GeneratePromoCodeResponse.h"
#include "data/features/Features.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "models/requirements/RequirementService.h"

namespace Havrel {

void OmbrickPromoCodeManager::TrySendPromoCodeByMail(Context& context) {
    const auto feature = PseudoEnumConverter::GetData(PseudoEnums::Feature::OmbrickPromoCodes,
                                                      *context.GetBinding<IDatabaseService>());
    const bool isEligible =
        feature && IsActive(*feature) &&
        context.GetBinding<RequirementService>()->AreRequirementsMet(feature->Requirements) &&
        context.GetBinding<GameSettings>()->GetCountry() == "US" &&
        CoppaGdprUtil::GetCoppaState() == OvrinNet::LegislationState::Overage;
    if (isEligible) context.GetBinding<ServerDispatcher>()->Post(GeneratePromoCodeRequest());
}

}  // namespace Havrel
