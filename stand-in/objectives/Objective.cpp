/*
 * Brings the caller's quests and milestone events into one form and keeps the states of their
 * thresholds. `AllObjectives` ties each to its state in the caller's document, and the methods
 * change that shared state, which is why they can be const. `Reach` and `Pay` note the change in
 * the response, while `Restart` leaves this to whoever calls it. Progress and restarts go through
 * `Settle`, which works out which thresholds are claimable, in progress or locked.
 */
#include "stand-in/objectives/Objective.h"

#include "data/EventsState.h"
#include "data/MilestoneEventsChangesPayload.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/QuestsChangesPayload.h"
#include "data/QuestsState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Wallet.h"

namespace StandIn {
namespace {

using enum ObjectiveStateType;

/// The first threshold that isn't reached is in progress, and those after it are locked.
void Settle(ObjectiveState& state, const std::vector<ObjectiveThresholdObject>& thresholds) {
    // The content may have more or fewer thresholds than the stored state: new ones start locked,
    // and surplus ones are dropped.
    state.ThresholdStates.resize(thresholds.size(), Locked);
    bool isNext = true;
    for (std::size_t index = 0; index < thresholds.size(); ++index) {
        ObjectiveStateType& threshold = state.ThresholdStates[index];
        // What is claimed stays so whatever the progress, or it could be paid again.
        if (threshold == Claimed) continue;
        const bool isReached = state.CurrentProgress >= thresholds[index].MaxValue;
        // The exchange yields true only once. With thresholds at 10, 20 and 30 and a progress of
        // 12, the first is claimable, the second in progress and the third locked.
        threshold = isReached ? Claimable : std::exchange(isNext, false) ? InProgress : Locked;
    }
}

void AttachState(Objective& objective, auto& states, std::int64_t now) {
    auto& state = states.GetOrAdd(objective.Id);
    const bool isNew = !state;
    if (isNew) state = std::make_shared<ObjectiveState>();
    objective.State = state;
    // A stored state is settled again, because the thresholds can differ from those it was saved
    // with.
    isNew ? objective.Restart(now) : Settle(*state, objective.Thresholds);
}

/// A copy of what is there, or a new one, to be added to.
template <class Payload>
std::shared_ptr<std::remove_const_t<Payload>> Reopen(std::shared_ptr<Payload>& payload) {
    const auto open = payload ? std::make_shared<std::remove_const_t<Payload>>(*payload)
                              : std::make_shared<std::remove_const_t<Payload>>();
    // The response and the caller now share the copy, so what is added to it afterwards shows in
    // the response. Changes noted earlier in the call are kept.
    payload = open;
    return open;
}

}  // namespace

void Objective::Restart(std::int64_t now) const {
    // `Settle` leaves claimed thresholds alone, so they have to be cleared for a new round.
    State->ThresholdStates.clear();
    State->CurrentProgress = 0;
    State->StartTimestamp = now;
    Settle(*State, Thresholds);
}

void Objective::Reach(int points, ObjectiveResponse& response) const {
    if (Thresholds.empty()) return;
    // Progress ends at the last threshold: 35 points with a last one of 30 count as 30. Once
    // there, further points change nothing and aren't noted.
    points = std::min(points, Thresholds.back().MaxValue);
    if (points <= State->CurrentProgress) return;
    State->CurrentProgress = points;
    Settle(*State, Thresholds);
    NoteIn(response);
}

bool Objective::IsClaimable(int threshold) const {
    return threshold >= 0 && threshold < std::ssize(Thresholds) &&
           State->ThresholdStates[threshold] == ObjectiveStateType::Claimable;
}

std::vector<int> Objective::Claimable() const {
    std::vector<int> found;
    for (int threshold = 0; threshold < std::ssize(Thresholds); ++threshold) {
        if (IsClaimable(threshold)) found.push_back(threshold);
    }
    return found;
}

void Objective::Pay(int threshold, Call& call, ObjectiveResponse& response) const {
    // Marked before the grant, since gains can themselves count for objectives. The caller must
    // have checked that the threshold is claimable.
    State->ThresholdStates[threshold] = Claimed;
    NoteIn(response);
    Wallet(call, response).Grant(Thresholds[threshold].Rewards);
}

void Objective::NoteIn(ObjectiveResponse& response) const {
    const auto changes = Reopen(response.ObjectivesChangesPayload);
    if (Type == QuestType::Milestone) {
        Reopen(changes->MilestoneEventsChangesPayload)->ChangedMilestoneEventStates.Set(Id, State);
    } else {
        Reopen(changes->QuestsChangesPayload)->ChangedQuestStates.Set(Id, State);
    }
}

std::vector<Objective> AllObjectives(Call& call) {
    std::vector<Objective> all;
    QuestsModel quests(&call.Design());
    quests.Initialize(LiveEvents<QuestDefaultEvent>(call), LiveEvents<QuestOverrideEvent>(call));
    for (const auto& [id, quest] : quests.AllQuestModelsById()) {
        all.push_back({id, quest->QuestType(), quest->Task(), quest->Progress().Thresholds(), nullptr});
        AttachState(all.back(), call.Own<QuestsState>().QuestStates, call.Now);
    }
    for (const auto& event : LiveEvents<MilestoneEvent>(call)) {
        // The end of the preview is included and the beginning of the review isn't: with 100 and
        // 200, an event counts at 100 and at 199, but not at 200.
        const bool isLive = event->PreviewEnd() <= call.Now && call.Now < event->ReviewBegin();
        all.push_back({std::string(event->Id()), QuestType::Milestone, TaskModel(*event->Task),
                       event->Thresholds, nullptr, isLive});
        AttachState(all.back(), call.Own<EventsState>().MilestoneEventStates, call.Now);
    }
    return all;
}

}  // namespace StandIn
