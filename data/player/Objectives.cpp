/*
 * Brings the changes from a reply into the states of quests and milestone events. Both kinds take
 * the same path: every state in the table is replaced by a clone, then the changed ones go in by
 * uid. Pointers that others took from the table before therefore never see the update.
 */
#include "data/player/Objectives.h"

#include "data/EventsState.h"
#include "data/MilestoneEventsChangesPayload.h"
#include "data/ObjectiveState.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/QuestsChangesPayload.h"
#include "data/QuestsState.h"

namespace Havrel {
namespace {

using ObjectiveStates = OrderedDictionary<std::string, std::shared_ptr<ObjectiveState>>;

/// Whoever holds a state that didn't change goes on with the former one.
void Copy(ObjectiveStates& states) {
    for (auto&& [uid, state] : states)
        state = std::make_shared<ObjectiveState>(*state);
}

// The changed states go in as they are, so the table then shares them with the payload. Cloning
// comes first and touches only the former ones.
void Merge(ObjectiveStates& states, const ObjectiveStates& changed) {
    Copy(states);
    for (const auto& [uid, state] : changed)
        states.Set(uid, state);
}

}  // namespace

std::shared_ptr<QuestsState> GetCopy(const QuestsState& quests) {
    auto copy = std::make_shared<QuestsState>(quests);
    Copy(copy->QuestStates);
    return copy;
}

void ApplyQuestChanges(QuestsState& quests, const ObjectivesChangesPayload* changes) {
    if (!changes || !changes->QuestsChangesPayload) return;
    const QuestsChangesPayload& changed = *changes->QuestsChangesPayload;
    // A timestamp of 0 means that the reply brings no new end, so the former one stays.
    if (changed.ChangedDailyTimestamp != 0) quests.DailyQuestEndTimestamp = changed.ChangedDailyTimestamp;
    if (changed.ChangedWeeklyTimestamp != 0) quests.WeeklyQuestEndTimestamp = changed.ChangedWeeklyTimestamp;
    Merge(quests.QuestStates, changed.ChangedQuestStates);
}

void UpdateMilestoneEventStates(EventsState& events, const MilestoneEventsChangesPayload& changes) {
    Merge(events.MilestoneEventStates, changes.ChangedMilestoneEventStates);
}

}  // namespace Havrel
