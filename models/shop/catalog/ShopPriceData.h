#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/CurrencyRessource.h"

namespace Havrel {

class IDatabaseService;
struct ResourceState;
struct ShopCostObject;
struct ShopOfferState;
struct ShopPriceObject;

/// One way to pay for an offer.
struct ShopCostData {
    ShopCostData(const ShopCostObject& object, const IDatabaseService& database);
    ShopCostData(std::shared_ptr<const Havrel::CurrencyRessource> currency, int amount)
        : CurrencyRessource(std::move(currency)), Cost(amount) {}

    bool IsRealMoney() const noexcept { return !ProductKey.empty(); }
    bool IsGachaResource() const noexcept;
    /// Whether enough of its currency is held. False when it has none.
    bool IsAffordable(const ResourceState& resources) const;

    // An offer without a state has never been taken.
    std::int64_t CalculateTimerForFreeCostInMs(const ShopOfferState* state) const;
    bool IsAvailable(const ShopOfferState* state) const { return CalculateTimerForFreeCostInMs(state) == 0; }
    bool IsCostDataFreeAndAvailable(const ShopOfferState* state) const {
        return IsFree && IsAvailable(state);
    }

    std::shared_ptr<const Havrel::CurrencyRessource>
        CurrencyRessource;  // null when it is free or for real money
    int Cost = 0;
    bool IsFree = false;
    int RechargeInMinutes = 0;
    int MaximumCharges = 0;
    /// Of the store's product that it is, for real money.
    std::string ProductKey;
};

/// The ways to pay for an offer, in the order in which the player would rather use them: special currencies,
/// then none at all, then credits, then gems.
class ShopPriceData {
public:
    ShopPriceData() = default;
    ShopPriceData(const ShopPriceObject& object, const IDatabaseService& database);
    explicit ShopPriceData(std::vector<ShopCostData> costs);

    const std::vector<ShopCostData>& PossibleCosts() const noexcept { return _costs; }
    bool IsConfirmPurchase() const noexcept { return _isConfirmPurchase; }

    /// The first that is free or affordable, or else the last. Null when there is none.
    const ShopCostData* GetPrioritizedCost(const ResourceState& resources) const;

private:
    std::vector<ShopCostData> _costs;
    bool _isConfirmPurchase = false;
};

}  // namespace Havrel
