/*
 * Ties each of the shop's views and popups to the `Built` instance for its class, in a fixed table
 * of rows under a path-like string and the class's name.
 */
#include "game/features/shop/ShopTemplates.h"

#include "game/features/shop/popups/ConfirmPurchasePopup.h"
#include "game/features/shop/popups/InsufficientResourcesPopup.h"
#include "game/features/shop/popups/RedeemablePopup.h"
#include "game/features/shop/popups/UpsellPopup.h"
#include "game/features/shop/views/ShopView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> ShopTemplates() {
    // Static, because the returned span only points at the rows and they have to outlive the call.
    static constexpr TemplateRow rows[] = {
        {"views/shop", "ItemShopView", Built<ItemShopView>},
        {"views/shop", "OfferShopView", Built<OfferShopView>},
        {"views/shop", "ConfirmPurchasePopupView", Built<ConfirmPurchasePopupView>},
        {"views/global", "InsufficientResourcesPopupView", Built<InsufficientResourcesPopupView>},
        {"views/global", "RedeemablePopupView", Built<RedeemablePopupView>},
        {"views/global", "UpsellPopupView", Built<UpsellPopupView>},
    };
    return rows;
}

}  // namespace Havrel
