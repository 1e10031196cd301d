/*
 * Moves the enemies between rows and lets those enter who come into view. Row 0 is the front, and
 * rows from VisibleRows on are out of sight. MoveEnemiesWave decides whether the phase allows an
 * advance; MoveEnemiesForward then derives a number of rows, moves the active enemies and passes
 * the same number to SpawnNextEnemies. MoveEnemiesBackward works the other way, by a single row.
 */
#include "battle/rules/turns/EnemyMovement.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/ai/EnemiesTurnCounterProvider.h"
#include "battle/rules/turns/Phases.h"
#include "data/PhaseData.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel::Rules {
namespace {

/// The one there leads the opponent's team.
constexpr int PvpLeaderColumn = 3;

int RowOf(const IEnemyModel* enemy) noexcept { return enemy->Position.Row; }

/// Equipment goes first.
template <class Move>
void MoveWithEquipment(IEnemyModel& enemy, Move move) {
    if (enemy.Equipment) move(*enemy.Equipment);
    move(enemy);
}

// Sorted with the nearest first, because the caller reads the distance off the front. upper_bound
// keeps the team's order within a row: rows 2, 0, 2 become 0, 2, 2. In a static phase a raid boss
// is left out.
EnemyTeamModel::EnemyList MovingEnemies(const EnemyTeamModel& team, PhaseType type) {
    EnemyTeamModel::EnemyList moving;
    for (IEnemyModel* const enemy : team.ActiveEnemies()) {
        if (type == PhaseType::Static && enemy->IsRaidBoss()) continue;
        moving.insert(std::ranges::upper_bound(moving, RowOf(enemy), {}, RowOf), enemy);
    }
    return moving;
}

// The row of the nearest enemy still waiting. The check comes first because the minimum of an
// empty range is undefined.
int GetNextEnemyRow(const EnemyTeamModel& team) {
    return team.HasUnspawned() ? std::ranges::min(team.UnspawnedEnemies() | std::views::transform(RowOf))
                               : VisibleRows;
}

/// True when anybody came.
bool SpawnNextEnemies(BattleState& battle, int rows, bool isInitialPhase) {
    BattleModel& model = battle.Model;
    if (!isInitialPhase) model.CurrentRowInPhase += rows;
    // The row has already been advanced here. From row 2, an advance by 1 makes it 3 and asks for
    // enemies before row 6.
    const auto inView = model.EnemyTeam.GetUnspawnedEnemiesBeforeCurrentRow(
        model.CurrentRowInPhase + VisibleRows, rows, isInitialPhase);
    // An advance by 0 rows brings nobody in, whatever was found above.
    if (rows < 1) return false;

    for (IEnemyModel* const enemy : inView) {
        // Asked within the loop, after the earlier ones have been spawned, so each counter is
        // chosen for the team as it stands by then.
        const int counter = EnemiesTurnCounterProvider::TryGetDistinctTurnCounterFrom(
            model.EnemyTeam, battle.Config.BasicAttackRate, battle.Random());
        SpawnEnemy(battle, *enemy,
                   {Facts::EnemySpawned::Manner::FromBehind, std::max(RowOf(enemy) - rows, 0), counter,
                    isInitialPhase});
    }
    return !inView.empty();
}

}  // namespace

void MoveEnemiesWave(BattleState& battle) {
    const EnemyTeamModel& team = battle.Model.EnemyTeam;
    if (battle.HasEnded() || (!team.HasActive() && !team.HasUnspawned())) return;

    const PhaseType type = battle.Model.GetCurrentPhase()->PhaseType;
    if (type == PhaseType::Static) return;
    // In PvP the line halts in row 1, so anybody standing there means that it has arrived.
    if (type == PhaseType::Pvp && std::ranges::count(team.ActiveEnemies(), 1, RowOf) > 0) return;
    const auto scope = battle.Open(Scopes::Step::Advance);
    MoveEnemiesForward(battle, false);
}

void MoveEnemiesForward(BattleState& battle, bool isInitialPhase) {
    const EnemyTeamModel& team = battle.Model.EnemyTeam;
    const PhaseType type = battle.Model.GetCurrentPhase()->PhaseType;
    const auto moving = MovingEnemies(team, type);
    // The foremost mover sets the distance for all: if it stands in row 2, everybody goes 2 rows
    // and it ends up in front. With no movers, a living raid boss keeps the field still; otherwise
    // the nearest waiting enemy decides.
    int rows = !moving.empty() ? RowOf(moving.front()) : team.IsRaidBossAlive() ? 0 : GetNextEnemyRow(team);
    // Stops the PvP line one row short: from row 3 it goes 2 rows, to row 1. The leader's extra
    // row below takes him to row 0.
    if (!isInitialPhase && type == PhaseType::Pvp) rows = std::max(rows - 1, 0);

    const auto scope = battle.Open(Scopes::Step::Together);
    for (IEnemyModel* const enemy : rows > 0 ? std::span(moving) : std::span<IEnemyModel* const>()) {
        const int itsRows =
            rows + (type == PhaseType::Pvp && enemy->Position.Column == PvpLeaderColumn ? 1 : 0);
        MoveWithEquipment(*enemy, [&](IEnemyElementModel& element) {
            // The first wave doesn't use the distance worked out above; MoveToInitialRow places
            // the element and returns what is told.
            if (!isInitialPhase) return MoveEnemyElementForward(battle, element, itsRows, false);
            battle.Tell(Facts::EnemyMoved{element, element.Position.MoveToInitialRow(), true, false});
        });
    }
    const bool hasNewEnemies = SpawnNextEnemies(battle, rows, isInitialPhase);
    if (rows > 0 || isInitialPhase) battle.Tell(Facts::FieldAdvanced{rows, isInitialPhase, hasNewEnemies});
}

void MoveEnemyElementForward(BattleState& battle, IEnemyElementModel& element, int rows,
                             bool isInitialPhase) {
    EnemyPosition& position = element.Position;
    const int before = position.Row;
    for (int step = 0; step < rows; ++step)
        position.MoveForward();
    // The distance told is the actual change of row. From row 4, 2 steps lead to row 2, which also
    // counts as coming into view; from row 2 on, no move does.
    battle.Tell(Facts::EnemyMoved{element, before - position.Row, isInitialPhase,
                                  before >= VisibleRows && position.Row < VisibleRows});
}

void MoveEnemiesBackward(BattleState& battle) {
    const auto scope = battle.Open(Scopes::Step::Together);
    for (IEnemyModel* const enemy : battle.Model.EnemyTeam.ActiveEnemies()) {
        // Taken once, before the equipment moves, so that it and its bearer end in the same row.
        const int row = RowOf(enemy) + 1;
        MoveWithEquipment(*enemy, [&](IEnemyElementModel& element) {
            element.Position.MoveBackward();
            element.Position.Row = row;
            battle.Tell(Facts::EnemyMoved{element, -1, false, false});
        });
    }
    for (IEnemyModel* const waiting : battle.Model.EnemyTeam.UnspawnedEnemies()) {
        // Only those still beyond the view shift: with the phase at row 2, that means rows 5 and
        // up.
        if (RowOf(waiting) >= battle.Model.CurrentRowInPhase + VisibleRows) ++waiting->Position.Row;
    }
}

}  // namespace Havrel::Rules
