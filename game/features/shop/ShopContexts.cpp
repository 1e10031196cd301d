/*
 * Opens the two shops, one as a place of the bottom bar and one over another screen. Each
 * LoadContext registers its view, has Open evaluate the model and bind the controller, sets the
 * bottom bar and ends with the base's load. CurrentModel decides which shop the shared steps work
 * on. A later request comes through ExecuteControllerCommands, which takes the tab from the
 * model's EntryInfo, so that has to be written before the call.
 */
#include "game/features/shop/ShopContexts.h"

#include "game/features/shop/ShopController.h"
#include "game/features/shop/views/ShopView.h"
#include "game/services/economy/shop/ShopEvaluation.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/requirements/RequirementService.h"
#include "models/shop/ShopModels.h"

namespace Havrel {
namespace {

/// The arena and the guild have counters of their own in the shop, and no tabs that would lead back to them.
Handler<> WayBack(IHomeNavigationController& ways) {
    const ContextId opener = ways.PreviousContextId();
    if (opener != ContextId::PvpCasual && opener != ContextId::Guild) return {};
    // The opener is copied, as the previous context may be another one by the time the handler
    // runs.
    return {&ways, [&ways, opener] { ways.SwitchContext(opener); }};
}

}  // namespace

void ShopContext::Open(ShopView& view) {
    const auto model = CurrentModel();
    // Comes before the controller is made, as that reads the available tabs and sections from the
    // model.
    EvaluateShopModels(*model, *GetBinding<RequirementService>());
    CreateAndBind<ShopController>(Ref<Context>(this), Ref(&view), model);
    GetBinding<ITopBar>()->ShowBar();
    if (const auto canvases = TryGetBinding<CanvasManager>()) canvases->ResetToDefault();
}

void ShopContext::ExecuteControllerCommands() {
    // Without a controller the wish isn't lost: it stays in EntryInfo, where
    // ShopController::EntryIndex finds it when the tabs are first shown.
    if (const auto controller = TryGetBinding<ShopController>(false))
        controller->GoToTab(CurrentModel()->EntryInfo.TabId);
}

void ItemShopContext::Preload(NavigationManager& navigation) { navigation.PreloadView<ItemShopView>(); }

Routine ItemShopContext::LoadContext() {
    co_yield GoToAndRegisterView<ItemShopView>(this);
    Open(*GetBinding<ItemShopView>());
    GetBinding<IBottomBar>()->SetBottomBarState(
        {.HomeAction = WayBack(*GetBinding<IHomeNavigationController>()), .ForcedTab = ContextId::ItemShop});
    co_yield Context::LoadContext();
}

void ItemShopContext::UpdateShopNotificationsAndViews() {
    if (const auto controller = TryGetBinding<ShopController>(false)) controller->RefreshSaleViews();
}

std::shared_ptr<ShopModel> ItemShopContext::CurrentModel() { return GetBinding<ShopModels>()->ItemShopModel; }

void OfferShopContext::Preload(NavigationManager& navigation) { navigation.PreloadView<OfferShopView>(); }

Routine OfferShopContext::LoadContext() {
    co_yield GoToAndRegisterView<OfferShopView>(this);
    Open(*GetBinding<OfferShopView>());
    const auto bar = GetBinding<IBottomBar>();
    bar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&OfferShopContext::Leave>(this)});
    // The screen below may have hidden it, and it holds the only way out.
    bar->ShowBar();
    co_yield Context::LoadContext();
}

void OfferShopContext::ExecuteControllerCommands() {
    const auto controller = TryGetBinding<ShopController>(false);
    if (!controller) return;
    // Kept before the base switches the tab. A player sent from tab A to tab B has A here and B as
    // the current tab afterwards.
    const std::string left = controller->CurrentTabId();
    ShopContext::ExecuteControllerCommands();
    // The tab is the same if the wanted one was open already or wasn't found; the back button then
    // keeps its action.
    if (controller->CurrentTabId() == left) return;
    // The first press returns to the former tab. On the second one ReturnToTab finds that tab open
    // already, answers false, and the shop is left; the same happens if the tab is gone.
    const Handler<> back{this, [this, controller, left] {
                             if (!controller->ReturnToTab(left)) Leave();
                         }};
    GetBinding<IBottomBar>()->SetBottomBarState({.Layout = ButtonLayout::CloseButton, .BackAction = back});
}

std::shared_ptr<ShopModel> OfferShopContext::CurrentModel() {
    return GetBinding<ShopModels>()->OfferShopModel;
}

void OfferShopContext::Leave() { GetBinding<IHomeNavigationController>()->Leave(HomeScreen::OfferShop); }

}  // namespace Havrel
