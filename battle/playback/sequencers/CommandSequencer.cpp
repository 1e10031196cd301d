/*
 * Gathers what one command has recorded into a single root action and hands it to the master
 * sequencer, beside the roots of earlier commands. Finish adds the closing updates, settles how
 * long input stays locked, appends the outcome, and makes whoever comes or goes wait for his
 * earlier comings and goings. The lock is taken on the model at once, while its release is an
 * action within the root.
 */
#include "battle/playback/sequencers/CommandSequencer.h"

#include <algorithm>

namespace Havrel::Playback {
namespace {

using CommandKind = Scopes::Command::Kind;

bool HasBossIntro(const ActionPtr& action) {
    return !GetAllSubActions(action, FeedbackOf<BossIntroAction>).empty();
}

const Character* WhoComesOrGoes(const BattleAction& action) {
    if (const auto* const spawn = FeedbackOf<SpawnEnemyAction>(action)) return spawn->Model;
    if (const auto* const revival = FeedbackOf<ReviveCharacterAction>(action)) return revival->Target;
    const auto* const defeat = FeedbackOf<DefeatCharacterAction>(action);
    return defeat ? defeat->Target : nullptr;
}

/// Commands overlap on the screen, but nobody comes back there before he has fallen, or falls before he has
/// come.
void LetThemComeAndGoInTurn(const ActionPtr& earlierCommands, const ActionPtr& command) {
    const Actions earlier = GetAllSubActions(earlierCommands, WhoComesOrGoes);
    for (const ActionPtr& change : GetAllSubActions(command, WhoComesOrGoes)) {
        // Appended to After, so that waits set before remain.
        std::ranges::copy_if(
            earlier, std::back_inserter(static_cast<FeedbackBattleAction&>(*change).After),
            [&](const ActionPtr& each) { return WhoComesOrGoes(*each) == WhoComesOrGoes(*change); });
    }
}

}  // namespace

/// The player may move again while the end of the enemies' turn still plays.
ActionPtr CommandSequencer::LockedWhileTheBoardIsBusy() {
    // With five actions and a mark at three, the first three are the board and the last two follow
    // it. Without a mark the second part is empty.
    const auto postBoardBegin =
        _actions.begin() + static_cast<std::ptrdiff_t>(_postBoardBegin.value_or(_actions.size()));
    const ActionPtr board = Sequential({_actions.begin(), postBoardBegin});
    const ActionPtr postBoard = Sequential({postBoardBegin, _actions.end()});
    // A boss intro keeps input locked until all of the second part is over, not just its blockers.
    const Actions blockers = HasBossIntro(postBoard)
                                 ? Actions{postBoard}
                                 : GetAllSubActions(postBoard, &BattleAction::IsBoardBlocker);
    return Sequential({board, Parallel({postBoard, Sequential({Monitored(blockers), _make.UnlockInput()})})});
}

ActionPtr CommandSequencer::WithOutcome(ActionPtr root) {
    // Asks whether there is an outcome at all. A lost battle holds false and goes on.
    if (!_isWon) return root;
    return Sequential({std::move(root), Monitored(_master.Roots()),
                       _make.Call(&IBattleActionProvider::CloseHud),
                       _make.Call(&IPlaybackHost::OnBattleOutcome, *_isWon)});
}

void CommandSequencer::Finish() {
    _make.Gate.SetActiveEnemies(static_cast<int>(_make.Model.EnemyTeam.Active().size()));
    Add(_make.UpdateWeakSpots());
    if (_actions.empty() && !_isWon) return;
    Add(_make.Call(&IBattleActionProvider::UpdateStatusCounters));

    // At once, so that no other move gets in before the next frame.
    const bool locksInput = _kind == CommandKind::Move || _kind == CommandKind::Item;
    if (locksInput) _make.Model.AddInputLock();
    // Last in the list, so an item keeps input locked for its whole sequence.
    if (locksInput && _kind == CommandKind::Item) Add(_make.UnlockInput());
    const ActionPtr root =
        WithOutcome(locksInput && _kind == CommandKind::Move ? LockedWhileTheBoardIsBusy()
                                                             : Sequential(std::move(_actions)));
    LetThemComeAndGoInTurn(Parallel(_master.Roots()), root);
    if (HasBossIntro(root) && _kind != CommandKind::Start) return _master.QueueSequentialAction(root);
    _master.AddParallelAction(root);
}

}  // namespace Havrel::Playback
