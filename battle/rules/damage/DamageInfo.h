#pragma once

#include <optional>

#include "data/AbilityType.h"
#include "data/ColorType.h"
#include "match3/tiles/TilePtr.h"

namespace Ovrin {
class Random;
}

namespace Havrel {

class IBattleCharacterModel;
struct AbilityData;

/// How the colour of an attack stands to its target. `Invalid` is for damage that no colour changes.
enum class MultiplierType { Weak, Normal, Strong, Invalid };

/// One attack, from its first check to its playback.
struct DamageInfo {
    /// Of no ability. It strikes the equipment of a target that carries some.
    static DamageInfo Simple(IBattleCharacterModel* attacker, IBattleCharacterModel& target,
                             ColorType attackColor, int damage, std::optional<float> delayOverride = {});

    /// Whom it strikes: the equipment, if there is any.
    IBattleCharacterModel& GetTarget() const noexcept { return TargetEquipment ? *TargetEquipment : *Target; }
    /// Works out what the attack leaves of armour and health. The target itself doesn't change.
    void ProcessDamageInfo();
    /// Only the rules hand over a generator.
    int DamageAmountBlocked(Random* random = nullptr) const;

    IBattleCharacterModel* Attacker = nullptr;  // none for a battle item without anybody to use it
    IBattleCharacterModel* Target = nullptr;
    IBattleCharacterModel* TargetEquipment = nullptr;
    ColorType ColorAttackType{};
    MultiplierType MultiplierAttackType = MultiplierType::Weak;
    int Damage = 0;  // before armour

    // Where it comes from
    Havrel::AbilityType AbilityType = Havrel::AbilityType::None;
    const AbilityData* SourceAbilityData = nullptr;
    TilePtr Tile{};
    bool IsAbility = false;
    bool IsPartOfSynergy = false;
    bool IsFromInfliction = false;
    bool IsFromForceAttack = false;
    bool IsShootingTilesFromAbility = false;
    bool IsUsingHomingAnimation = false;
    bool IsPartOfAMultiAttack = false;
    bool IsLastOfMultiAttack = false;
    bool IgnoresArmor = false;
    std::optional<float> ForceAttackDelayOverride{};

    // How the checks came out
    bool HasAttackMissed = false;
    bool HasAttackDodged = false;
    bool IsAttackCritical = false;
    bool TargetIsImmuneToCriticalAttack = false;
    bool HasDamageBlocked = false;

    // What it takes, and what it leaves
    bool IsArmorDestroyed = false;
    int ArmorDelta = 0;
    int HealthDelta = 0;
    int TargetHealth = 0;
    int TargetArmor = 0;
};

/// Vulnerable defenders are hit strongly by every colour, robust ones by none.
MultiplierType GetColorDamageMultiplierType(ColorType attackColor, const IBattleCharacterModel& defender);

}  // namespace Havrel
