#pragma once

#include <memory>

#include "data/CostCurveType.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct IntCurve;

/// What it takes to raise characters and strongholds, for each track a price by step. A track that is asked
/// for has to be there.
using CostCurves = OrderedDictionary<CostCurveType, std::shared_ptr<const IntCurve>>;

int CountSteps(const CostCurves& curves, CostCurveType type);

/// The track of a slot, by its position from 0. 6 gives that of the whole tier.
CostCurveType GetCostCurveTypeForSlot(int index) noexcept;

/// What it costs to fill that slot in a tier, counted from 1.
int GetEquipSoftCashCost(const CostCurves& curves, int index, int gearTier);

}  // namespace Havrel
