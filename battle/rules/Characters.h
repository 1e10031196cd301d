#pragma once

#include <span>
#include <vector>

#include "models/battle/enemies/IEnemyModel.h"
#include "support/pools/ListPool.h"

// Those who fight, as the rules speak of them.

namespace Havrel {
class BattleCharacterModel;
class EnemyEquipmentModel;
class RaidBossPartModel;
}  // namespace Havrel

namespace Havrel::Rules {

using Character = IBattleCharacterModel;
using Characters = std::vector<Character*>;
using CharacterSpan = std::span<Character* const>;

inline bool IsAlive(const Character* character) noexcept { return !character->Health().IsEmpty(); }
inline bool IsDead(const Character* character) noexcept { return character->Health().IsEmpty(); }

template <class Effect>
bool Has(const Character* character) noexcept {
    return character->StatusEffectsModel().HasEffect<Effect>();
}

/// To walk a team while abilities change it.
inline ListPool<Character*>::List CopyOf(CharacterSpan characters) {
    return ListPool<Character*>::GetCopy(characters);
}

// Null when it is none, or has none.
RaidBossPartModel* AsRaidBossPart(Character& character) noexcept;
EnemyEquipmentModel* AsEquipment(Character& character) noexcept;
EnemyEquipmentModel* EquipmentOf(Character& character) noexcept;

/// Multiplies attacks, defence and health by what its build says for each, and by this.
void SetMainStats(BattleCharacterModel& character, double mainStatsMultiplier = 1);

/// A hero that a battle lends is never weaker than the player's own: it takes over the levels of one that has
/// more power. Its stats stay.
void RaiseToRosterLevels(Character& hero, const BattleCharacterBuild& ofRoster);

}  // namespace Havrel::Rules
