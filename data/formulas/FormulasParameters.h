#pragma once

#include <utility>

#include "data/CharacterStatType.h"
#include "data/formulas/FormulaName.h"

// The names of the values that battle code gives to formulas.

namespace Havrel::FormulasParameters {

inline const FormulaName AttackColor("AttackColor");
inline const FormulaName Critical("Critical");
inline const FormulaName CriticalChance("CriticalChance");
inline const FormulaName CriticalDamage("CriticalDamage");
inline const FormulaName MainColorAttack("MainColorAttack");
inline const FormulaName MainColorAttackCrit("MainColorAttackCrit");
inline const FormulaName SecondaryColorsAttacks("SecondaryColorsAttacks");
inline const FormulaName MainAttacks("MainAttacks");
inline const FormulaName CombinedSecondaryAttacks("CombinedSecondaryAttacks");
inline const FormulaName OpponentDefense("OpponentDefense");
inline const FormulaName ColorDamageMultiplier("ColorDamageMultiplier");
inline const FormulaName BaseStat("BaseStat");
inline const FormulaName TierBonus("TierBonus");
inline const FormulaName SumGearSlotBonuses("SumGearSlotBonuses");
inline const FormulaName CumulativeLevelMultiplier("CumulativeLevelMultiplier");
inline const FormulaName CumulativeGearTierBonus("CumulativeGearTierBonus");
inline const FormulaName AccuracyStat("AccuracyStat");
inline const FormulaName DodgeStat("DodgeStat");
inline const FormulaName BlockingStat("BlockingStat");
inline const FormulaName Damage("Damage");
inline const FormulaName BlockAmountPercentage("BlockAmountPercentage");
inline const FormulaName Attack("Attack");
inline const FormulaName AbilityPower("AbilityPower");
inline const FormulaName DamageModifier("DamageModifier");
inline const FormulaName TotalEnemyPowerScore("TotalEnemyPowerScore");
inline const FormulaName NbrEnemiesMult("NbrEnemiesMult");
inline const FormulaName MaxEnemiesMult("MaxEnemiesMult");
inline const FormulaName NbMatchedGems("NbMatchedGems");
inline const FormulaName AbilityUps("AbilityUps");
inline const FormulaName DefensiveBase("DefensiveBase");
inline const FormulaName DefensiveMult("DefensiveMult");
inline const FormulaName OffensiveBase("OffensiveBase");
inline const FormulaName OffensiveMult("OffensiveMult");
inline const FormulaName DodgeMult("DodgeMult");
inline const FormulaName AbilitiesMult("AbilitiesMult");
inline const FormulaName ChargeMultiplier("ChargeMultiplier");
inline const FormulaName EquipmentMultiplier("EquipmentMultiplier");

/// The stats that make up the power rating, in the order in which they are computed, and what its formulas
/// call them.
inline const std::pair<FormulaName, CharacterStatType> PowerRatingStatTypes[] = {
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
