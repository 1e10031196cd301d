#pragma once

#include <memory>
#include <vector>

#include "data/ObjectiveStateType.h"
#include "data/live-events/objectives/TaskObject.h"

namespace Havrel {

class TaskModel;
struct ObjectiveState;

/// How far an objective has come along its thresholds.
class ObjectiveProgressModel {
public:
    static constexpr int InvalidIndex = -1;

    /// They are in ascending order.
    explicit ObjectiveProgressModel(std::vector<ObjectiveThresholdObject> thresholds)
        : _thresholds(std::move(thresholds)) {}

    const std::vector<ObjectiveThresholdObject>& Thresholds() const noexcept { return _thresholds; }

    /// The state is shared: what is forced below is written into it.
    void ApplyState(std::shared_ptr<ObjectiveState> state);

    /// Null until it has one.
    const std::shared_ptr<ObjectiveState>& State() const noexcept { return _state; }
    int GetPoints() const noexcept;
    /// Where the state says nothing, the first is in progress and the others are locked.
    ObjectiveStateType GetThresholdState(int index) const;
    ObjectiveStateType GetLastThresholdState() const;
    bool IsThresholdClaimed(int index) const {
        return GetThresholdState(index) == ObjectiveStateType::Claimed;
    }
    int GetThresholdClaimableCount() const;

    // The first that isn't claimed yet, or else the last. There is none without a state.
    int GetCurrentThresholdIndex() const noexcept { return _current; }
    const ObjectiveThresholdObject* GetCurrentThreshold() const { return ThresholdAt(_current); }
    ObjectiveStateType GetCurrentState() const;
    /// Of the one after it, or -1.
    int GetNextThresholdAmount() const;

    // The first that the points haven't reached, or else the last
    int GetInProgressThresholdIndex() const noexcept { return _inProgress; }
    const ObjectiveThresholdObject* GetInProgressThreshold() const { return ThresholdAt(_inProgress); }

    // Ahead of the server, for the current threshold, which stays the current one until the next state
    void ForceToInProgress();
    void ForceToClaimable();
    void ForceToClaimed();
    void ForceToClaimed(int threshold);
    /// Of a quest with this task: as it will look with its next threshold, unless this was the last. A master
    /// quest is claimed all at once.
    void ForceToClaimed(const TaskModel& task);

private:
    const ObjectiveThresholdObject* ThresholdAt(int index) const;

    std::vector<ObjectiveThresholdObject> _thresholds;
    std::shared_ptr<ObjectiveState> _state;
    int _current = InvalidIndex;
    int _inProgress = InvalidIndex;
};

}  // namespace Havrel
