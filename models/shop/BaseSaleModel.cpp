/*
 * Tracks what the player has bought of an offer and answers what is left, what it costs now and
 * what it gives. ApplyStateData brings in the purchase count and time, then raises ModelUpdate.
 * Costs are chosen against the current resources at each call, so the answer can change without a
 * new state. Rewards come through the virtual GetPotentialRewards, which lets the base search
 * single sales and bundles alike.
 */
#include "models/shop/BaseSaleModel.h"

#include <algorithm>

#include "data/CharacterData.h"
#include "data/ResourceData.h"
#include "data/ShopOfferState.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/notifications/InGameNotification.h"
#include "models/resources/ResourceModel.h"
#include "models/shop/catalog/ShopPriceData.h"
#include "support/collections/Empty.h"

namespace Havrel {

// Requirements is declared before _data and so is initialised first, while data still holds the
// pointer. Declaring it after _data would make it read a pointer that has been moved from.
BaseSaleModel::BaseSaleModel(std::shared_ptr<const BaseSaleData> data, Ref<const ResourceModel> resources)
    : Requirements(data->Requirements.begin(), data->Requirements.end()),
      _data(std::move(data)),
      _resources(std::move(resources)) {}

// A null state resets both values to zero, and a negative count is taken as zero. The event comes
// last so that listeners see the new values.
void BaseSaleModel::ApplyStateData(const IDatabaseService& /*database*/, const ShopOfferState* state) {
    _purchaseCount = state ? std::max(state->TimesPurchased, 0) : 0;
    _lastPurchaseTimestamp = state ? state->LastPurchaseUtcTimestampMillis : 0;
    ModelUpdate(this);
}

// The unlimited marker is passed on as it is, which keeps IsSoldOut false. Otherwise a stock of 3
// with 5 bought gives 0, not -2.
int BaseSaleModel::RemainingStock() const noexcept {
    if (IsUnlimited()) return BaseSaleData::UnlimitedStock;
    // The stock may have been lowered below what has been bought.
    return MaxStock() > _purchaseCount ? MaxStock() - _purchaseCount : 0;
}

const ShopCostData* BaseSaleModel::GetCost() const {
    return _data->Price.GetPrioritizedCost(*_resources->ResourceState());
}

// The first affordable cost in list order wins. When none is affordable, the last one of this kind
// is returned, so null means only that the offer has no such cost.
const ShopCostData* BaseSaleModel::GetGachaCurrencyCost() const {
    const ShopCostData* last = nullptr;
    for (const ShopCostData& cost : _data->Price.PossibleCosts()) {
        if (!cost.IsGachaResource()) continue;
        if (cost.IsAffordable(*_resources->ResourceState())) return &cost;
        last = &cost;
    }
    return last;
}

void BaseSaleModel::UpdateNotificationCount(InGameNotification& notification,
                                            const ShopOfferState* state) const {
    const auto* cost = GetCost();
    if (cost && cost->IsCostDataFreeAndAvailable(state)) notification.AddDefaultNotifications(1);
}

std::vector<std::shared_ptr<const ResourceData>> BaseSaleModel::GetRewardTypes() const {
    std::vector<std::shared_ptr<const ResourceData>> resources;
    // An item without a resource adds a null entry, so positions match those of
    // GetPotentialRewards.
    for (const ShopItemData& item : GetPotentialRewards())
        resources.push_back(item.Resource);
    return resources;
}

const ShopItemData* BaseSaleModel::GetItem(std::string_view resourceUid) const {
    for (const ShopItemData& item : GetPotentialRewards()) {
        if (item.Resource && item.Resource->Uid == resourceUid) return &item;
    }
    return nullptr;
}

bool BaseSaleModel::OfferContainsGems() const {
    return GetItem(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems));
}

std::shared_ptr<const SpriteDataRef> ShopSaleModel::BundledRef() const {
    if (_sale->Character) return _sale->Character->CharacterShardSprite;
    return _sale->Item.Resource ? _sale->Item.Resource->IconSprite : nullptr;
}

void ShopSaleModel::ApplyStateData(const IDatabaseService& database, const ShopOfferState* state) {
    // The pool resource is updated before the base raises ModelUpdate, so listeners run after both
    // changes. Without a state it stays as it was.
    if (state) _sale->UpdatePoolResource(OrEmpty(state->PooledResourceUid), database);
    BaseSaleModel::ApplyStateData(database, state);
}

}  // namespace Havrel
