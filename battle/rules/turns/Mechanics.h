#pragma once

#include <memory>
#include <span>

#include "core/Namespaces.h"

// Limits of moves and time, and other odds for the tiles. They hold for a battle, or else for a phase.

namespace Havrel {
struct BattleMechanic;
}

namespace Havrel::Rules {

struct BattleState;

using Mechanics = std::span<const std::shared_ptr<const BattleMechanic>>;

/// In place of all that held before.
void SetupBattleMechanics(BattleState& battle, Mechanics mechanics);
/// Where this phase or the one before manipulates the tiles, those of kinds that are gone are replaced, which
/// gives the enemies a turn.
void SetupBattleMechanicsForCurrentPhase(BattleState& battle);

/// At the end of the enemies' turn. With a time limit, moves aren't counted.
void CheckBattleMechanic(BattleState& battle, bool decreaseTurnCountdown);
void CheckTimeLimitMechanic(BattleState& battle);

}  // namespace Havrel::Rules
