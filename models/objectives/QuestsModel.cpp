/*
 * Builds the quests from default and override events, feeds them the player's state and reports
 * those that have become claimable. Quests are kept twice, by type for counting and by id for
 * overrides and state, and both share the same objects. Initialize comes first, as ApplyStateData
 * reaches quests through their ids. A second Initialize creates new objects without a state.
 */
#include "models/objectives/QuestsModel.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/ObjectiveState.h"
#include "data/ObjectiveStateType.h"
#include "data/QuestsState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/logging/HvLogger.h"

namespace Havrel {
namespace {

/// Tells whether that has made it claimable. The first state never does, so a start raises no toasts.
bool Advance(QuestModel& quest, std::shared_ptr<ObjectiveState> state) {
    // These three must be read before the new state is applied, which overwrites what they look
    // at.
    const bool wasInitialized = quest.IsInitialized();
    const bool wasInProgress = quest.GetStateType() == ObjectiveStateType::InProgress;
    const int thresholdBefore = quest.Progress().GetInProgressThresholdIndex();
    quest.ApplyStateData(std::move(state));

    // Catches a quest that was claimable already and has now passed another threshold: with 10, 20
    // and 30, going from 12 to 22 points moves the index from 1 to 2.
    const bool hasAdvanced =
        wasInProgress || quest.Progress().GetInProgressThresholdIndex() > thresholdBefore;
    return wasInitialized && hasAdvanced && quest.IsClaimable() && !quest.IsMasterQuest();
}

}  // namespace

QuestsModel::QuestsModel(Ref<const IDatabaseService> database) : _database(std::move(database)) {
    for (const auto type : {QuestType::Daily, QuestType::Weekly, QuestType::Lifetime, QuestType::BattlePass})
        _byType.Add(type, {});
}

void QuestsModel::Initialize(std::span<const std::shared_ptr<const QuestDefaultEvent>> defaultQuests,
                             std::span<const std::shared_ptr<const QuestOverrideEvent>> overrideQuests) {
    _byId.clear();
    for (auto& [type, quests] : _byType)
        quests.clear();
    // Defaults go first, since an override looks up its target by id among the quests added so
    // far.
    for (const auto& event : defaultQuests) {
        if (event->Task) {
            AddQuest(IdOf(event->Token), *event);
        } else {
            HvLogger::LogHvError(fmt::format("Quest with ID '{}' in campaign: '{}' has no task set.",
                                             IdOf(event->Token), event->TemporalName));
        }
    }
    for (const auto& event : overrideQuests)
        AddOverride(*event);
    // Those that have yet to be announced, too.
    for (auto& quest : _claimable)
        quest = _byId.TryGet(static_cast<const QuestModel&>(*quest).Id()).value_or(nullptr);
    // The loop above swaps old objects for the new ones of the same id, and those whose id is gone
    // became null. Without the swap they would be lost, as a new quest's first state never counts
    // as an advance.
    std::erase(_claimable, nullptr);
}

void QuestsModel::AddOverride(const QuestOverrideEvent& event) {
    // An override with an id changes an existing quest and never adds one. Without an id it
    // becomes a quest of its own, below.
    if (const std::string& id = IdOf(event.Token); !id.empty()) {
        if (auto* quest = _byId.FindObject(id)) return quest->OverrideQuestModel(event);
        return HvLogger::LogHvError(
            "A QuestOverrideEvent used to override a default event must have the same TokenID.");
    }
    if (event.Token)
        HvLogger::LogError(
            "QuestOverrideEvent should either not have a TokenID, or have a TokenID that already exists as a "
            "QuestDefaultEvent.");
    // The second id in the tracking id serves as the quest's id; with fewer than two it is empty.
    const auto ids = GetEventIds(event.TrackingId);
    AddQuest(std::string(ids.size() > 1 ? ids[1] : ""), event);
}

void QuestsModel::AddQuest(std::string id, const BaseQuestEvent& event) {
    auto* quests = _byType.Find(event.QuestType);
    // Only the types set up in the constructor are kept; a quest of another type is dropped
    // silently.
    if (!quests) return;
    const auto& quest = quests->emplace_back(std::make_shared<QuestModel>(id, event, _database));
    if (id.empty()) {
        HvLogger::LogHvError("There is a Quest who's data is empty or null");
    } else if (!_byId.TryAdd(id, quest)) {
        HvLogger::LogHvError(fmt::format("A Quest with ID {} already exists.", id));
    }
}

void QuestsModel::ApplyStateData(const QuestsState& state) {
    _timestamps = {state.DailyQuestEndTimestamp, state.WeeklyQuestEndTimestamp};
    bool hasAdded = false;
    for (const auto& [id, quest] : _byId) {
        const auto* questState = state.QuestStates.Find(id);
        // A quest that the update doesn't mention keeps the state it has.
        if (!questState || !Advance(*quest, *questState)) continue;
        _claimable.push_back(quest);
        hasAdded = true;
    }
    // Runs over the earlier entries too, so quests claimed since the last update drop out before
    // listeners get the list.
    std::erase_if(_claimable, [](const auto& quest) { return !quest->IsClaimable(); });

    // Raised just when this update made something claimable, but it carries the whole list.
    if (hasAdded) ClaimableQuestsUpdated(_claimable);
    ModelUpdated(_timestamps);
}

// Inactive quests don't count here, though they can be in the list of claimable ones. An unknown
// type gives 0.
int QuestsModel::GetClaimableQuestCountForQuestType(QuestType type) const {
    const auto* quests = _byType.Find(type);
    if (!quests) return 0;
    return static_cast<int>(std::ranges::count_if(
        *quests, [](const auto& quest) { return quest->IsActive && quest->IsClaimable(); }));
}

}  // namespace Havrel
