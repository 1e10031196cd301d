/*
 * Steps root actions on two tracks. Parallel ones each get a step per update; queued ones run from
 * the front, and the next has its turn only when the one before is completed. Completed actions
 * are removed, so two empty tracks mean idle.
 */
#include "battle/playback/MasterSequencer.h"

#include <algorithm>

#include "battle/playback/actions/FeedbackBattleAction.h"

namespace Havrel {

void MasterSequencer::AddParallelAction(ActionPtr action) {
    if (action) _parallel.push_back(std::move(action));
}

void MasterSequencer::QueueSequentialAction(ActionPtr action) {
    if (action) _sequential.push_back(std::move(action));
}

// The parallel loop goes by index and holds a copy of the pointer, since an append may move the
// vector's storage during Process.
void MasterSequencer::Update() {
    // An action may lead to a command, which adds another.
    for (std::size_t next = 0; next < _parallel.size(); ++next)
        ActionPtr(_parallel[next])->Process();
    std::erase_if(_parallel, std::mem_fn(&BattleAction::IsCompleted));

    // Goes on to the next action in the same update, so a row of actions that complete at once
    // costs a single frame.
    for (; !_sequential.empty(); _sequential.pop_front()) {
        _sequential.front()->Process();
        if (!_sequential.front()->IsCompleted()) break;
    }
}

Actions MasterSequencer::Roots() const {
    Actions roots = _parallel;
    roots.insert(roots.end(), _sequential.begin(), _sequential.end());
    return roots;
}

bool MasterSequencer::IsAnyActionRunning() const noexcept {
    // A queued action counts until it is removed, a parallel one only until its soft completion.
    return !_sequential.empty() || !std::ranges::all_of(_parallel, &BattleAction::IsSoftCompleted);
}

bool MasterSequencer::WillContainBlockingAction() const {
    const auto blocks = [](const BattleAction& action) {
        return !action.IsSoftCompleted() &&
               (FeedbackOf<MoveEnemyAction>(action) || FeedbackOf<ReplaceTilesAction>(action) ||
                FeedbackOf<MoveAndCreateTilesAction>(action));
    };
    return std::ranges::any_of(
        Roots(), [&](const ActionPtr& root) { return !GetAllSubActions(root, blocks).empty(); });
}

}  // namespace Havrel
