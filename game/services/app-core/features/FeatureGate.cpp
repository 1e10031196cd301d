/*
 * The checks build on one another: the record is looked up in the context's database service, then
 * tested for being active, then its requirements are tested. A missing record counts as inactive.
 */
#include "game/services/app-core/features/FeatureGate.h"

#include "data/features/Features.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/requirements/RequirementService.h"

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
    // The requirements of an inactive feature aren't evaluated.
    return record && IsActive(*record) &&
           context.GetBinding<RequirementService>()->AreRequirementsMet(record->Requirements);
}

}  // namespace Havrel
