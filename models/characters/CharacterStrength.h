#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// How far a character has come, and by what its stats are multiplied in a battle.
struct CharacterStrength {
    int Level = 1;
    int PowerMoveAbilityLevel = 1;
    int PassiveAbilityLevel = 1;
    int GearTier = 1;
    double HpMultiplier = 1;
    double AttackMultiplier = 1;
    double DefenseMultiplier = 1;
};

}  // namespace Havrel
