/*
 * Lists the names by which ability formulas refer to the values of a battle. Some are complete
 * names, held as GivenName objects; others are put together from a prefix and an entry of
 * CharacterValues. The texts have to match those written in the formulas, so a name can't be
 * changed here alone.
 */
#pragma once

#include <string_view>

#include "data/formulas/GivenName.h"

// The names of the values that battles give to the formulas of abilities.

namespace Havrel::AbilityParameters {

// The levels are complete names of their own. CharacterValues has no entry for them, so code that
// goes through that list with a prefix does not cover caster.level and target.level.
inline const GivenName AbilityLevel("ability.level");
inline const GivenName CasterLevel("caster.level");
inline const GivenName TargetLevel("target.level");

inline const GivenName TargetsCount("targetsCount");

inline const GivenName TriggerDamage("trigger.damage");
inline const GivenName TriggerMissed("trigger.missed");
inline const GivenName TriggerBlocked("trigger.blocked");
inline const GivenName TriggerDodged("trigger.dodged");
inline const GivenName TriggerCounter("trigger.counter");
// Extends the name of TriggerCounter by one more part, so the two must be told apart as whole
// names: a test for the beginning trigger.counter would match both.
inline const GivenName TriggerPreviousCounter("trigger.counter.previous");
inline const GivenName TriggerChangedAmount("trigger.changedAmount");

/// What an effect leaves for those after it.
struct EffectTotals {
    // The order of the fields matters, because Damage and Heal fill them by position. All four
    // have the same type, so a swapped pair would still compile and would attach values to the
    // wrong names.
    GivenName Last;
    GivenName Total;
    GivenName TargetCount;
    GivenName TargetTotal;
};
inline const EffectTotals Damage{"effect.damage.last", "effect.damage.total", "effect.damage.targets.count",
                                 "effect.damage.targets.total"};
// Has the same endings as Damage but shares no name with it, so the totals of both can be present
// side by side.
inline const EffectTotals Heal{"effect.heal.last", "effect.heal.total", "effect.heal.targets.count",
                               "effect.heal.targets.total"};

// The prefixes include the dot, so an entry of CharacterValues is appended as it is: "caster." and
// "health.max" give caster.health.max, and with the next prefix target.health.max.
inline constexpr std::string_view CasterPrefix = "caster.";
inline constexpr std::string_view TargetPrefix = "target.";
// What follows this prefix is not among CharacterValues. The name trigger.counter does not begin
// with it, so a test at the start of a name keeps the two apart.
inline constexpr std::string_view CounterPrefix = "counter.";

/// What follows the prefix of caster or target, beside their levels. The formulas of status effects read
/// their bearer's without a prefix.
inline constexpr std::string_view CharacterValues[] = {"geartier",
                                                       "powerMove",
                                                       "passive",
                                                       "health",
                                                       "health.max",
                                                       "armor",
                                                       "armor.max",
                                                       "charge",
                                                       "charge.max",
                                                       "attack.main",
                                                       "attack.main.base",
                                                       "attack.blue",
                                                       "attack.blue.base",
                                                       "attack.red",
                                                       "attack.red.base",
                                                       "attack.green",
                                                       "attack.green.base",
                                                       "attack.purple",
                                                       "attack.purple.base",
                                                       "attack.yellow",
                                                       "attack.yellow.base",
                                                       "defense",
                                                       "defense.base",
                                                       "speed",
                                                       "speed.base",
                                                       "critical",
                                                       "critical.base",
                                                       "critical.damage",
                                                       "critical.damage.base",
                                                       "accuracy",
                                                       "accuracy.base",
                                                       "dodge",
                                                       "dodge.base",
                                                       "block",
                                                       "block.base",
                                                       "block.amount",
                                                       "block.amount.base",
                                                       "buffcount",
                                                       "debuffcount",
                                                       "allycount",
                                                       "enemycount"};

}  // namespace Havrel::AbilityParameters
