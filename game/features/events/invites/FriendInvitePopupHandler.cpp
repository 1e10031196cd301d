/*
 * Connects the invite popup with its event: presses go out through the two handlers, and changes
 * come back from the event bus and the player's state. OnShow fills the view before it starts to
 * listen, and OnClose ends the bus subscription with the same binding that began it. A press on a
 * claimable reward is passed on as a claim, and on one in another state it opens a tooltip with
 * the rewards.
 */
#include "game/features/events/invites/FriendInvitePopupHandler.h"

#include <algorithm>

#include "client-kit/navigation/PopupHandler.h"
#include "data/InviteState.h"
#include "data/ObjectiveStateType.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/TooltipDirection.h"
#include "models/events/FriendInviteEventModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void FriendInvitePopupHandler::OnShow() {
    PopupView()->Show(*_event, {this, [this] { _onCreateLink(_event->Model().Id()); }},
                      Bind<&FriendInvitePopupHandler::OnRewardPressed>(this));
    RootServices::Get<EventBus>()->Subscribe<RefreshFriendInvitePopup>(
        Bind<&FriendInvitePopupHandler::OnRefreshFriendInvite>(this));
    // The new state itself is ignored; the rewards are read again from the event's model.
    RootServices::Get<PlayerStateService>()->RegisterUpdateListener<InviteState>(
        {this, [this](const auto&) { PopupView()->UpdateRewards(_event->Model()); }});
    PopupHandler::OnShow();
}

void FriendInvitePopupHandler::OnClose() {
    // The bus may already be gone at closing time, and then there is nothing to unsubscribe from.
    if (const auto bus = RootServices::TryGet<EventBus>())
        bus->Unsubscribe<RefreshFriendInvitePopup>(
            Bind<&FriendInvitePopupHandler::OnRefreshFriendInvite>(this));
}

void FriendInvitePopupHandler::OnRewardPressed(int index) const {
    const auto& milestones = _event->Model().MilestoneModels();
    const FriendInviteMilestoneModel& milestone = milestones.at(index);
    if (milestone.ProgressStateType == ObjectiveStateType::Claimable) {
        // They are claimed in order, whichever he has pressed.
        const auto next = std::ranges::find(milestones, ObjectiveStateType::Claimable,
                                            &FriendInviteMilestoneModel::ProgressStateType);
        // With milestone 0 claimed and 1 and 2 claimable, a press on 2 passes on the Index of 1.
        // The search can't come up empty, as the pressed milestone is itself claimable.
        return _onCollectRewards(_event->Model().Id(), next->Index);
    }
    RuntimeHook::StartCoroutine(RootServices::Get<ITooltipService>()->ShowMultipleRewardTooltip(
        milestone.MissionRewards, PopupView()->GetRootTranformToolTip(index), TooltipDirection::PointingUp));
}

void FriendInvitePopupHandler::OnRefreshFriendInvite(const RefreshFriendInvitePopup& refresh) const {
    Activate(PopupView(), !refresh.ShouldHide);
}

}  // namespace Havrel
