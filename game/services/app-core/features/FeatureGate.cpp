#include "game/services/app-core/features/FeatureGate.h"

#include "data/EventsState.h"
#include "data/features/Features.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "models/requirements/RequirementService.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {

std::shared_ptr<const FeatureData> FeatureOf(Context& context, PseudoEnums::Feature feature) {
    return PseudoEnumConverter::GetData(feature, *context.GetBinding<IDatabaseService>());
}

bool IsActive(Context& context, PseudoEnums::Feature feature) {
    const auto record = FeatureOf(context, feature);
    return record && IsActive(*record);
}

bool CheckFeature(Context& context, PseudoEnums::Feature feature) {
    const auto record = FeatureOf(context, feature);
    return record && IsActive(*record) &&
           context.GetBinding<RequirementService>()->AreRequirementsMet(record->Requirements);
}

bool HasActiveBattlePass(Context& context) {
    return BattlePassUtil::GetActiveBattlePassEvent(
               context.GetBinding<FimbrelService>()->GetEvents<BattlePassEvent>(Temporality::Present),
               *context.GetBinding<PlayerStateService>()->Get<EventsState>()) != nullptr;
}

}  // namespace Havrel
