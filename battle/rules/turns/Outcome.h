#pragma once

#include <cstdint>

#include "core/Namespaces.h"

// How a battle is decided.

namespace Havrel::Rules {

struct BattleState;

/// A defeat goes before a win. To have survived only counts when the moves have run out.
void CheckWinOrLose(BattleState& battle, bool isFromBattleMechanic = false);
/// Abilities hear of the end of the last wave, and its story is told. Only once.
void GameEnded(BattleState& battle);
/// Without either of these.
void Decide(BattleState& battle, bool isWon);

/// Notes the damage to the boss of a guild raid, once for each tier.
void CheckRaidBossDamageDone(BattleState& battle);
/// At least 1.
std::int64_t GetBattleDurationInSeconds(const BattleState& battle);
void MakeResults(BattleState& battle);

}  // namespace Havrel::Rules
