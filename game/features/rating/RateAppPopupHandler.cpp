/*
 * Runs one rating popup from the stars to the reward. The view calls Submit, which claims the gift
 * from the server and, once the reply is applied, has the view show it. Claim and Later both just
 * close the popup, so OnClose is where the outcome is settled: with rewards it opens the reward
 * popup, and without them it may store a reminder. The caller's done handler runs at the very end.
 */
#include "game/features/rating/RateAppPopupHandler.h"

#include "data/RateAppClaimRewardsRequest.h"
#include "data/RateAppClaimRewardsResponse.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "game/features/rating/HvRateThisAppManager.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/AppPopupDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/rewards/RewardPopup.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

constexpr const char* PopupId = "popup_rate_the_app";

}  // namespace

void RateAppPopupHandler::OnShow() {
    const auto submit = [this](int stars, const std::vector<std::string>& feedback) {
        // The request runs on by itself. Submit takes its own copy of the feedback, which stays
        // valid while it waits for the reply.
        Forget(Submit(stars, feedback));
    };
    PopupView()->Initialize({.Submit = {this, submit},
                             .Claim = {this, [this] { Close(); }},
                             .Later = Bind<&RateAppPopupHandler::OnRemindMeLaterPressed>(this)});
    PopupHandler::OnShow();
}

Task<> RateAppPopupHandler::Submit(int stars, std::vector<std::string> feedback) {
    _hasTopRating = stars == RateAppPopupView::MaxStars;
    RateAppClaimRewardsRequest request;
    request.EventTrackingId = GetTrackingId(_event->TrackingId);
    const auto spending = RootServices::Get<Spending>();
    // Captures the rating by value, because pressing Later while the request is under way sets the
    // field to false. A top rating that the server has accepted is still stored as Accept.
    const auto apply = [spending, isTop = _hasTopRating](const RateAppClaimRewardsResponse& reply) {
        const Receipt receipt = spending->ApplyReply(reply, ClientContext::BattlePass);
        RootServices::Get<ItemActionDi2Analytics>()->SendRateAppRewardEvent(receipt.Deltas);
        if (isTop) RootServices::Get<HvRateThisAppManager>()->SetAccept();
        return receipt;
    };
    const Receipt receipt = co_await spending->Send(request, apply);
    // Nothing was sent, so there is nothing to track.
    if (receipt.Result == Receipt::Outcome::Busy) co_return;
    std::optional<std::span<const std::string>> given;
    // Only a rating below the maximum has been through the feedback panel; for five stars
    // analytics gets no list at all, not an empty one.
    if (stars < RateAppPopupView::MaxStars) given = feedback;
    RootServices::Get<AppPopupDi2Analytics>()->SendRateAppPopupEvent(
        Tracked::AppPopupAction::Custom, PopupId, std::to_string(stars), _reasonForTrigger, _details, given);
    // The event above is tracked for a failed claim too. After closing, the view must not be
    // touched any more, and OnClose has already dealt with the player.
    if (!receipt.IsDone() || _isClosed) co_return;
    _rewards = spending->ToRewards(receipt.Deltas);
    // The view has room for one gift and gets the first. The whole list is shown by the reward
    // popup.
    PopupView()->ShowRewards(_rewards->empty() ? nullptr : &_rewards->front());
}

void RateAppPopupHandler::OnRemindMeLaterPressed() {
    RootServices::Get<AppPopupDi2Analytics>()->SendRateAppPopupEvent(
        Tracked::AppPopupAction::Close, PopupId, "0", _reasonForTrigger, _details, std::nullopt);
    // Five stars whose gift has failed count no longer.
    _hasTopRating = false;
    Close();
}

void RateAppPopupHandler::OnClose() {
    const auto manager = RootServices::TryGet<HvRateThisAppManager>();
    // The exchange comes first, so the flag is set even if the manager is gone, and a second call
    // does nothing.
    if (std::exchange(_isClosed, true) || !manager) return;
    if (!_rewards) {
        // Someone who leaves with five stars while the claim is still open gets no reminder: the
        // stored answer is left for the reply, which sets it to Accept.
        if (!_hasTopRating) manager->SetRemindMeLater(_event->ReminderDays, 0);
        return _done();
    }
    // Here done has to wait until the reward popup is gone, so it is handed over for both ways of
    // leaving it.
    ShowRewardPopup(*RootServices::Get<NavigationManager>(), {.Title = "IDS_MISSION_REWARDS_TITLE",
                                                              .Confirm = "IDS_FTUE_CONTINUE_TAP_DESC",
                                                              .Rewards = *_rewards,
                                                              .CloseCallBack = _done,
                                                              .BackOutCallback = _done});
}

}  // namespace Havrel
