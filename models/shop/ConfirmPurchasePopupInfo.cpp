/*
 * Gathers what a purchase confirmation needs, either from an offer and one of its costs or from
 * separate values. The callback is stored here and not called.
 */
#include "models/shop/ConfirmPurchasePopupInfo.h"

#include <algorithm>

#include "data/CurrencyRessource.h"
#include "data/ResourceData.h"
#include "models/shop/BaseSaleModel.h"
#include "models/shop/catalog/ShopPriceData.h"
#include "support/collections/Empty.h"

namespace Havrel {

// The sale must not be null. It is copied, not moved, into SaleModel because the later
// initialisers and the body still read it. The cost is copied field by field and may go away
// afterwards.
ConfirmPurchasePopupInfo::ConfirmPurchasePopupInfo(std::shared_ptr<BaseSaleModel> sale,
                                                   const ShopCostData& cost, Callback callback)
    : SaleModel(sale),
      EventTrackingId(sale->DirectoryInfo().EventTrackingId),
      TabId(OrEmpty(sale->DirectoryInfo().TabId)),
      SectionId(OrEmpty(sale->DirectoryInfo().SectionId)),
      OfferId(sale->Id()),
      CostType(cost.CurrencyRessource),
      CostAmount(cost.Cost),
      ProductKey(cost.ProductKey),
      IsFree(cost.IsFree),
      PurchaseCallback(std::move(callback)) {
    // The list is a copy, so a later change to the sale's item doesn't alter it.
    std::ranges::copy(sale->GetPotentialRewards(), std::back_inserter(RewardsList));
}

// With no offer behind it, SaleModel stays null, IsFree stays false, and the section, offer id,
// product key and rewards stay empty.
ConfirmPurchasePopupInfo::ConfirmPurchasePopupInfo(std::string eventTrackingId, std::string tabId,
                                                   std::string titleLocKey,
                                                   std::shared_ptr<const ResourceData> costType,
                                                   int costAmount, Callback callback)
    : TitleLocKey(std::move(titleLocKey)),
      EventTrackingId(std::move(eventTrackingId)),
      TabId(std::move(tabId)),
      CostType(std::move(costType)),
      CostAmount(costAmount),
      PurchaseCallback(std::move(callback)) {}

}  // namespace Havrel
