#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/QuestType.h"
#include "models/objectives/QuestModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class IObjectiveModel;
struct BaseQuestEvent;
struct QuestDefaultEvent;
struct QuestOverrideEvent;
struct QuestsState;

/// When the current day and week of the quests end.
struct QuestTimestamps {
    std::int64_t DayEndTimestamp = 0;
    std::int64_t WeekEndTimestamp = 0;

    friend bool operator==(const QuestTimestamps&, const QuestTimestamps&) = default;
};

/// The quests that are live, and which of them have just become claimable.
class QuestsModel : public Trackable {
public:
    using Quests = std::vector<std::shared_ptr<QuestModel>>;
    using Objectives = std::vector<std::shared_ptr<IObjectiveModel>>;

    explicit QuestsModel(Ref<const IDatabaseService> database);

    /// Events that make no sense are logged and skipped.
    void Initialize(std::span<const std::shared_ptr<const QuestDefaultEvent>> defaultQuests,
                    std::span<const std::shared_ptr<const QuestOverrideEvent>> overrideQuests);
    /// A quest that it doesn't list keeps its progress.
    void ApplyStateData(const QuestsState& state);

    /// Has the daily, weekly, lifetime and battle pass ones, in this order.
    const OrderedDictionary<QuestType, Quests>& QuestModelsByType() const noexcept { return _byType; }
    const OrderedDictionary<std::string, std::shared_ptr<QuestModel>>& AllQuestModelsById() const noexcept {
        return _byId;
    }
    const QuestTimestamps& Timestamps() const noexcept { return _timestamps; }

    /// Those that became claimable during this run and still are.
    const Objectives& ClaimableQuests() const noexcept { return _claimable; }
    /// For who announces them, so that each is announced once.
    Objectives TakeClaimableQuests() { return std::exchange(_claimable, {}); }
    /// Of the active ones.
    int GetClaimableQuestCountForQuestType(QuestType type) const;

    Event<QuestTimestamps> ModelUpdated;
    /// When one has been added to them.
    Event<Objectives> ClaimableQuestsUpdated;

private:
    void AddQuest(std::string id, const BaseQuestEvent& event);
    void AddOverride(const QuestOverrideEvent& event);

    Ref<const IDatabaseService> _database;
    OrderedDictionary<QuestType, Quests> _byType;
    OrderedDictionary<std::string, std::shared_ptr<QuestModel>> _byId;
    Objectives _claimable;
    QuestTimestamps _timestamps;
};

}  // namespace Havrel
