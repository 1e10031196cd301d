/*
 * Checks the content of a friend invite event, from its milestones down to their rewards, and
 * gathers the errors in one string.
 */
#include "data/live-events/objectives/FriendInviteEvent.h"

#include <algorithm>

#include "data/RequirementType.h"
#include "data/live-events/payloads/Verify.h"

namespace Havrel {

bool FriendInviteMilestoneObject::IsValid(std::string& error) const {
    bool isValid = Verify(CompletionCount > 0, "Completion count must be greater than 0,\n", error);
    isValid &= Verify(!Rewards.empty(), "Rewards count must be greater than 0,\n", error);
    isValid &= AreValid(Rewards, error);
    return isValid;
}

bool FriendInviteEvent::IsContentValid(std::string& error) const {
    bool isValid =
        Verify(!CompletionMilestones.empty(), "CompletionMilestones cannot be null or empty.\n", error);
    isValid &= AreValid(CompletionMilestones, error);
    // The level has to be at least 1, so the default of 0 is refused.
    isValid &= Verify(CompletionLevel > 0, "CompletionLevel must be non negative.\n", error);
    // Triggers are optional; without them the result so far is final.
    if (Triggers.empty()) return isValid;

    // Each trigger needs the type Node, a node reference that is set and a mission index from 0
    // up.
    isValid &= std::ranges::all_of(Triggers, [](const RequirementObject& trigger) {
        return trigger.RequirementType == RequirementType::Node && trigger.Node.Reference() &&
               trigger.NodeMissionIndex >= 0;
    });
    return Verify(
        isValid, "Triggres are invalid make sure type is Node, mission index is > 0 and Node value is set.\n",
        error);
}

}  // namespace Havrel
