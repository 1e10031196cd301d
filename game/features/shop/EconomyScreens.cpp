/*
 * Turns what the economy's services ask for into popups, notifications and changes of screen.
 * Popups are opened with the root context or its bindings, while a way to another screen needs a
 * home navigation controller. Where there is none, the request is dropped, told as a floating
 * notification or answered at once. From its construction on, the object also listens to the shop
 * and notes purchases for the navigation tracking.
 */
#include "game/features/shop/EconomyScreens.h"

#include "game/features/shop/popups/ConfirmPurchasePopup.h"
#include "game/features/shop/popups/InsufficientResourcesPopup.h"
#include "game/features/shop/popups/UpsellPopup.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/rewards/RewardPopup.h"

namespace Havrel {

EconomyScreens::EconomyScreens(Ref<Context> root, Ref<ShopService> shop)
    : _root(std::move(root)), _shop(std::move(shop)) {
    _shop->Purchased += Bind<&EconomyScreens::NotePurchase>(this);
}

// The counterpart of the NoPurchase trigger that ShopController sets when a shop opens.
void EconomyScreens::NotePurchase() const {
    _root->GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger(
        BaseNavigationTrigger::ForShop(ShopSubTrigger::AfterPurchase));
}

void EconomyScreens::GoToItemShop() {
    // Without a home the request ends here, with no message to the player or the caller.
    if (const auto home = AHomeContext::TryGet<IHomeNavigationController>())
        home->SwitchContext(ContextId::ItemShop);
}

void EconomyScreens::GoToOfferShop() {
    if (const auto home = AHomeContext::TryGet<IHomeNavigationController>())
        home->GoTo(HomeScreen::OfferShop);
}

void EconomyScreens::ShowUpsellPopup(std::shared_ptr<UpsellModel> upsell, bool isForcedUpsell,
                                     ClientContext context, std::string subContext) {
    // The namespace is needed: the bare name would find this method instead of the free function.
    Havrel::ShowUpsellPopup(*_root, {std::move(upsell), isForcedUpsell, context, std::move(subContext)});
}

// The popup gets the missing amount and a way to the gem shop, the notification just the resource.
void EconomyScreens::ShowInsufficientResourcesPopup(std::shared_ptr<const ResourceData> resource,
                                                    std::int64_t missingAmount) {
    // Without a resource there is nothing to name as missing, so nothing is shown.
    if (!resource) return;
    // No way leads from a battle to the shop.
    if (!AHomeContext::TryGet<IHomeNavigationController>())
        return ShowFloatingNotification(TellShortage(resource.get()));
    Havrel::ShowInsufficientResourcesPopup(*_root->GetBinding<NavigationManager>(), std::move(resource),
                                           missingAmount, Bind<&ShopService::OpenGemsShop>(_shop.Get()));
}

void EconomyScreens::ShowPriceQuestion(ConfirmPurchasePopupInfo question) {
    ShowShopPurchasePopup(*_root->GetBinding<NavigationManager>(), std::move(question));
}

void EconomyScreens::ShowRewardPopup(std::string_view titleKey, std::string_view confirmKey,
                                     std::vector<Reward> rewards) {
    Havrel::ShowRewardPopup(
        *_root->GetBinding<NavigationManager>(),
        {.Title = std::string(titleKey), .Confirm = std::string(confirmKey), .Rewards = std::move(rewards)});
}

void EconomyScreens::ShowRecruits(std::vector<std::string> characterUids, Handler<> seen) {
    const auto home = AHomeContext::TryGet<IHomeNavigationController>();
    // The handler is passed on to the reveal or, without a home, called at once, so that what
    // hangs on it goes on in both cases.
    home ? home->GoToCharacterReveal(std::move(characterUids), std::move(seen)) : seen();
}

void EconomyScreens::ShowFloatingNotification(std::string text) {
    _root->GetBinding<FloatingNotificationController>()->OnAddNotification({.Text = std::move(text)});
}

}  // namespace Havrel
