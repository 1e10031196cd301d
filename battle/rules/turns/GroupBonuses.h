#pragma once

#include <vector>

#include "battle/rules/Characters.h"

// Two or more of a team that share a group bonus each cast its ability for their number.

namespace Havrel::Rules {

struct BattleState;
struct CompiledAbility;

struct GroupBonusCastInfo {
    const CompiledAbility* GroupBonusAbility;
    Character* MainCaster;
    /// Among the design's priorities. Those that aren't listed there come first.
    int Rank;
};

/// Finds them anew. Members that aren't on the field yet count, and cast when they come.
void CastGroupBonuses(BattleState& battle, bool ofPlayer);
void CastGroupBonusForTarget(BattleState& battle, Character& target);
/// The bonus stays with a character that has turned into another.
void ReplaceGroupBonusCaster(BattleState& battle, const Character& old, Character& successor);

}  // namespace Havrel::Rules
