/*
 * Finds where another enemy fits, given the columns that the active ones cover. GetSpawnPositions
 * chooses the rows by the type of phase and, if the front is full, tries again as if all had
 * stepped back. It moves only its own copies of the positions, so the caller has to act on
 * NeedToMoveBackward.
 */
#include "battle/rules/ai/MinionSpawnerHelper.h"

#include <algorithm>

#include "data/PhaseData.h"
#include "data/constants/GameConstants.h"
#include "models/battle/BattleModel.h"

namespace Havrel::Rules {
namespace {

using GameConstants::NumEnemyRows;

// The end of a span is exclusive: columns 0 and 2 with span 2 each touch but don't overlap, as 2 <
// 2 is false.
bool ShareAColumn(const EnemyPosition& left, const EnemyPosition& right) {
    return std::max(left.Column, right.Column) < std::min(left.Column + left.Span, right.Column + right.Span);
}

/// None while two of those that are there hide each other.
std::vector<EnemyPosition> FreePositions(const std::vector<EnemyPosition>& taken, int rows) {
    const auto isHiddenBy = [](const EnemyPosition& position, auto first, auto last) {
        return std::any_of(first, last,
                           [&](const EnemyPosition& other) { return ShareAColumn(position, other); });
    };
    std::vector<EnemyPosition> free;
    for (auto each = taken.begin(); each != taken.end(); ++each) {
        // Compares each position only with those before it, which covers every pair once and none
        // with itself.
        if (isHiddenBy(*each, taken.begin(), each)) return free;
    }
    for (int row = 0; row < rows; ++row) {
        const int span = GameConstants::MaxEnemySpan - row;
        for (int column = 0; column + span <= GameConstants::NumEnemyColumns; ++column) {
            const EnemyPosition candidate{row, column, span};
            if (!isHiddenBy(candidate, taken.begin(), taken.end())) free.push_back(candidate);
        }
    }
    return free;
}

}  // namespace

SpawnPositions GetSpawnPositions(const BattleModel& battle) {
    const PhaseData* const phase = battle.GetCurrentPhase();
    if (!phase) return {};

    std::vector<EnemyPosition> taken;
    for (const IEnemyModel* const enemy : battle.EnemyTeam.ActiveEnemies())
        taken.push_back(enemy->Position);
    if (phase->PhaseType == PhaseType::Static) return {FreePositions(taken, NumEnemyRows)};

    SpawnPositions positions{FreePositions(taken, 1)};
    // Nobody may stand in the last row, as a step back would take them off the field.
    const bool canStepBack = !battle.EnemyTeam.IsThereAnEnemyOnTheLastPossibleRow() &&
                             std::ranges::count(taken, NumEnemyRows - 1, &EnemyPosition::Row) == 0;
    if (!positions.Free.empty() || !canStepBack) return positions;

    std::ranges::for_each(taken, &EnemyPosition::MoveBackward);
    positions.Free = FreePositions(taken, 1);
    positions.NeedToMoveBackward = !positions.Free.empty();
    return positions;
}

}  // namespace Havrel::Rules
