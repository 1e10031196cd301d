/*
 * Joins actions into one whose state follows from theirs. The factories differ in how the children
 * are played and whose state counts, and all go through Consolidate. In each frame the composite
 * first processes the children that it plays and then reads the states, so their progress counts
 * at once.
 */
#include "battle/playback/actions/Composites.h"

#include <algorithm>

namespace Havrel {
namespace {

enum class Play { InTurn, AtOnce, Not };
enum class Wait { ForAll, ForAny };

class MultiBattleAction final : public BattleAction {
public:
    MultiBattleAction(Actions actions, Play play, Wait wait, Completion completion) noexcept
        : _actions(std::move(actions)), _play(play), _wait(wait), _completion(completion) {}

    std::span<const ActionPtr> Children() const noexcept override {
        return _play == Play::Not ? std::span<const ActionPtr>() : _actions;
    }

private:
    void InternalProcess() override {
        for (const ActionPtr& child : Children()) {
            child->Process();
            // Earlier children are processed again in each frame, so one that is soft-completed
            // animates on while the next plays.
            if (_play == Play::InTurn && !child->IsSoftCompleted()) break;
        }

        // States compare in the order of their enum: with one child Completed and one Running,
        // ForAll goes by Running and waits, while ForAny completes. This reads _actions, as
        // Children() is empty when they are only watched. Consolidate lets no empty list through,
        // which would have no least element.
        const auto [least, most] = std::ranges::minmax_element(_actions, {}, &BattleAction::CurrentState);
        const BattleAction& deciding = _wait == Wait::ForAll ? **least : **most;
        if (deciding.IsCompleted()) {
            Complete();
        } else if (deciding.IsSoftCompleted() && _completion == Completion::Soft) {
            SoftComplete();
        }
    }

    Actions _actions;
    Play _play;
    Wait _wait;
    Completion _completion;
};

ActionPtr Consolidate(Actions actions, Play play, Wait wait, Completion completion) {
    std::erase(actions, nullptr);
    if (actions.empty()) return nullptr;
    // A lone action already tells what a soft wrapper would. A strict wrapper has to hide its soft
    // completion, and a watched action must not be handed out to be played again.
    if (actions.size() == 1 && play != Play::Not && completion == Completion::Soft) return actions.front();
    return std::make_shared<MultiBattleAction>(std::move(actions), play, wait, completion);
}

}  // namespace

ActionPtr Sequential(Actions actions, Completion completion) {
    return Consolidate(std::move(actions), Play::InTurn, Wait::ForAll, completion);
}

ActionPtr Parallel(Actions actions, Completion completion) {
    return Consolidate(std::move(actions), Play::AtOnce, Wait::ForAll, completion);
}

ActionPtr RaceParallel(Actions actions, Completion completion) {
    return Consolidate(std::move(actions), Play::AtOnce, Wait::ForAny, completion);
}

ActionPtr Monitored(Actions actions, Completion completion) {
    return Consolidate(std::move(actions), Play::Not, Wait::ForAll, completion);
}

ActionPtr RaceMonitored(Actions actions, Completion completion) {
    return Consolidate(std::move(actions), Play::Not, Wait::ForAny, completion);
}

}  // namespace Havrel
