#pragma once

#include "battle/rules/Characters.h"

// Heroes that are ready to cast and have unlocked a synergy with each other link by themselves.

namespace Havrel::Rules {

struct BattleState;

/// Tells who is ready, and brings the groups up to date. While the board moves, the portraits don't close
/// ranks behind one who leaves.
void UpdatePortraits(BattleState& battle, bool fromBoard);

/// Who can no longer cast leaves, and a group of one is none.
void CheckValidSynergyGroups(BattleState& battle, bool fromBoard);
void CheckNewSynergyGroup(BattleState& battle);

// By the player. False when there is nothing to do.
bool UnlinkFromSynergy(BattleState& battle, Character& hero);
bool RelinkToSynergy(BattleState& battle, Character& hero);

/// Updates the portraits, after charging everybody if the tutorial is about to show a synergy.
void TrySetFtueSynergy(BattleState& battle);

}  // namespace Havrel::Rules
