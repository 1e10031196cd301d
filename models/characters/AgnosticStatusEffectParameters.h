/*
 * Defines the shared vocabulary between formula texts and the code that supplies their variables.
 * A formula finds a value by the exact string, so a changed string silently parts the two sides.
 * Being `inline`, each name is one object for the whole program, however many sources include it.
 */
#pragma once

#include "data/formulas/FormulaName.h"

// The names of the values that the formulas of abilities read of a character.

namespace Havrel::AgnosticStatusEffectParameters {

inline const FormulaName Level("level");
inline const FormulaName PassiveLevel("passive");

inline const FormulaName Health("health");
inline const FormulaName Armor("armor");
inline const FormulaName Charge("charge");
// `CharacterDataWrapper` fills the maxima of health and armor from the base stats, without level
// or gear.
inline const FormulaName HealthMax("health.max");
inline const FormulaName ArmorMax("armor.max");
inline const FormulaName ChargeMax("charge.max");

// Without status effects
inline const FormulaName AttackMainBase("attack.main.base");
// There is one name per color; `attack.main.base` repeats the value for the character's own color.
inline const FormulaName AttackBlueBase("attack.blue.base");
inline const FormulaName AttackRedBase("attack.red.base");
inline const FormulaName AttackGreenBase("attack.green.base");
inline const FormulaName AttackPurpleBase("attack.purple.base");
inline const FormulaName AttackYellowBase("attack.yellow.base");
inline const FormulaName DefenseBase("defense.base");
inline const FormulaName SpeedBase("speed.base");
inline const FormulaName CriticalBase("critical.base");
inline const FormulaName CriticalDamageBase("critical.damage.base");
inline const FormulaName AccuracyBase("accuracy.base");
inline const FormulaName DodgeBase("dodge.base");
inline const FormulaName BlockBase("block.base");
inline const FormulaName BlockAmountBase("block.amount.base");

// With them
inline const FormulaName Attackmain("attack.main");
// Only the missing ".base" sets these apart from the names above.
// `CharacterDataWrapper::PopulateParametersForEquation` supplies the base names but none of these.
inline const FormulaName AttackBlue("attack.blue");
inline const FormulaName AttackRed("attack.red");
inline const FormulaName AttackGreen("attack.green");
inline const FormulaName AttackPurple("attack.purple");
inline const FormulaName AttackYellow("attack.yellow");
inline const FormulaName Defense("defense");
inline const FormulaName Speed("speed");
inline const FormulaName Critical("critical");
inline const FormulaName CriticalDamage("critical.damage");
inline const FormulaName Accuracy("accuracy");
inline const FormulaName Dodge("dodge");
inline const FormulaName Block("block");
inline const FormulaName BlockAmount("block.amount");

// Numbers of things rather than stats, so they have no ".base" twin.
inline const FormulaName Buffcount("buffcount");
inline const FormulaName Debuffcount("debuffcount");
inline const FormulaName Allycount("allycount");
inline const FormulaName Enemycount("enemycount");

}  // namespace Havrel::AgnosticStatusEffectParameters
