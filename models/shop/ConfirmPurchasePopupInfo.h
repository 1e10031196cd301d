#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "models/shop/catalog/ShopItemData.h"

namespace Havrel {

class BaseSaleModel;
struct ResourceData;
struct ShopCostData;

/// What the player is asked to confirm.
struct ConfirmPurchasePopupInfo {
    using Callback = std::function<void(const ConfirmPurchasePopupInfo&)>;

    /// To buy an offer.
    ConfirmPurchasePopupInfo(std::shared_ptr<BaseSaleModel> sale, const ShopCostData& cost,
                             Callback callback);
    /// To refresh a tab, or for what no shop sells.
    ConfirmPurchasePopupInfo(std::string eventTrackingId, std::string tabId, std::string titleLocKey,
                             std::shared_ptr<const ResourceData> costType, int costAmount, Callback callback);

    std::shared_ptr<BaseSaleModel> SaleModel;
    std::string TitleLocKey;
    std::string EventTrackingId;
    std::string TabId;
    std::string SectionId;
    std::string OfferId;
    std::shared_ptr<const ResourceData> CostType;
    int CostAmount = 0;
    /// For real money.
    std::string ProductKey;
    bool IsFree = false;
    std::vector<ShopItemData> RewardsList;
    Callback PurchaseCallback;
};

}  // namespace Havrel
