#pragma once

#include <span>

#include "battle/rules/Characters.h"
#include "data/AiDifficulty.h"
#include "data/DataReference.h"
#include "support/random/Random.h"

namespace Havrel::Rules {

struct BattleState;

/// Decides for one side whom a basic attack hits and when a power move is cast, by the targeting graphs of
/// its difficulty.
class CharactersAiController {
public:
    CharactersAiController(AiDifficulty difficulty, const Random& random)
        : _difficulty(difficulty), _random(random) {}

    /// Null when there is nobody to hit.
    Character* GetBasicAttackTarget(BattleState& battle, Character& caster);
    /// A power move that no graph calls for is held back for a while. Singles out the opponent that one does.
    bool ShouldUsePowermove(BattleState& battle, Character& caster);

    const Random& Generator() const noexcept { return _random; }

private:
    Characters Find(BattleState& battle, Character& caster, const DataReference& graph);
    /// Of the first graph that yields anybody.
    Character* FindFirst(BattleState& battle, Character& caster, std::span<const DataReference> graphs);
    bool HasHeldLongEnough(BattleState& battle, const Character& caster);

    AiDifficulty _difficulty;
    Random _random;
    OrderedDictionary<const Character*, int> _charactersHoldingPmForTurns;
};

}  // namespace Havrel::Rules
