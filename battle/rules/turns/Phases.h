#pragma once

#include <optional>

#include "battle/rules/Characters.h"
#include "battle/rules/listening/BattleFact.h"
#include "data/DataReference.h"

// How waves come and go.

namespace Havrel::Rules {

struct BattleState;

/// Makes all enemies of the next phase, and brings in those of the visible rows.
void SpawnNextPhase(BattleState& battle);
/// Goes on to the next phase when nobody is left of this one.
void WaveEndCheck(BattleState& battle);

struct Entrance {
    Facts::EnemySpawned::Manner How;
    int Row;
    /// The turn, from 1, in which it attacks first.
    int TurnCounter;
    /// Its abilities wait for those of everybody else.
    bool IsInitialPhase;
};

/// With its equipment.
void SpawnEnemy(BattleState& battle, IEnemyModel& enemy, const Entrance& entrance);

void TellNarrative(BattleState& battle, const std::optional<DataReference>& sequence);

}  // namespace Havrel::Rules
