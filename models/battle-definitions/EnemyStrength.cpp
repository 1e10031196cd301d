/*
 * Settles which level, gear tier or multiplier applies to an enemy or its equipment when the
 * enemy's data may leave any of them out. One path builds a whole CharacterStrength for the power
 * rating, the other gives a single multiplier for a stat in battle. They fall back differently for
 * equipment, so a change to one must not be copied blindly to the other.
 */
#include "models/battle-definitions/EnemyStrength.h"

#include <algorithm>

#include "data/BattleDetailsBase.h"
#include "data/BattleEnemyData.h"
#include "data/stats/CharacterStats.h"

namespace Havrel {

namespace {

/// Enemies hold their multipliers in single precision. Widened as it is, 0.9 stays a little less, and battles
/// are balanced with that.
double ValueOr(std::optional<float> multiplier, double fallback) noexcept {
    // A multiplier that is present counts even when it is 0; the fallback is for a missing one.
    return multiplier ? double{*multiplier} : fallback;
}

/// Other players' teams may name any number. So far from the ends none overflows in what is computed with it.
int Sane(int level) noexcept {
    // A level of 50,000 becomes 10,000, and one of -50,000 becomes -10,000.
    constexpr int Limit = 10'000;
    return std::clamp(level, -Limit, Limit);
}

}  // namespace

// Copies the levels unclamped; GetEnemyStrength limits them when it falls back on them.
CharacterStrength GetDefaultEnemyStrength(const BattleDetailsBase& details) noexcept {
    return {
        .Level = details.DefaultEnemyLevel,
        .PowerMoveAbilityLevel = details.DefaultEnemyPowerMoveAbilityLevel,
        .PassiveAbilityLevel = details.DefaultEnemyPassiveAbilityLevel,
        .GearTier = details.DefaultEnemyGearTier,
        .HpMultiplier = details.DefaultEnemyHpMultiplier,
        .AttackMultiplier = details.DefaultEnemyAttackMultiplier,
        .DefenseMultiplier = details.DefaultEnemyDefenseMultiplier,
    };
}

CharacterStrength GetEnemyStrength(const BattleEnemyData& enemy, bool isEquipment,
                                   const CharacterStrength& defaults) noexcept {
    // The bearer's values are needed for equipment too, as the fallback for its levels and gear
    // tier.
    const CharacterStrength strength{
        .Level = Sane(enemy.Level.value_or(defaults.Level)),
        .PowerMoveAbilityLevel = Sane(enemy.PowerMoveAbilityLevel.value_or(defaults.PowerMoveAbilityLevel)),
        .PassiveAbilityLevel = Sane(enemy.PassiveAbilityLevel.value_or(defaults.PassiveAbilityLevel)),
        .GearTier = Sane(enemy.GearTier.value_or(defaults.GearTier)),
        .HpMultiplier = ValueOr(enemy.HpMultiplier, defaults.HpMultiplier),
        .AttackMultiplier = ValueOr(enemy.AttackMultiplier, defaults.AttackMultiplier),
        .DefenseMultiplier = ValueOr(enemy.DefenseMultiplier, defaults.DefenseMultiplier),
    };
    if (!isEquipment) return strength;
    // Levels go from the equipment to the bearer to the defaults, but multipliers skip the bearer.
    // With a bearer of level 30 and HP multiplier 2, defaults of 10 and 1, and nothing set for the
    // equipment, it gets level 30 and multiplier 1.
    return {
        .Level = Sane(enemy.EquipmentLevel.value_or(strength.Level)),
        .PowerMoveAbilityLevel =
            Sane(enemy.PowerMoveAbilityEquipmentLevel.value_or(strength.PowerMoveAbilityLevel)),
        .PassiveAbilityLevel =
            Sane(enemy.PassiveAbilityEquipmentLevel.value_or(strength.PassiveAbilityLevel)),
        .GearTier = Sane(enemy.EquipmentGearTier.value_or(strength.GearTier)),
        .HpMultiplier = ValueOr(enemy.HpEquipmentMultiplier, defaults.HpMultiplier),
        .AttackMultiplier = ValueOr(enemy.AttackEquipmentMultiplier, defaults.AttackMultiplier),
        .DefenseMultiplier = defaults.DefenseMultiplier,
    };
}

// Here the bearer stands between the equipment and the defaults. The same bearer with HP
// multiplier 2 passes that 2 on to equipment that sets none, where the rating would use 1.
double GetStatMultiplier(const BattleDetailsBase& details, CharacterStatType stat,
                         const BattleEnemyData& enemy, bool isEquipment) noexcept {
    if (IsAttackStat(stat)) {
        const double own = ValueOr(enemy.AttackMultiplier, details.DefaultEnemyAttackMultiplier);
        return isEquipment ? ValueOr(enemy.AttackEquipmentMultiplier, own) : own;
    }
    if (stat == CharacterStatType::Health) {
        const double own = ValueOr(enemy.HpMultiplier, details.DefaultEnemyHpMultiplier);
        return isEquipment ? ValueOr(enemy.HpEquipmentMultiplier, own) : own;
    }
    // The bearer's value serves for its equipment as well.
    if (stat == CharacterStatType::Defense)
        return ValueOr(enemy.DefenseMultiplier, details.DefaultEnemyDefenseMultiplier);
    // Other stats stay as they are.
    return 1;
}

}  // namespace Havrel
