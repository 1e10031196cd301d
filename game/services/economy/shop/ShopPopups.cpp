/*
 * Puts the outcome of a purchase into words and shows it in a confirm modal with an OK button. The
 * functions differ in how they find title and description, and all end in ShowTexts, which takes
 * finished text, while Show takes localization keys. ShowWhatToBuyFirst is also a check: its
 * result tells the caller whether to go on.
 */
#include "game/services/economy/shop/ShopPopups.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "game/services/economy/shop/ShopService.h"
#include "models/shop/ShopModels.h"

namespace Havrel {
namespace {

void ShowTexts(Context& root, std::string title, std::string description) {
    root.GetBinding<ISystemPopups>()->ShowConfirmModal(
        {.Title = std::move(title),
         .Description = std::move(description),
         .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")},
        false);
}

void Show(Context& root, std::string_view titleKey, std::string_view descriptionKey) {
    ShowTexts(root, LocalizationUtil::Localize(titleKey), LocalizationUtil::Localize(descriptionKey));
}

}  // namespace

void ShowPurchaseSuccessfulPopup(Context& root, const std::vector<std::string>& gains) {
    // Two gains give, for instance, "Gold x50, Gems x5" on the first line, with the localized
    // description below.
    ShowTexts(root, LocalizationUtil::Localize("IDS_SHOP_PURCHASE_POP_SUCCESS_TITLE"),
              fmt::format("{}\n{}", fmt::join(gains, ", "),
                          LocalizationUtil::Localize("IDS_SHOP_PURCHASE_POP_SUCCESS_DESC")));
}

void ShowOutOfStock(Context& root) { Show(root, "IDS_SHOP_SOLDOUT_TITLE", "IDS_SHOP_SOLDOUT_DESC"); }

void ShowInsufficientResources(Context& root) {
    Show(root, "IDS_SHOP_PURCHASE_POP_FAIL_TITLE", "IDS_SHOP_PURCHASE_POP_FAIL_RESOURCE_DESC");
}

void ShowRefusal(Context& root, std::int64_t remainingStock,
                 const std::optional<std::int64_t>& missingResourceCost) {
    // Unlimited stock is compared by itself, so it counts as in stock whatever its sign. An empty
    // stock outweighs a missing resource: with 0 left and a cost missing, the player hears that it
    // is sold out.
    const bool isInStock = remainingStock == BaseSaleData::UnlimitedStock || remainingStock > 0;
    isInStock&& missingResourceCost ? ShowInsufficientResources(root) : ShowOutOfStock(root);
}

bool ShowWhatToBuyFirst(Context& root, const BaseSaleModel& offer) {
    const auto shops = root.GetBinding<ShopModels>();
    std::vector<std::string> titles;
    for (const auto& shop : {shops->ItemShopModel, shops->OfferShopModel}) {
        // Compared by address, so that a model with the same id in the other shop isn't taken for
        // this one.
        if (shop->AvailableOffers.FindObject(offer.Id()) != &offer) continue;
        for (const auto& first : shop->GetDependantSales(offer))
            titles.push_back(GetOfferTitle(*first));
    }
    if (titles.empty()) return false;
    ShowTexts(
        root, GetOfferTitle(offer),
        LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize("IDS_IAP_PREREQUISITE_A_DESC"),
                                                  "Variable", fmt::format("{}", fmt::join(titles, ", "))));
    return true;
}

}  // namespace Havrel
