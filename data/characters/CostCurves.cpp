/*
 * Reads prices by step from the curve of a track, which gear slots find through their position.
 */
#include "data/characters/CostCurves.h"

#include "core/errors/Errors.h"
#include "data/IntCurve.h"

namespace Havrel {

int CountSteps(const CostCurves& curves, CostCurveType type) {
    return static_cast<int>(curves[type]->Curve.size());
}

CostCurveType GetCostCurveTypeForSlot(int index) noexcept {
    constexpr int first = static_cast<int>(CostCurveType::GearSlot1Resource);
    // Relies on the slot tracks having consecutive values: 2 gives the third, while -1 or 7 falls
    // back to the first.
    return static_cast<CostCurveType>(index >= 0 && index <= 6 ? first + index : first);
}

int GetEquipSoftCashCost(const CostCurves& curves, int index, int gearTier) {
    const auto& prices = curves[GetCostCurveTypeForSlot(index)]->Curve;
    // Tier 1 reads entry 0, so with 10 prices the tiers 1 to 10 pass, and 0 or 11 throws.
    if (gearTier < 1 || gearTier > std::ssize(prices)) throw IndexOutOfRangeException();
    return prices[gearTier - 1];
}

}  // namespace Havrel
