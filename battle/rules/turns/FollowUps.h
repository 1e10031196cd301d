#pragma once

#include "battle/rules/Characters.h"

namespace Havrel::Rules {

struct BattleState;

/// What takes a while on the screen happens in the rules only once a command is otherwise over. That way a
/// new wave escapes the move that brought it.
struct FollowUp {
    enum Kind { Spawned, DoneDying, DoneTransforming, LoseFocus, PostSpecial, ResetHitFlags, SpawnClones };

    Kind What;
    Character* Subject = nullptr;
};

/// In their order, with those that they bring about. Ends a battle that is decided.
void RunFollowUps(BattleState& battle);

}  // namespace Havrel::Rules
