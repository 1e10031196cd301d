/*
 * Tells the kinds of fighters apart and adjusts their strength. The casts answer null for a
 * character of another kind, so callers must check. The other two functions change the character
 * in place, by its own build or by that of the player's roster.
 */
#include "battle/rules/Characters.h"

#include "battle/rules/damage/BattleMath.h"
#include "data/constants/GameConstants.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel::Rules {

RaidBossPartModel* AsRaidBossPart(Character& character) noexcept {
    IEnemyModel* const enemy = character.AsEnemy();
    return enemy && enemy->IsRaidBoss() ? static_cast<RaidBossPartModel*>(enemy) : nullptr;
}

// An equipment is neither on the player's team nor an enemy itself, so these questions rule out
// the others before the dynamic cast.
EnemyEquipmentModel* AsEquipment(Character& character) noexcept {
    if (character.IsOnPlayerTeam() || character.AsEnemy()) return nullptr;
    return dynamic_cast<EnemyEquipmentModel*>(&character);
}

EnemyEquipmentModel* EquipmentOf(Character& character) noexcept {
    const IEnemyModel* const enemy = character.AsEnemy();
    return enemy ? enemy->Equipment : nullptr;
}

// Reads the unmodified stats and writes them back, so a second call multiplies again: with an
// AttackMultiplier of 1.5, an attack of 100 becomes 150, then 225.
void SetMainStats(BattleCharacterModel& character, double mainStatsMultiplier) {
    const CharacterStrength& strength = character.Build().Strength;
    for (const CharacterStatType stat : GameConstants::MainStatTypes) {
        const double multiplier = IsAttackStat(stat)                   ? strength.AttackMultiplier
                                  : stat == CharacterStatType::Defense ? strength.DefenseMultiplier
                                                                       : strength.HpMultiplier;
        const double value = character.GetUnmodifiedStat(stat) * mainStatsMultiplier * multiplier;
        character.SetUnmodifiedStat(stat, BattleMath::ToAmount(value), true);
    }
}

void RaiseToRosterLevels(Character& hero, const BattleCharacterBuild& ofRoster) {
    const CharacterStrength& strength = ofRoster.Strength;
    // The roster's levels and gear are rated on this hero's own data, so both must be the same
    // character. At equal power nothing changes.
    if (hero.GetPowerRating() >= hero.Data()->GetPowerRating(strength, ofRoster.EquippedGears)) return;
    hero.SetCharacterLevel(strength.Level);
    hero.SetAbilitiesLevel(strength.PowerMoveAbilityLevel, strength.PassiveAbilityLevel);
}

}  // namespace Havrel::Rules
