/*
 * Pays the thresholds of milestone events, a single one or all that are claimable. Both commands
 * pick the events out of `AllObjectives`, whose entries share their state with the caller's
 * document, so paying through them also records the claim there.
 */
#include <algorithm>

#include "data/MilestoneClaimAllRequest.h"
#include "data/MilestoneClaimAllResponse.h"
#include "data/MilestoneClaimRequest.h"
#include "data/MilestoneClaimResponse.h"
#include "data/RosterState.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/objectives/Objective.h"
#include "stand-in/objectives/Objectives.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

std::vector<Objective> Events(Call& call) {
    std::vector<Objective> all = AllObjectives(call);
    // Looks at the type alone, so an event that has stopped counting can still be claimed while it
    // is listed.
    std::erase_if(all, [](const Objective& objective) { return objective.Type != QuestType::Milestone; });
    return all;
}

void ClaimMilestone(Call& call, const MilestoneClaimRequest& request, MilestoneClaimResponse& response) {
    const std::vector<Objective> events = Events(call);
    const auto event = std::ranges::find(events, request.MilestoneEventUid, &Objective::Id);
    // `IsClaimable` also refuses an index outside the thresholds, and `Pay` relies on that.
    Require(event != events.end() && event->IsClaimable(request.MilestoneIndex),
            "FailedToFindClaimableMilestone");
    event->Pay(request.MilestoneIndex, call, response);
    response.RosterState = Snapshot<RosterState>(call);
}

void ClaimAllMilestones(Call& call, const MilestoneClaimAllRequest&, MilestoneClaimAllResponse& response) {
    for (const Objective& event : Events(call)) {
        for (const int threshold : event.Claimable())
            event.Pay(threshold, call, response);
    }
    // Each payment notes itself in this payload, so it is still null when nothing was claimable.
    Require(response.ObjectivesChangesPayload != nullptr, "FailedToFindClaimableMilestone");
    response.RosterState = Snapshot<RosterState>(call);
}

}  // namespace

void AddMilestoneCommands(Commands& commands) {
    commands.Add(ClaimMilestone);
    commands.Add(ClaimAllMilestones);
}

}  // namespace StandIn
