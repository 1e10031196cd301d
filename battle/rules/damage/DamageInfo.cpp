/*
 * Works out what an attack does in numbers, without changing the characters. Simple fills in an
 * attack with the target's present armour and health, and ProcessDamageInfo later replaces these
 * with what the hit leaves. The colour rule at the end looks at the defender's tags before it
 * compares colours.
 */
#include "battle/rules/damage/DamageInfo.h"

#include <algorithm>

#include "battle/rules/damage/BattleMath.h"
#include "data/colors/ColorWheel.h"
#include "data/constants/AbilityTags.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

DamageInfo DamageInfo::Simple(IBattleCharacterModel* attacker, IBattleCharacterModel& target,
                              ColorType attackColor, int damage, std::optional<float> delayOverride) {
    const IEnemyModel* const enemy = target.AsEnemy();
    return {.Attacker = attacker,
            .Target = &target,
            .TargetEquipment = enemy ? enemy->Equipment : nullptr,
            .ColorAttackType = attackColor,
            .MultiplierAttackType = MultiplierType::Invalid,
            .Damage = damage,
            .ForceAttackDelayOverride = delayOverride,
            .TargetHealth = target.Health().Current(),
            .TargetArmor = target.Armor().Current()};
}

void DamageInfo::ProcessDamageInfo() {
    // Equipment that has no health left passes the hit on to its wearer.
    const IBattleCharacterModel& struck = GetTarget().Health().IsEmpty() ? *Target : GetTarget();
    const int armor = struck.Armor().Current();

    Damage = std::max(Damage, 0);
    // With 50 damage against 30 armour and 100 health, armour takes 30 and is destroyed, and
    // health drops by 20 to 80. HealthDelta isn't capped: against 15 health it is still 20, while
    // TargetHealth stops at 0.
    ArmorDelta = IgnoresArmor ? 0 : std::min(Damage, armor);
    TargetArmor = armor - ArmorDelta;
    IsArmorDestroyed = TargetArmor == 0 && ArmorDelta > 0;
    HealthDelta = Damage - ArmorDelta;
    TargetHealth = std::max(struck.Health().Current() - HealthDelta, 0);
}

int DamageInfo::DamageAmountBlocked(Random* random) const {
    if (!HasDamageBlocked) return 0;
    // 80 damage at a block amount of 25 gives 20.
    return BattleMath::Saturate(std::int64_t{Damage} *
                                Target->GetStat(CharacterStatType::BlockAmount, random) / 100);
}

MultiplierType GetColorDamageMultiplierType(ColorType attackColor, const IBattleCharacterModel& defender) {
    const auto& tags = defender.StatusEffectsModel().AllTags();
    // Vulnerability comes first, so it wins over robustness and also holds for attacks without a
    // basic colour. Robustness merely turns a strong hit into a normal one; a weak hit stays weak.
    if (tags.Contains(AbilityTags::VulnerabilityHash)) return MultiplierType::Strong;
    if (!IsBasicColor(attackColor)) return MultiplierType::Normal;

    const ColorType color = defender.Color();
    if (color == GetStrongColor(attackColor))
        return tags.Contains(AbilityTags::RobustnessHash) ? MultiplierType::Normal : MultiplierType::Strong;
    return color == GetWeakColor(attackColor) ? MultiplierType::Weak : MultiplierType::Normal;
}

}  // namespace Havrel
