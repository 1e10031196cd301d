/*
 * Describes an event that rewards a player for invited friends, as a list of milestones with a
 * count and rewards each. The event adds the level that counts as completed and its triggers, and
 * checks them all in IsContentValid.
 */
#pragma once

#include <string>
#include <vector>

#include "data/live-events/HubFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/RewardObject.h"

namespace Havrel {

struct FriendInviteMilestoneObject {
    // The default of 0 doesn't pass IsValid, so a milestone has to state its count.
    int CompletionCount = 0;
    std::vector<RewardObject> Rewards;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("completion", self.CompletionCount);
        field("rewards", self.Rewards);
    }
};

/// Rewards the player for friends who reach a level. Its triggers are the missions after which it reminds.
struct FriendInviteEvent : HubFimbrelEvent {
    std::vector<RequirementObject> Triggers;
    std::vector<FriendInviteMilestoneObject> CompletionMilestones;
    int CompletionLevel = 0;

    bool IsContentValid(std::string& error) const override;

    static void Fields(auto& self, auto&& field) {
        field("triggers", self.Triggers);
        field("milestones", self.CompletionMilestones);
        field("level", self.CompletionLevel);
        HubFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
