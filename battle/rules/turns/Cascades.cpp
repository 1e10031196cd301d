/*
 * Brings the board to rest: pass after pass it processes the grid, fires tiles and shuffles when
 * no matches are left, until a pass changes nothing. The loops share battle.Pass, which holds the
 * latest pass and decides whether they go on. Triggers held back on the way run after the loop, in
 * a step of their own.
 */
#include "battle/rules/turns/Cascades.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/turns/Outcome.h"
#include "battle/rules/turns/Synergies.h"
#include "battle/rules/turns/TileFiring.h"
#include "data/BattleReportPayload.h"
#include "match3/GridController.h"
#include "models/battle/BattleReport.h"

namespace Havrel::Rules {
namespace {

// Odds that leave one colour only, or too many, would keep the board moving for ever.
constexpr int MaxCascades = 100;
// Bounds ShuffleIfStuck only.
constexpr int MaxShuffles = 10;

void Shuffle(BattleState& battle, MatchData& matchData) {
    GridController::ShuffleGrid(battle.Board, matchData);
    const auto scope = battle.Open(Scopes::Cascade{matchData, 1});
    ++battle.Report().NbShuffleExecuted;
    battle.Abilities.Raise({TriggerType::BoardShuffle}, BoardShuffleTriggerPayload{},
                           TriggerUsageContext::HoldUntilCascadesFinished);
}

void ProcessBoard(BattleState& battle, const std::optional<TileSwap>& swap, int number) {
    GridController::ProcessGrid(battle.Board, battle.Pass, true, swap);
    if (!battle.Pass.ModifiesGrid()) return;

    const auto scope = battle.Open(Scopes::Cascade{battle.Pass, number});
    FireTiles(battle, battle.Pass);
    UpdatePortraits(battle, true);
    // The first pass is the move itself. If three passes change the board, ComboUp is raised with
    // 2 and then 3. SolveGrid passes 1 each time and so makes no combos.
    if (number < 2) return;
    battle.Abilities.Raise({TriggerType::ComboUp}, ComboTriggerPayload{number},
                           TriggerUsageContext::HoldUntilCascadesFinished);
    AddPlayerCombo(battle.Report(), number);
}

}  // namespace

void ProcessCascades(BattleState& battle, std::optional<TileSwap> swap, bool isTap) {
    {
        const auto scope = battle.Open(Scopes::Step::Cascades);
        if (isTap) {
            // The tap's matches are already in battle.Pass and must fire before the loop processes
            // the grid into it again.
            const auto tap = battle.Open(Scopes::Cascade{battle.Pass, 1});
            FireTiles(battle, battle.Pass);
        }
        for (int number = 1; number <= MaxCascades && !battle.HasEnded(); ++number) {
            // The exchange empties the swap, so only the first pass sees it.
            ProcessBoard(battle, std::exchange(swap, std::nullopt), number);
            if (battle.Pass.NoMoreMatches) Shuffle(battle, battle.Pass);
            CheckWinOrLose(battle);
            if (!battle.Pass.ModifiesGrid()) break;
        }
    }
    const auto scope = battle.Open(Scopes::Step::Together);
    battle.Abilities.RunHeldTriggers();
}

bool SolveGrid(BattleState& battle, bool forceShuffle) {
    if (battle.HasEnded()) return false;
    int pass = 0;
    {
        const auto scope = battle.Open(Scopes::Step::Cascades);
        for (; pass < MaxCascades && !battle.HasEnded(); ++pass) {
            ProcessBoard(battle, std::nullopt, 1);
            // The exchange stands first in the condition, so a forced shuffle happens once, after
            // the first pass.
            if (std::exchange(forceShuffle, false) || battle.Pass.NoMoreMatches) Shuffle(battle, battle.Pass);
            if (!battle.Pass.ModifiesGrid()) break;
        }
    }
    const auto scope = battle.Open(Scopes::Step::Together);
    battle.Abilities.RunHeldTriggers();
    // The pass that changes nothing breaks out before it is counted. Two passes with changes and a
    // third without give 2, hence true; a board at rest from the outset gives 0.
    return pass > 0;
}

void ShuffleIfStuck(BattleState& battle) {
    for (int shuffles = 0; shuffles < MaxShuffles && !GridController::HasValidMoves(battle.Board);
         ++shuffles) {
        const auto scope = battle.Open(Scopes::Step::Cascades);
        // A MatchData of its own leaves battle.Pass alone.
        MatchData change;
        Shuffle(battle, change);
    }
}

}  // namespace Havrel::Rules
