#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct ShopOfferState;

/// One way to pay: with a currency, with real money, or not at all once in a while.
struct ShopCostObject {
    int Cost = 0;
    CurrencyDataReference CurrencyRessource;
    std::string ProductKey;
    std::string TrackingCategory;
    std::string TrackingSubCategory;
    std::string TrackingPackName;
    bool IsFree = false;
    int RechargeInMinutes = 0;
    int MaximumCharges = 0;

    bool IsRealMoney() const noexcept { return !ProductKey.empty(); }
    /// Whether it is free and, by the game server's clock, has recharged. The state may be null.
    bool IsFreeCostValid(const ShopOfferState* offerState) const;
    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("cost", self.Cost);
        field("currency", self.CurrencyRessource);
        field("product", self.ProductKey);
        field("trackingcategory", self.TrackingCategory);
        field("trackingsubcategory", self.TrackingSubCategory);
        field("trackingpackname", self.TrackingPackName);
        field("isfree", self.IsFree);
        field("rechargeinminutes", self.RechargeInMinutes);
        field("maximumcharges", self.MaximumCharges);
    }
};

struct ShopPriceObject {
    std::vector<ShopCostObject> PossibleCosts;
    bool IsConfirmPurchase = false;

    /// The first in the authors' order that the amounts can pay, or else the last. Null when there is none.
    const ShopCostObject* GetPrioritizedCost(
        const OrderedDictionary<std::string, std::int64_t>& resources) const;
    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("costs", self.PossibleCosts);
        field("confirmPurchase", self.IsConfirmPurchase);
    }
};

/// How often a tab gets new offers, and what it costs to have them sooner.
struct ShopRefreshTimerObject {
    int TimeIntervalInMinutes = 0;
    std::optional<ShopPriceObject> BaseCost;
    int PriceMultiplierCap = 0;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("timeinterval", self.TimeIntervalInMinutes);
        field("cost", self.BaseCost);
        field("priceMultiCap", self.PriceMultiplierCap);
    }
};

}  // namespace Havrel
