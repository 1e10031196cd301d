#pragma once

#include "core/Namespaces.h"

namespace Havrel {

struct StrongholdBenefit;
struct StrongholdTierUpBenefits;

/// What every stronghold has before its tiers give it more: 1 of each.
StrongholdTierUpBenefits StartingBenefits();

/// Sets what the benefit of a tier says. It takes the place of what an earlier tier gave.
void ApplyBenefit(StrongholdTierUpBenefits& totals, const StrongholdBenefit& benefit);

}  // namespace Havrel
