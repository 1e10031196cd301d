#pragma once

#include <optional>

#include "battle/rules/Characters.h"
#include "data/formulas/AbilityParameters.h"
#include "data/formulas/FormulaValues.h"

// The values that the formulas of abilities read.

namespace Havrel::Rules {

struct BattleState;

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
