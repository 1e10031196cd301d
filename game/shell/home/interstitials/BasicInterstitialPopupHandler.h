/*
 * Drives the plain interstitial popup for a single InterstitialShowing, which it takes over at
 * construction. Button presses come in with the id of the button, and buying runs as a coroutine,
 * so what the methods share is kept in fields that last as long as the handler.
 */
#pragma once

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/tasks/Task.h"
#include "game/shell/home/interstitials/InterstitialPopupView.h"
#include "game/shell/home/interstitials/InterstitialShowing.h"

namespace Havrel {

/// Any interstitial but the upgrade offers: its button closes it, leads somewhere, or buys.
class BasicInterstitialPopupHandler final : public PopupHandlerBase<InterstitialPopupView> {
public:
    explicit BasicInterstitialPopupHandler(InterstitialShowing showing) : _showing(std::move(showing)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
    void OnShow() override;
    void OnClose() override;

private:
    void OnCloseButtonPressed(const std::string& buttonId);
    void OnActionButtonPressed(const std::string& buttonId);
    // A coroutine may suspend, so the player can press other buttons or close the popup before it
    // resumes.
    Task<> Buy();
    void OnRecruitsSeen();
    void Report(Tracked::CrmActionCompleteState state) const;

    InterstitialShowing _showing;
    std::shared_ptr<BaseSaleModel> _currentSaleModel;
    std::string _productKey;
    Tracked::UUID _triggerUuid;
    std::int64_t _actionStartMs = 0;
    bool _purchaseCompleted = false;
    bool _isRedirect = false;
    bool _isClosed = false;
};

}  // namespace Havrel
