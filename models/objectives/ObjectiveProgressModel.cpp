/*
 * Tracks an objective along its thresholds with two indices worked out whenever a state arrives.
 * One follows the threshold states and tells what to claim or work on, the other follows the
 * points alone. The two can differ: with points past a threshold that is still unclaimed, the
 * second is already further on. The Force methods write into the shared state and leave both
 * indices as they are.
 */
#include "models/objectives/ObjectiveProgressModel.h"

#include <algorithm>

#include "data/ObjectiveActionType.h"
#include "data/ObjectiveState.h"
#include "data/logging/HvLogger.h"
#include "models/objectives/TaskModel.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

using enum ObjectiveStateType;

void ObjectiveProgressModel::ApplyState(std::shared_ptr<ObjectiveState> state) {
    _state = std::move(state);
    // Reset first, so that a null state or a lack of thresholds leaves no index from the state
    // before.
    _current = _inProgress = InvalidIndex;
    if (!_state) return;
    if (_thresholds.empty()) return HvLogger::LogError("No thresholds set.");

    const auto& states = _state->ThresholdStates;
    const auto open =
        std::ranges::find_if(states, [](auto each) { return each == Claimable || each == InProgress; });
    // With three thresholds, all claimed, the search ends at 3 and is clamped to 2, the last. An
    // empty list of states gives -1, which is InvalidIndex.
    _current = static_cast<int>(
        std::min({open - states.begin(), std::ssize(states) - 1, std::ssize(_thresholds) - 1}));

    // Strictly greater, so reaching an amount moves on: with thresholds 10 and 20, 10 points give
    // index 1. This relies on the ascending order.
    const auto ahead =
        std::ranges::find_if(_thresholds, [&](const auto& each) { return each.MaxValue > GetPoints(); });
    _inProgress = static_cast<int>(std::min(ahead - _thresholds.begin(), std::ssize(_thresholds) - 1));
}

int ObjectiveProgressModel::GetPoints() const noexcept { return _state ? _state->CurrentProgress : 0; }

const ObjectiveThresholdObject* ObjectiveProgressModel::ThresholdAt(int index) const {
    return index >= 0 && index < std::ssize(_thresholds) ? &_thresholds[index] : nullptr;
}

ObjectiveStateType ObjectiveProgressModel::GetThresholdState(int index) const {
    if (_state && index >= 0 && index < std::ssize(_state->ThresholdStates))
        return _state->ThresholdStates[index];
    return index == 0 ? InProgress : Locked;
}

ObjectiveStateType ObjectiveProgressModel::GetLastThresholdState() const {
    // Without thresholds this asks for index -1 and gets Locked.
    return GetThresholdState(static_cast<int>(_thresholds.size()) - 1);
}

int ObjectiveProgressModel::GetThresholdClaimableCount() const {
    return _state ? static_cast<int>(std::ranges::count(_state->ThresholdStates, Claimable)) : 0;
}

ObjectiveStateType ObjectiveProgressModel::GetCurrentState() const {
    return _current == InvalidIndex ? InProgress : GetThresholdState(_current);
}

int ObjectiveProgressModel::GetNextThresholdAmount() const {
    // Before there is a state the current index is -1, so this gives the amount of the first
    // threshold.
    const auto* next = ThresholdAt(_current + 1);
    return next ? next->MaxValue : -1;
}

void ObjectiveProgressModel::ForceToInProgress() {
    // A valid index implies a state and at least one threshold, so this check also guards the
    // accesses below.
    if (_current == InvalidIndex) return;
    _state->CurrentProgress = 1;
    ElementAt(_state->ThresholdStates, _current) = InProgress;
}

void ObjectiveProgressModel::ForceToClaimable() {
    if (_current == InvalidIndex) return;
    _state->CurrentProgress = _thresholds[_current].MaxValue;
    ElementAt(_state->ThresholdStates, _current) = Claimable;
}

void ObjectiveProgressModel::ForceToClaimed() {
    if (_current != InvalidIndex) ElementAt(_state->ThresholdStates, _current) = Claimed;
}

void ObjectiveProgressModel::ForceToClaimed(int threshold) {
    if (_state) ElementAt(_state->ThresholdStates, threshold) = Claimed;
}

void ObjectiveProgressModel::ForceToClaimed(const TaskModel& task) {
    if (_current == InvalidIndex) return;
    auto& states = _state->ThresholdStates;
    if (task.ActionType == ObjectiveActionType::Complete) {
        std::ranges::replace(states, Claimable, Claimed);
    } else if (_current + 1 >= std::ssize(states) || !ThresholdAt(_current + 1)) {
        ForceToClaimed();
    } else {
        // The slot of the current threshold takes on the state of the next. With a next amount of
        // 20, 25 points make it claimable at once and 15 leave it in progress.
        states[_current] = GetPoints() >= GetNextThresholdAmount() ? Claimable : InProgress;
    }
}

}  // namespace Havrel
