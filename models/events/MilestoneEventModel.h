/*
 * Joins a hub event with the progress of its single task, so that the same object serves the event
 * hub and code that works with objectives. The server's state goes into `_progress`, and the
 * current threshold, the state type and the badge are all read from there.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "data/ObjectiveStateType.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "models/events/HubEventModel.h"
#include "models/objectives/IObjectiveModel.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "models/objectives/TaskModel.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldModel;
struct InGameNotification;
struct ObjectiveState;
struct ObjectiveThresholdObject;

/// An event with one task, and rewards along the way.
class MilestoneEventModel final : public HubEventModel, public IObjectiveModel {
public:
    MilestoneEventModel(const std::shared_ptr<const MilestoneEvent>& event,
                        Ref<const IDatabaseService> database);

    // The cast holds because the constructor accepts nothing but a `MilestoneEvent`.
    const MilestoneEvent& EventData() const noexcept { return static_cast<const MilestoneEvent&>(*Event()); }
    const TaskModel& Task() const noexcept { return _task; }
    const ObjectiveProgressModel& Progress() const noexcept { return _progress; }
    // Lets `EventsModel` compare the progress before and after it applies a state.
    ObjectiveProgressModel& Progress() noexcept { return _progress; }

    // Changes the progress only. An event updated this way isn't queued as claimable, which
    // `EventsModel::ApplyStateData` does.
    void ApplyStateData(std::shared_ptr<ObjectiveState> state) { _progress.ApplyState(std::move(state)); }

    /// Of its task.
    std::string GetLocalizedDescription() const override;
    // The hub's own description, which the override above replaces with that of the task.
    std::string GetBaseLocalizedDescription() const { return HubEventModel::GetLocalizedDescription(); }
    void UpdateNotifications(InGameNotification& notification) const override;

    const ObjectiveThresholdObject* GetCurrentThreshold() const override {
        return _progress.GetCurrentThreshold();
    }
    ObjectiveStateType GetStateType() const override { return _progress.GetCurrentState(); }
    // The world model plays no part in the answer.
    bool IsCompletable(const LivingWorldModel&) const override { return true; }
    const std::vector<RequirementObject>& GetRequirements() const override { return HubEvent().Requirements; }

private:
    // Kept because the task needs it each time the description is built.
    Ref<const IDatabaseService> _database;
    TaskModel _task;
    ObjectiveProgressModel _progress;
};

}  // namespace Havrel
