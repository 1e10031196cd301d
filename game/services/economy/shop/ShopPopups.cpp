#include "game/services/economy/shop/ShopPopups.h"

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "models/shop/catalog/ShopSaleData.h"

namespace Havrel {
namespace {

void Show(Context& root, std::string_view titleKey, std::string_view descriptionKey, bool canBackOut = true) {
    root.GetBinding<ISystemPopups>()->ShowConfirmModal(
        {.Title = LocalizationUtil::Localize(titleKey),
         .Description = LocalizationUtil::Localize(descriptionKey),
         .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN"),
         .CanBackOut = canBackOut},
        false);
}

}  // namespace

void ShowPurchaseSuccessfulPopup(Context& root) {
    Show(root, "IDS_SHOP_PURCHASE_POP_SUCCESS_TITLE", "IDS_SHOP_PURCHASE_POP_SUCCESS_DESC", false);
}

void ShowOutOfStock(Context& root) { Show(root, "IDS_SHOP_SOLDOUT_TITLE", "IDS_SHOP_SOLDOUT_DESC"); }

void ShowInsufficientResources(Context& root) {
    Show(root, "IDS_SHOP_PURCHASE_POP_FAIL_TITLE", "IDS_SHOP_PURCHASE_POP_FAIL_RESOURCE_DESC");
}

void ShowRefusal(Context& root, std::int64_t remainingStock,
                 const std::optional<std::int64_t>& missingResourceCost) {
    const bool isInStock = remainingStock == BaseSaleData::UnlimitedStock || remainingStock > 0;
    isInStock&& missingResourceCost ? ShowInsufficientResources(root) : ShowOutOfStock(root);
}

}  // namespace Havrel
