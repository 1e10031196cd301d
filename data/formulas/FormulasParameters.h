/*
 * Defines the names under which code hands values to formulas. Each is constructed at program
 * start, which interns its text and enters it among those that GivenName::Exists knows. Code
 * passes the object as a key, and a formula that reads the same name finds the value by comparing
 * pointers.
 */
#pragma once

#include <utility>

#include "data/CharacterStatType.h"
#include "data/formulas/GivenName.h"

// The names of the values that battle code gives to formulas.

namespace Havrel::FormulasParameters {

// The quoted text is what a formula has to spell. It can't contain spaces, operators, commas or
// parentheses, because the reader drops spaces and ends a name at the others.
inline const GivenName AttackColor("AttackColor");
inline const GivenName Critical("Critical");
// This name and CriticalDamage appear again in PowerRatingStatTypes. Equal text gives an equal
// name, so registering it twice changes nothing. There it is paired with the stat called Critical,
// which is not the name Critical above.
inline const GivenName CriticalChance("CriticalChance");
inline const GivenName CriticalDamage("CriticalDamage");
inline const GivenName MainColorAttack("MainColorAttack");
inline const GivenName MainColorAttackCrit("MainColorAttackCrit");
inline const GivenName SecondaryColorsAttacks("SecondaryColorsAttacks");
inline const GivenName MainAttacks("MainAttacks");
inline const GivenName CombinedSecondaryAttacks("CombinedSecondaryAttacks");
inline const GivenName OpponentDefense("OpponentDefense");
inline const GivenName ColorDamageMultiplier("ColorDamageMultiplier");
// With BaseStat given as 100 and TierBonus as 1.05, the formula BaseStat*TierBonus yields 105.
inline const GivenName BaseStat("BaseStat");
inline const GivenName TierBonus("TierBonus");
inline const GivenName SumGearSlotBonuses("SumGearSlotBonuses");
inline const GivenName CumulativeLevelMultiplier("CumulativeLevelMultiplier");
inline const GivenName CumulativeGearTierBonus("CumulativeGearTierBonus");
inline const GivenName AccuracyStat("AccuracyStat");
inline const GivenName DodgeStat("DodgeStat");
inline const GivenName BlockingStat("BlockingStat");
inline const GivenName Damage("Damage");
inline const GivenName BlockAmountPercentage("BlockAmountPercentage");
inline const GivenName Attack("Attack");
inline const GivenName AbilityPower("AbilityPower");
inline const GivenName DamageModifier("DamageModifier");
inline const GivenName TotalEnemyPowerScore("TotalEnemyPowerScore");
// The text says Nbr here but Nb in NbMatchedGems. Such spellings are part of the name: if one
// changed here alone, formulas with the old text would log a missing value and count it as 0.
inline const GivenName NbrEnemiesMult("NbrEnemiesMult");
inline const GivenName MaxEnemiesMult("MaxEnemiesMult");
inline const GivenName NbMatchedGems("NbMatchedGems");
inline const GivenName AbilityUps("AbilityUps");
inline const GivenName DefensiveBase("DefensiveBase");
inline const GivenName DefensiveMult("DefensiveMult");
inline const GivenName OffensiveBase("OffensiveBase");
inline const GivenName OffensiveMult("OffensiveMult");
inline const GivenName DodgeMult("DodgeMult");
inline const GivenName AbilitiesMult("AbilitiesMult");
inline const GivenName ChargeMultiplier("ChargeMultiplier");
inline const GivenName EquipmentMultiplier("EquipmentMultiplier");

/// The stats that make up the power rating, in the order in which they are computed, and what its formulas
/// call them.
inline const std::pair<GivenName, CharacterStatType> PowerRatingStatTypes[] = {
    {"AttackBlue", CharacterStatType::BlueAttack},
    {"AttackRed", CharacterStatType::RedAttack},
    {"AttackGreen", CharacterStatType::GreenAttack},
    {"AttackYellow", CharacterStatType::YellowAttack},
    {"AttackPurple", CharacterStatType::PurpleAttack},
    {"Defense", CharacterStatType::Defense},
    {"Health", CharacterStatType::Health},
    {"Block", CharacterStatType::Block},
    {"BlockAmount", CharacterStatType::BlockAmount},
    {"Dodge", CharacterStatType::Dodge},
    {"CriticalChance", CharacterStatType::Critical},
    {"CriticalDamage", CharacterStatType::CriticalDamage},
};

}  // namespace Havrel::FormulasParameters
