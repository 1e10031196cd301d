#pragma once

#include "battle/rules/Characters.h"
#include "battle/rules/damage/DamageInfo.h"

// How much tiles and basic attacks do. Nobody is hurt here yet.

namespace Havrel::Rules {

struct BattleState;

/// Attacks that are about to be applied, by how they came out.
struct DamageInfos {
    using List = ListPool<DamageInfo>::List;

    /// Works out what it leaves, and files it by its checks.
    const DamageInfo& Add(DamageInfo attack);

    List Missed;
    List Dodged;
    List Final;
};

/// All attackers strike as one: those of the tile's colour with their full strength, the others with what
/// they have of it. One of them is credited with the whole, and each that misses adds a miss. `tile` says
/// what all these attacks have in common.
void GetPlayerTileDamage(BattleState& battle, const DamageInfo& tile, CharacterSpan attackers,
                         float extraMultiplier, DamageInfos& infos);

/// Makes the checks of an enemy's basic attack, and sets its damage.
void GetEnemyDamage(BattleState& battle, DamageInfo& attack);

}  // namespace Havrel::Rules
