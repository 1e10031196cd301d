#pragma once

#include <string>
#include <utility>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "data/BattlePassUpdateEvent.h"
#include "engine/ui/RectTransform.h"
#include "game/features/battle-pass/BattlePassView.h"
#include "game/features/battle-pass/PassOfferTracking.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/tracking/facades/CrmActionCompletedDi2Analytics.h"
#include "game/ui/navigation/home/ScreenContext.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

class BattlePassService;
class Context;

/// Claims, skips and buys for the screen of the pass, shows what that has brought, and ends the trial when
/// its last tier has been claimed.
class BattlePassController final : public Trackable {
public:
    BattlePassController(Ref<Context> context, Ref<BattlePassView> view);

    void Open(const ScreenRequest& request);
    void ShowBattlePassInfoPopup() const;

private:
    BattlePassView::Actions ViewActions();
    /// With the standing of the moment, unless a purchase is yet to be shown.
    void Refresh(bool premiumAnimate);

    Task<> OnClaimButtonPressed(int tierIndex);
    void OnInspectTierButtonPressed(int tierIndex, Ref<RectTransform> tile);
    Task<> SkipTierButtonPressed(int tierIndex);
    Task<> OnBuyBattlePass(std::string buttonId, bool isPremium);

    void HandleRewardDisplay(const Receipt& receipt);
    /// The action follows at once where there are no gains.
    void ShowRewards(const AmountsByUid& changes, Handler<> then);
    void OnRewardsClosed() { std::exchange(_afterRewards, {})(); }
    void OnViewGainedFocus();

    void CheckTrialCompletion() { Forget(DoCompleteTrial()); }
    Task<> DoCompleteTrial();

    void OnQuestPressed();
    void OnSpotlightRedirect();
    /// Disposes this controller.
    void OnBackOut();

    void HandleServerEvent(const BattlePassUpdateEvent& update) const;

    const Ref<Context> _context;
    const Ref<BattlePassView> _view;
    const Ref<BattlePassService> _pass;
    PassOfferTracking _offer;
    Handler<> _afterRewards;
    bool _isBuying = false;
};

using BattlePassContext = ScreenContext<BattlePassView, BattlePassController>;

}  // namespace Havrel
