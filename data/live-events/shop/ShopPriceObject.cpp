/*
 * Checks prices and picks the cost that a player's amounts can pay. A refresh timer checks its
 * price and a price checks its costs, all with the same error text. Some failures add no message
 * of their own, so callers have to go by the returned bool.
 */
#include "data/live-events/shop/ShopPriceObject.h"

#include "data/CurrencyRessource.h"
#include "data/ShopOfferState.h"
#include "data/live-events/payloads/Verify.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

// Without a state there is no earlier purchase to wait for, so a free cost is valid at once. With
// a recharge of 60 minutes, 59 elapsed minutes fail and 60 pass.
bool ShopCostObject::IsFreeCostValid(const ShopOfferState* offerState) const {
    if (!IsFree || !offerState) return IsFree;
    return TimeUtil::GetElapsedMs(offerState->LastPurchaseUtcTimestampMillis) >=
           RechargeInMinutes * TimeUtil::MinutesToMsLong;
}

bool ShopCostObject::IsValid(std::string& error) const {
    bool isValid = Verify(!IsFree || (RechargeInMinutes > 0 && MaximumCharges > 0),
                          "Free Recruitment is missing info.\n", error);
    if (CurrencyRessource.Reference()) {
        isValid &= Verify(Cost > 0, "Cost can't be 0 if Currency type is not real money,\n\n", error);
    } else {
        isValid &=
            Verify(IsFree || IsRealMoney(),
                   "Product Key can't be empty if no currency type is specified, or if not free.\n\n", error);
    }
    return isValid;
}

// A cost without a currency is passed over in the loop and can only be returned as the last one.
// With costs of 100 gems and 500 gold, a player with 50 gems and 600 gold gets the second. The
// pointer leads into PossibleCosts and lasts only while that list is unchanged.
const ShopCostObject* ShopPriceObject::GetPrioritizedCost(
    const OrderedDictionary<std::string, std::int64_t>& resources) const {
    for (const ShopCostObject& cost : PossibleCosts) {
        const auto& currency = cost.CurrencyRessource.Reference();
        const auto* held = currency ? resources.Find(currency->Uid) : nullptr;
        if (held && *held >= cost.Cost) return &cost;
    }
    return PossibleCosts.empty() ? nullptr : &PossibleCosts.back();
}

bool ShopPriceObject::IsValid(std::string& error) const {
    return !PossibleCosts.empty() && AreValid(PossibleCosts, error);
}

// A missing cost is fine, but an interval of 0 or less fails, and does so without a message.
bool ShopRefreshTimerObject::IsValid(std::string& error) const {
    return Verify(!BaseCost || BaseCost->IsValid(error), "Refresh BaseCost invalid.\n", error) &&
           TimeIntervalInMinutes > 0;
}

}  // namespace Havrel
