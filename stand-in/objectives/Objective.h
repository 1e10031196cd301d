#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/ObjectiveResponse.h"
#include "data/ObjectiveState.h"
#include "data/QuestType.h"
#include "data/live-events/objectives/TaskObject.h"
#include "models/objectives/TaskModel.h"
#include "stand-in/world/Call.h"

namespace StandIn {

/// One of the caller's quests or milestone events, for the length of a call. What changes it also notes it in
/// the response.
struct Objective {
    std::string Id;
    /// `Milestone` for an event.
    QuestType Type;
    TaskModel Task;
    std::vector<ObjectiveThresholdObject> Thresholds;
    /// That in the caller's document.
    std::shared_ptr<ObjectiveState> State;
    /// An event counts only while it is live.
    bool IsCounting = true;

    /// No points, and the first threshold in progress.
    void Restart(std::int64_t now) const;
    /// Points never go down.
    void Reach(int points, ObjectiveResponse& response) const;

    bool IsClaimable(int threshold) const;
    /// The indices of those thresholds.
    std::vector<int> Claimable() const;
    void Pay(int threshold, Call& call, ObjectiveResponse& response) const;

    void NoteIn(ObjectiveResponse& response) const;
};

/// The quests, then the events. One that has no state yet is given one.
std::vector<Objective> AllObjectives(Call& call);

}  // namespace StandIn
