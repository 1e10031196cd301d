#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "data/ObjectiveActionType.h"
#include "data/ObjectiveStateType.h"
#include "data/QuestType.h"
#include "data/live-events/RequirementObject.h"
#include "models/objectives/IObjectiveModel.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "models/objectives/TaskModel.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldModel;
struct BaseQuestEvent;
struct ObjectiveState;
struct ObjectiveThresholdObject;

/// A quest: a task, and the player's progress in it.
class QuestModel final : public IObjectiveModel {
public:
    QuestModel(std::string id, const BaseQuestEvent& event, Ref<const IDatabaseService> database);

    const std::string& Id() const noexcept { return _id; }
    Havrel::QuestType QuestType() const noexcept { return _type; }
    const TaskModel& Task() const noexcept { return _task; }
    const ObjectiveProgressModel& Progress() const noexcept { return _progress; }
    ObjectiveProgressModel& Progress() noexcept { return _progress; }
    /// One that is done by completing others.
    bool IsMasterQuest() const noexcept { return _task.ActionType == ObjectiveActionType::Complete; }

    /// Takes over the task, the thresholds and the requirements, each if the event has any.
    void OverrideQuestModel(const BaseQuestEvent& event);
    void ApplyStateData(std::shared_ptr<ObjectiveState> state);
    /// Whether it has ever had a state.
    bool IsInitialized() const noexcept { return _isInitialized; }

    const ObjectiveThresholdObject* GetCurrentThreshold() const override {
        return _progress.GetCurrentThreshold();
    }
    ObjectiveStateType GetStateType() const override { return _progress.GetCurrentState(); }
    std::string GetLocalizedDescription() const override;
    bool IsCompletable(const LivingWorldModel& world) const override;
    const std::vector<RequirementObject>& GetRequirements() const override { return _requirements; }

    /// -1 at the last threshold.
    int GetNextThresholdAmount() const { return _progress.GetNextThresholdAmount(); }
    bool IsVisible() const { return IsActive && GetStateType() != ObjectiveStateType::Claimed; }

    /// Whether it is offered to the player; the objective service decides.
    bool IsActive = false;

private:
    Ref<const IDatabaseService> _database;
    std::string _id;
    Havrel::QuestType _type;
    std::string _descriptionKey;
    TaskModel _task;
    ObjectiveProgressModel _progress;
    std::vector<RequirementObject> _requirements;
    bool _isInitialized = false;
};

}  // namespace Havrel
