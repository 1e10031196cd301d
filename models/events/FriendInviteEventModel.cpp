/*
 * Turns the server's invitation state into a number of friends, and that number into the state of
 * each milestone. `ApplyStateData` finds the entry of this event, counts the eligible invitees and
 * hands the result to `SetProgress`, which updates all milestones together. The badge and
 * `HasRewardToClaim` rely on those states.
 */
#include "models/events/FriendInviteEventModel.h"

#include <algorithm>

#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteState.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "models/notifications/InGameNotification.h"
#include "models/notifications/NotificationModel.h"

namespace Havrel {

// With a threshold of 5 and `Index` 1, 4 friends leave it locked. 5 friends make it claimable
// while `nextMilestoneToClaim` is 1, and claimed once that is 2.
void FriendInviteMilestoneModel::ApplyStateData(int currentProgress, int nextMilestoneToClaim) noexcept {
    if (currentProgress < CompletionThreshold) {
        ProgressStateType = ObjectiveStateType::Locked;
    } else {
        ProgressStateType =
            Index < nextMilestoneToClaim ? ObjectiveStateType::Claimed : ObjectiveStateType::Claimable;
    }
}

FriendInviteEventModel::FriendInviteEventModel(const std::shared_ptr<const FriendInviteEvent>& event,
                                               const NotificationModel& notifications)
    : FirstTabEventModel(event), _completionLevel(event->CompletionLevel) {
    IsSeen = notifications.HasSeenEvent(TrackingId());
    // The index is the position in the event's data, which is what the claimed count is compared
    // with, so the order must be kept.
    for (int index = 0; const auto& milestone : event->CompletionMilestones)
        _milestones.push_back({index++, milestone.CompletionCount, milestone.Rewards});
}

std::shared_ptr<InviteEventInfo> FriendInviteEventModel::GetInviteEventInfo(const InviteState& state,
                                                                            std::string_view eventId) {
    const auto found =
        std::ranges::find_if(state.Events, [&](const auto& info) { return info->EventId == eventId; });
    return found == state.Events.end() ? nullptr : *found;
}

void FriendInviteEventModel::ApplyStateData(const InviteState& state) {
    const auto info = GetInviteEventInfo(state, Id());
    // Without an entry the progress goes back to zero instead of keeping older values.
    if (!info) return SetDefaultState();
    int friends = 0;
    // Adds up all links: 2 invitees on one and 3 on another make 5.
    for (const auto& link : info->GeneratedInvitations)
        friends += static_cast<int>(link->EligibleInvitees.size());
    SetProgress(friends, info->MilestoneClaimed);
}

void FriendInviteEventModel::SetProgress(int friends, int milestonesClaimed) {
    _progress = friends;
    for (auto& milestone : _milestones)
        milestone.ApplyStateData(friends, milestonesClaimed);
}

bool FriendInviteEventModel::HasRewardToClaim() const {
    return std::ranges::count(_milestones, ObjectiveStateType::Claimable,
                              &FriendInviteMilestoneModel::ProgressStateType) > 0;
}

void FriendInviteEventModel::UpdateNotifications(InGameNotification& notification) const {
    // Adds one dot at most, even for an unseen event with several rewards, and none while the
    // event isn't live.
    notification.AddDefaultNotifications(IsLive() && (!IsSeen || HasRewardToClaim()) ? 1 : 0);
}

}  // namespace Havrel
