/*
 * Moves an action through its states, at most one step for each call of Process, and gathers an
 * action and all that it plays into one list. The first call both starts it and takes a step,
 * unless starting has already completed it.
 */
#include "battle/playback/actions/BattleAction.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "data/logging/HvLogger.h"

namespace Havrel {
namespace {

void Collect(const ActionPtr& action, const std::function<bool(const BattleAction&)>& filter,
             Actions& found) {
    if (filter(*action)) found.push_back(action);
    for (const ActionPtr& child : action->Children())
        Collect(child, filter, found);
}

}  // namespace

void BattleAction::Process() {
    try {
        if (_state == State::Unknown) {
            _state = State::Running;
            Start();
        }
        if (!IsCompleted()) InternalProcess();
    } catch (const Exception&) {
        // Whatever waits for it would wait for ever, and the player with it.
        HvLogger::LogException("A battle action failed", std::current_exception());
        Complete();
    }
}

// The max keeps a late call from taking a completed action back.
void BattleAction::SoftComplete() noexcept { _state = std::max(_state, State::SoftCompleted); }

void BattleAction::Complete() {
    // Set before the callback runs, which thus finds the action completed. The exchange empties
    // OnCompleted first, so a second call runs nothing.
    _state = State::Completed;
    if (OnCompleted) std::exchange(OnCompleted, nullptr)();
}

std::function<void()> BattleAction::SoftCompleteCallback() {
    // A view that keeps the callback doesn't keep the action alive.
    return [weak = weak_from_this()] {
        if (const ActionPtr action = weak.lock()) action->SoftComplete();
    };
}

Actions GetAllSubActions(const ActionPtr& action, const std::function<bool(const BattleAction&)>& filter) {
    Actions found;
    if (action) Collect(action, filter, found);
    return found;
}

}  // namespace Havrel
