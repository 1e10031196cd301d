/*
 * Runs an interstitial popup from showing it to reporting how it ended. OnShow gathers the offers,
 * wires the view and, for a sale, records the start. A button then closes the popup, redirects or
 * starts Buy, which outlives the press because it awaits the shop. The flags _isClosed,
 * _purchaseCompleted and _isRedirect tie these paths together, and OnClose reads the last two, so
 * they must be set before Close is called.
 */
#include "game/shell/home/interstitials/BasicInterstitialPopupHandler.h"

#include "game/services/economy/shop/ShopService.h"
#include "game/services/tracking/facades/CrmActionStartDi2Analytics.h"
#include "game/services/tracking/facades/NowInTicks.h"
#include "game/shell/home/redirection/InGameRedirectionService.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

void BasicInterstitialPopupHandler::OnShow() {
    const InterstitialContentObject& content = _showing.Model->Content();
    const auto shop = RootServices::Get<ShopModels>()->OfferShopModel;
    std::vector<InterstitialPopupView::Offer> offers;
    for (const SaleObjectToken& token : content.SaleTokens) {
        // Tokens without an available offer are dropped, so the view may get fewer offers than the
        // content lists, or none.
        if (const auto* const offer = shop->AvailableOffers.Find(token.TokenId)) offers.push_back(*offer);
    }

    const auto view = PopupView();
    view->Show(_showing.Model, std::move(offers));
    view->ClosePressed += Bind<&BasicInterstitialPopupHandler::OnCloseButtonPressed>(this);
    view->ActionPressed += Bind<&BasicInterstitialPopupHandler::OnActionButtonPressed>(this);
    view->TabChanged += {this, [this](const std::string& id) { _showing.AddInteraction(id, "swap"); }};
    view->RewardPressed += {this, [this](const std::string& id) { _showing.AddInteraction(id); }};

    if (content.InterstitialType == InterstitialType::Sale) {
        const InterstitialEvent& event = _showing.Model->Data();
        // Report sends this id and the start time again, which links the completion to this event.
        _triggerUuid = RootServices::Get<CrmActionStartDi2Analytics>()->SendOfferPopupEvent(
            event.DisplayName, event.TemporalName, _showing.IsAutoShown);
        _actionStartMs = NowInTicks();
    }
    PopupHandler::OnShow();
}

void BasicInterstitialPopupHandler::OnClose() {
    _isClosed = true;
    // A completed purchase has already been reported by Buy.
    if (!_purchaseCompleted) Report(Tracked::CrmActionCompleteState::Canceled);
    _showing.Complete(_isRedirect);
}

void BasicInterstitialPopupHandler::OnCloseButtonPressed(const std::string& buttonId) {
    _showing.AddInteraction(buttonId);
    Close();
}

void BasicInterstitialPopupHandler::OnActionButtonPressed(const std::string& buttonId) {
    // Holds on to the handler for the length of this method, as its members are still read after
    // Close.
    const auto self = PopupView()->CurrentHandler();
    const InterstitialContentObject& content = _showing.Model->Content();
    if (content.ActionType == InterstitialActionType::Purchase) {
        // Without a selection the press does nothing and is not recorded as an interaction.
        if (!PopupView()->SelectedOffer()) return;
        _currentSaleModel = PopupView()->SelectedOffer();
        // The next one may cost something else.
        const ShopCostData* const cost = _currentSaleModel->GetCost();
        _productKey = cost ? cost->ProductKey : "";
        _showing.AddInteraction(buttonId);
        return Forget(Buy());
    }
    // The second condition lets the redirection be followed only once, even if the button is
    // pressed again.
    const bool redirects = content.ActionType == InterstitialActionType::Redirect && !_isRedirect;
    _isRedirect |= redirects;
    Close();
    if (redirects && _showing.Home)
        _showing.Home->GetBinding<InGameRedirectionService>()->Follow(content.RedirectionPath);
}

Task<> BasicInterstitialPopupHandler::Buy() {
    if (InterstitialShowing::IsTooDear(_currentSaleModel->GetCost())) {
        _isRedirect = true;
        Close();
    }
    const Receipt receipt = co_await RootServices::Get<ShopService>()->BuyOffer(
        *_currentSaleModel, Bind<&BasicInterstitialPopupHandler::OnRecruitsSeen>(this));
    // An unfinished purchase leaves the popup as it is and reports nothing, so the player can try
    // again.
    if (!receipt.IsDone()) co_return;
    _purchaseCompleted = true;
    Report(Tracked::CrmActionCompleteState::Completed);
    // The player may have closed the popup during the wait, and then there is no view left to hide
    // or close.
    if (_isClosed) co_return;
    // It would cover the characters.
    receipt.Recruits.empty() ? static_cast<void>(Close()) : Activate(PopupView(), false);
}

// Brings back the popup that Buy hid for the recruits, or closes it when nothing is left to buy.
void BasicInterstitialPopupHandler::OnRecruitsSeen() {
    if (_isClosed) return;
    if (!_showing.Model->IsAnyProductAvailableForPurchase()) return static_cast<void>(Close());
    Activate(PopupView());
    PopupView()->OnPurchaseSuccess();
}

void BasicInterstitialPopupHandler::Report(Tracked::CrmActionCompleteState state) const {
    // Analytics are optional here: without the service the result is simply not sent.
    const auto analytics = RootServices::TryGet<CrmActionCompletedDi2Analytics>();
    if (!analytics) return;
    const InterstitialEvent& event = _showing.Model->Data();
    analytics->SendOfferPopupEvent(event.DisplayName, event.TemporalName, _showing.UserInteractions,
                                   _triggerUuid, _actionStartMs, state, _productKey);
}

}  // namespace Havrel
