#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "data/ObjectiveStateType.h"
#include "data/live-events/RewardObject.h"
#include "models/events/HubEventModel.h"

namespace Havrel {

class NotificationModel;
struct FriendInviteEvent;
struct InGameNotification;
struct InviteEventInfo;
struct InviteState;

/// The rewards for so many friends.
struct FriendInviteMilestoneModel {
    int Index = 0;
    int CompletionThreshold = 0;
    std::vector<RewardObject> MissionRewards;
    ObjectiveStateType ProgressStateType = ObjectiveStateType::Locked;

    /// They are claimed in order.
    void ApplyStateData(int currentProgress, int nextMilestoneToClaim) noexcept;
};

/// An event that rewards the player for friends who reach a level.
class FriendInviteEventModel final : public FirstTabEventModel {
public:
    FriendInviteEventModel(const std::shared_ptr<const FriendInviteEvent>& event,
                           const NotificationModel& notifications);

    const std::vector<FriendInviteMilestoneModel>& MilestoneModels() const noexcept { return _milestones; }
    int CompletionLevel() const noexcept { return _completionLevel; }
    // In friends
    int CurrentProgress() const noexcept { return _progress; }
    int MaxProgress() const noexcept {
        return _milestones.empty() ? 0 : _milestones.back().CompletionThreshold;
    }

    /// Null when the state has nothing about that event.
    static std::shared_ptr<InviteEventInfo> GetInviteEventInfo(const InviteState& state,
                                                               std::string_view eventId);
    void ApplyStateData(const InviteState& state);
    void SetDefaultState() { SetProgress(0, 0); }

    bool HasRewardToClaim() const;
    void UpdateNotifications(InGameNotification& notification) const override;

private:
    void SetProgress(int friends, int milestonesClaimed);

    std::vector<FriendInviteMilestoneModel> _milestones;
    int _completionLevel;
    int _progress = 0;
};

}  // namespace Havrel
