/*
 * Runs friend invitations from the popup to the payout. The popup is opened by a caller or after a
 * battle that fits the event, and its two handlers start the tasks that share a link or claim a
 * reward. A claim goes through Spending, which is handed ApplyClaim to book the reply. After that
 * the popup is told over the event bus to refresh, and the rewards are shown, following the
 * character reveal if there are recruits.
 */
#include "game/shell/home/invites/FriendInviteController.h"

#include "data/ClaimInviteRewardRequest.h"
#include "data/ClaimInviteRewardResponse.h"
#include "data/InviteState.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/NodeRequirement.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/features/events/invites/FriendInvitePopupHandler.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/invites/INativeShareService.h"
#include "game/services/invites/InviteManager.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/rewards/RewardPopup.h"
#include "models/battle/BattleModel.h"
#include "models/requirements/LiveRequirements.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

// Null details, or those of another kind of battle, fail the cast and give false. One matching
// trigger is enough, but node and mission index must both agree: a trigger for mission 2 of a node
// is not met by mission 1 of the same node.
bool IsLastBattleRequirementMet(const BattleDetailsBase* details, const FriendInviteEvent& event) {
    const auto* const mission = dynamic_cast<const LivingWorldBattleDetails*>(details);
    return mission && std::ranges::any_of(ToRequirements(event.Triggers), [&](const auto& trigger) {
               const auto* const node = dynamic_cast<const NodeRequirement*>(trigger.get());
               return node && node->NodeUid == mission->NodeUid &&
                      node->MissionIndex == mission->MissionIndex;
           });
}

// The reply is booked first, since that yields the deltas which the analytics event reports. The
// recruits travel in the receipt because CollectRewards decides by them whether a reveal comes
// before the rewards.
Receipt ApplyClaim(const ClaimInviteRewardResponse& reply) {
    Receipt receipt =
        RootServices::Get<Spending>()->ApplyReply(reply, ClientContext::ChallengeEvent, reply.RosterState);
    receipt.Recruits = reply.RecruitedCharacters;
    RootServices::Get<PlayerStateService>()->Set(reply.InviteState);
    RootServices::Get<ItemActionDi2Analytics>()->SendCollectFriendInviteRewardEvent(reply.RewardIndex,
                                                                                    receipt.Deltas);
    return receipt;
}

}  // namespace

void FriendInviteController::TryOpenFriendInvitePopupAfterBattle(const BattleModel& battle) {
    const auto events = _home->GetBinding<HubEventStore>()->FriendInviteEvents();
    if (events.empty() || battle.HasPreviouslyWonBattle) return;
    // The cast is unchecked, so it relies on FriendInviteEvents holding events whose record is a
    // FriendInviteEvent. Of several events the first one alone is compared with the battle.
    const auto& record = static_cast<const FriendInviteEvent&>(events.front()->Model().HubEvent());
    if (IsLastBattleRequirementMet(battle.BattleDetails.get(), record)) OpenFriendInvitePopup(events.front());
}

void FriendInviteController::OpenFriendInvitePopup(std::shared_ptr<FriendInviteHubEvent> event) {
    if (!FeatureOf(*_home, PseudoEnums::Feature::InviteFriend))
        return HvLogger::LogWarning("InviteFriend feature data is null. Skipping.");
    // Missing feature data is logged above. A feature that fails its check, or an event that can't
    // be shown, is an ordinary case and ends quietly.
    if (!CheckFeature(*_home, PseudoEnums::Feature::InviteFriend) || !event->CanShow()) return;
    _home->GetBinding<NavigationManager>()->ShowPopup<FriendInvitePopupHandler>(
        _home, std::move(event),
        Handler<std::string>(this, [this](const std::string& eventId) { Forget(CreateInviteLink(eventId)); }),
        Handler<std::string, int>(
            this, [this](const std::string& eventId, int index) { Forget(CollectRewards(eventId, index)); }));
    _home->GetBinding<GameInteractionDi2Analytics>()->SendFriendInvitePopupOpenedEvent();
}

// The id is taken by value: the coroutine may go on after the reference given to the popup's
// handler has ended. CollectRewards does the same.
Task<> FriendInviteController::CreateInviteLink(std::string eventId) {
    const std::string link = co_await _home->GetBinding<InviteManager>()->CreateLink(std::move(eventId));
    co_await _home->GetBinding<INativeShareService>()->ShareTextAsync(
        LocalizationUtil::Localize("IDS_INVITE_BTN"),
        LocalizationUtil::Localize("IDS_INVITE_MSG_DESC") + "\n" + link);
}

Task<> FriendInviteController::CollectRewards(std::string eventId, int index) {
    ClaimInviteRewardRequest request;
    request.EventId = std::move(eventId);
    request.RewardIndex = index;
    const auto spending = _home->GetBinding<Spending>();
    Receipt receipt = co_await spending->Send(request, ApplyClaim);
    // A claim that did not go through leaves the popup as it was, with no refresh and no rewards.
    if (!receipt.IsDone()) co_return;

    // The rewards are worked out now and held by value, because after a reveal this handler runs
    // when the coroutine and its receipt may be gone.
    const Handler<> showRewards(this, [this, rewards = spending->ToRewards(receipt.Deltas)] {
        RefreshPopup(false);
        ShowRewardPopup(*_home->GetBinding<NavigationManager>(),
                        {"IDS_INVITE_TITLE", "IDS_FTUE_CONTINUE_TAP_DESC", rewards});
    });
    // Without recruits the rewards appear at once. With them the popup is hidden first, the reveal
    // runs, and showRewards then publishes a second refresh with false before it opens the reward
    // popup.
    if (receipt.Recruits.empty()) co_return showRewards();
    RefreshPopup(true);
    _home->GetBinding<IHomeNavigationController>()->GoToCharacterReveal(std::move(receipt.Recruits),
                                                                        showRewards);
}

void FriendInviteController::RefreshPopup(bool shouldHide) const {
    _home->GetBinding<EventBus>()->Publish(RefreshFriendInvitePopup{shouldHide});
}

}  // namespace Havrel
