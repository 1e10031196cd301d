/*
 * Holds the ways to pay for an offer and picks the one to show for what the player holds. Costs
 * are sorted once, on construction, and GetPrioritizedCost relies on that order. It doesn't look
 * at the recharge of a free cost; IsCostDataFreeAndAvailable answers that from the offer's state.
 */
#include "models/shop/catalog/ShopPriceData.h"

#include <algorithm>

#include "data/CurrencyDefinition.h"
#include "data/ResourceState.h"
#include "data/ShopOfferState.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/resources/ResourceAmounts.h"
#include "data/time/TimeUtil.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

// A sort key, where the lowest goes first. Costs in gems, credits and another currency get 3, 2
// and 0, and so end up in reverse.
int PriorityOf(const ShopCostData& cost) {
    using PseudoEnums::CurrencyType;
    switch (PseudoEnumConverter::ToPseudoEnum<CurrencyType>(cost.CurrencyRessource.get())) {
        case CurrencyType::Invalid:
            return 1;
        case CurrencyType::SC_Credits:
            return 2;
        case CurrencyType::HC_Gems:
            return 3;
        default:
            return 0;
    }
}

std::vector<ShopCostData> CostsOf(const ShopPriceObject& object, const IDatabaseService& database) {
    std::vector<ShopCostData> costs;
    for (const auto& cost : object.PossibleCosts)
        costs.emplace_back(cost, database);
    return costs;
}

}  // namespace

ShopCostData::ShopCostData(const ShopCostObject& object, const IDatabaseService& database)
    : CurrencyRessource(object.CurrencyRessource.GetData(database)),
      Cost(object.Cost),
      IsFree(object.IsFree),
      RechargeInMinutes(object.RechargeInMinutes),
      MaximumCharges(object.MaximumCharges),
      ProductKey(object.ProductKey) {}

bool ShopCostData::IsGachaResource() const noexcept {
    return CurrencyRessource && CurrencyRessource->DefinedType == CurrencyDefinition::GachaShard;
}

bool ShopCostData::IsAffordable(const ResourceState& resources) const {
    return CurrencyRessource && HasEnoughResource(resources, UidOf(*CurrencyRessource), Cost);
}

// With a recharge of 60 minutes and a purchase 20 minutes ago, 40 minutes are left, as 2400000 ms.
// From one charge up, the result is 0 once the 60 have passed. With no charges the elapsed time is
// capped at 0, so the whole recharge stays left.
std::int64_t ShopCostData::CalculateTimerForFreeCostInMs(const ShopOfferState* state) const {
    if (!state) return 0;
    const double recharge = RechargeInMinutes * TimeUtil::MinutesToMs;
    const double elapsed = static_cast<double>(TimeUtil::GetElapsedMs(state->LastPurchaseUtcTimestampMillis));
    return SaturatingCast<std::int64_t>(
        std::max(0.0, recharge - std::min(recharge * MaximumCharges, elapsed)));
}

// The other constructor sorts the costs and leaves the flag false, so it is set afterwards.
ShopPriceData::ShopPriceData(const ShopPriceObject& object, const IDatabaseService& database)
    : ShopPriceData(CostsOf(object, database)) {
    _isConfirmPurchase = object.IsConfirmPurchase;
}

ShopPriceData::ShopPriceData(std::vector<ShopCostData> costs) : _costs(std::move(costs)) {
    std::ranges::stable_sort(_costs, {}, PriorityOf);
}

// For 50 credits or 10 gems, a player with 30 credits and 12 gems gets the gems, and so does one
// who can afford neither. A cost for real money has no currency and so isn't affordable; unless
// marked free, it is chosen only as the last. The pointer goes into _costs and must not outlive
// this object.
const ShopCostData* ShopPriceData::GetPrioritizedCost(const ResourceState& resources) const {
    for (const ShopCostData& cost : _costs) {
        if (cost.IsFree || cost.IsAffordable(resources)) return &cost;
    }
    return _costs.empty() ? nullptr : &_costs.back();
}

}  // namespace Havrel
