/*
 * Declares the economy's way to the screen. Services can speak to IEconomyScreens and need to know
 * neither the navigation nor the popups behind it.
 */
#pragma once

#include "core/life/Ref.h"
#include "game/services/economy/IEconomyScreens.h"

namespace Havrel {

class Context;
class ShopService;

/// Shows what the economy's services ask for. The shops open only where there is a home.
class EconomyScreens final : public Trackable, public IEconomyScreens {
public:
    // Subscribes to the shop's Purchased event, so a second object on the same shop would note its
    // purchases once more.
    EconomyScreens(Ref<Context> root, Ref<ShopService> shop);

    void GoToItemShop() override;
    void GoToOfferShop() override;
    void ShowUpsellPopup(std::shared_ptr<UpsellModel> upsell, bool isForcedUpsell, ClientContext context,
                         std::string subContext) override;
    void ShowInsufficientResourcesPopup(std::shared_ptr<const ResourceData> resource,
                                        std::int64_t missingAmount) override;
    void ShowPriceQuestion(ConfirmPurchasePopupInfo question) override;
    void ShowRewardPopup(std::string_view titleKey, std::string_view confirmKey,
                         std::vector<Reward> rewards) override;
    void ShowRecruits(std::vector<std::string> characterUids, Handler<> seen) override;
    void ShowFloatingNotification(std::string text) override;

private:
    void NotePurchase() const;

    // Bindings are looked up here at each call, so the root has to hold the navigation services by
    // then, not yet at construction.
    const Ref<Context> _root;
    const Ref<ShopService> _shop;
};

}  // namespace Havrel
