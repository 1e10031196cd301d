#pragma once

#include <optional>

#include "battle/rules/Characters.h"
#include "data/formulas/FormulaValues.h"

// The values that the formulas of abilities read.

namespace Havrel::Rules {

struct BattleState;

namespace AbilityParameters {

inline const FormulaName AbilityLevel("ability.level");
inline const FormulaName CasterLevel("caster.level");
inline const FormulaName TargetLevel("target.level");

inline const FormulaName TriggerDamage("trigger.damage");
inline const FormulaName TriggerMissed("trigger.missed");
inline const FormulaName TriggerBlocked("trigger.blocked");
inline const FormulaName TriggerDodged("trigger.dodged");
inline const FormulaName TriggerCounter("trigger.counter");
inline const FormulaName TriggerPreviousCounter("trigger.counter.previous");
inline const FormulaName TriggerChangedAmount("trigger.changedAmount");

/// What an effect leaves for those after it.
struct EffectTotals {
    FormulaName Last;
    FormulaName Total;
    FormulaName TargetCount;
    FormulaName TargetTotal;
};
inline const EffectTotals Damage{"effect.damage.last", "effect.damage.total", "effect.damage.targets.count",
                                 "effect.damage.targets.total"};
inline const EffectTotals Heal{"effect.heal.last", "effect.heal.total", "effect.heal.targets.count",
                               "effect.heal.targets.total"};

inline constexpr std::string_view CasterPrefix = "caster.";
inline constexpr std::string_view TargetPrefix = "target.";
inline constexpr std::string_view CounterPrefix = "counter.";

}  // namespace AbilityParameters

/// One value of a character, such as "caster.health.max".
struct CharacterParameter {
    /// None for a name that isn't the prefix and a value of characters.
    static std::optional<CharacterParameter> Find(FormulaName name, std::string_view prefix);

    FormulaName Name;
    double (*Read)(BattleState& battle, const Character& character);
    /// Parts of raid bosses have no such value.
    bool NeedsLevels = false;
};

/// A few values, in front of others that are asked for the rest.
class ParameterList {
public:
    explicit ParameterList(const FormulaValues& rest) noexcept : _rest(rest) {}

    void Set(FormulaName name, double value);
    /// One that is missing counts as 0.
    void IncrementOrAdd(FormulaName name, double value);
    /// As they are now.
    void SetValuesOf(Character* character, std::span<const CharacterParameter> parameters,
                     BattleState& battle);

    bool TryGet(FormulaName name, double& value) const;

private:
    ListPool<FormulaValue>::List _values;
    FormulaValues _rest;
};

}  // namespace Havrel::Rules
