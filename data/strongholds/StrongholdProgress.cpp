/*
 * Reads limits and prices of strongholds off the cost curves in the configuration. Most functions
 * go through one accessor that throws when the curves are missing; the price of stars looks its
 * curve up itself and throws a different exception.
 */
#include "data/strongholds/StrongholdProgress.h"

#include "core/errors/Errors.h"
#include "data/IntCurve.h"
#include "data/PvpConfig.h"
#include "data/characters/CostCurves.h"
#include "data/formulas/Curves.h"

namespace Havrel {
namespace {

const CostCurves& CurvesOf(const PvpConfig& config) {
    if (!config.CostCurves) throw KeyNotFoundException();
    return *config.CostCurves;
}

}  // namespace

// Levels start at 1 and each step leads to the next, so 9 steps make 10 levels. Tech tiers count
// likewise, whereas the star rating is the bare number of steps.
int MaxLevel(const PvpConfig& config) { return CountSteps(CurvesOf(config), CostCurveType::TrainXp) + 1; }
int MaxTechTier(const PvpConfig& config) {
    return CountSteps(CurvesOf(config), CostCurveType::GearSlot1Resource) + 1;
}
int MaxStarRating(const PvpConfig& config) {
    return CountSteps(CurvesOf(config), CostCurveType::EvolveShard);
}

int GetEquipSoftCashCost(const PvpConfig& config, int index, int gearTier) {
    return GetEquipSoftCashCost(CurvesOf(config), index, gearTier);
}

int GetStarRankUpSoftCashCost(const PvpConfig& config, int oldStarRating, int newStarRating) {
    const auto* prices = config.CostCurves ? config.CostCurves->Find(CostCurveType::EvolveResource) : nullptr;
    if (!prices) throw InvalidOperationException("Missing curve for Evolve Cost");
    if (newStarRating < 1) {
        throw ArgumentException("Star rating is zero or below. The star rating needs to be between 1 and 7.");
    }
    // The curve's own length is the upper limit, whatever the message says of 7: with 5 entries a
    // new rating of 5 passes and 6 throws.
    if (newStarRating > std::ssize((*prices)->Curve)) {
        throw ArgumentException(
            "Star rating is higher than the amount of data in the curve. Either the star rating is above 7 "
            "or there isn't enough data.");
    }
    return Sum(**prices, oldStarRating, newStarRating);
}

}  // namespace Havrel
