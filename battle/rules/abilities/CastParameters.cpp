/*
 * Works out the numbers that the formulas of a cast can read, and hands them to the cast in one
 * go. It starts from the ability's base parameters, or from what the inflicting run has under the
 * same name, then lays level rows or a scaled power on top, and ends with the levels of caster and
 * target. Later steps replace earlier ones, so their order decides which value stands. The power
 * query uses the same row and scaling helpers without needing a cast.
 */
#include "battle/rules/abilities/CastParameters.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/AbilityPayload.h"
#include "data/formulas/Expression.h"
#include "data/formulas/FormulasParameters.h"
#include "data/logging/HvLogger.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

using FormulasParameters::AbilityPower;
using LevelValues = std::vector<FormulaValue>;

// The first row belongs to level 1, so of five rows level 3 gets the first three. Level 0 or below
// gets none, and level 9 gets all five.
std::span<const LevelValues> LevelsUpTo(const CompiledAbility& ability, int level) {
    const std::span levels(ability.LevelParameters);
    return levels.first(std::clamp<std::ptrdiff_t>(level, 0, std::ssize(levels)));
}

std::optional<double> FindIn(const LevelValues& values, FormulaName name) {
    const auto found = std::ranges::find(values, name, &FormulaValue::first);
    return found == values.end() ? std::nullopt : std::optional(found->second);
}

const CompiledAbility::Parameter* FindParameter(const CompiledAbility& ability, FormulaName name) {
    const auto found = std::ranges::find(ability.Parameters, name, &CompiledAbility::Parameter::Name);
    return found == ability.Parameters.end() ? nullptr : &*found;
}

// Goes through the parent's rows from the highest down, so the latest row that names the parameter
// wins. Failing that, a plain number comes from the design, and anything else is asked of the
// parent's cast instead of being evaluated anew. The parent must have a cast.
std::optional<double> GetOverridenParameter(const AbilityPayload& parent, FormulaName name) {
    const ActiveCast& cast = *parent.Cast;
    for (const LevelValues& level :
         LevelsUpTo(cast.Ability, parent.LevelOfSubCasts()) | std::views::reverse) {
        if (const auto value = FindIn(level, name)) return value;
    }
    const auto* const parameter = FindParameter(cast.Ability, name);
    if (!parameter) return std::nullopt;
    return parameter->Number ? parameter->Number : cast.TryGetParameterValue(name);
}

// An ability without a power counts as 0, which is a result. A level without a multiplier, or a
// power that isn't a plain number, gives nothing.
std::optional<double> GetScaledPower(const BattleState& battle, const CompiledAbility& ability, int level) {
    const auto* const power = FindParameter(ability, AbilityPower);
    if (!power) return 0;
    const float* const multiplier = battle.Config.AbilityLevelToAbilityPowerMultiplierMap.Find(level);
    if (!multiplier || !power->Number) return std::nullopt;
    // Rounds to two decimals: 12.5 times 1.375 is 17.1875, which goes through 1718.75 and 1719 to
    // 17.19.
    return std::nearbyint(*power->Number * *multiplier * 100) / 100;
}

}  // namespace

void PopulateCastAbilityParameters(BattleState& battle, ActiveCast& cast, const AbilityPayload* parent) {
    const CompiledAbility& ability = cast.Ability;
    auto values = FormulaVariablesPool::Get();
    for (const auto& [name, expression, number] : ability.Parameters) {
        const auto inherited = parent ? GetOverridenParameter(*parent, name) : std::nullopt;
        // An inherited value leaves the expression unevaluated, so it draws nothing from the
        // battle's random numbers. The empty list means that an expression can't read the other
        // parameters.
        values.Set(name, inherited ? *inherited : expression->Evaluate({}, &battle.Random()));
    }

    if (!ability.Record->UseLevelDataOverrides) {
        // Rows go on in ascending order and replace inherited values too: with 10 in row 1 and 14
        // in row 3, level 4 ends up with 14.
        for (const LevelValues& level : LevelsUpTo(ability, cast.Level)) {
            for (const auto& [name, value] : level)
                values.Set(name, value);
        }
    } else if (const auto power = GetScaledPower(battle, ability, cast.Level)) {
        values.Set(AbilityPower, *power);
    } else {
        HvLogger::LogError(fmt::format("The power of the ability {} can't be scaled to level {}",
                                       OrEmpty(ability.Record->Uid), cast.Level));
    }

    if (const Character* const caster = cast.Caster()) {
        values.Set(AbilityParameters::CasterLevel, caster->CharacterLevel());
        values.Set(AbilityParameters::AbilityLevel, cast.Level);
    }
    if (const Character* const target = cast.Target())
        values.Set(AbilityParameters::TargetLevel, target->CharacterLevel());
    cast.PopulateParameters(values);
}

// Without overrides it reads just the last row reached and doesn't fall back to earlier ones. If
// row 2 has a power and row 3 has none, level 3 gives nothing.
std::optional<double> GetAbilityPower(const BattleState& battle, const CompiledAbility& ability, int level) {
    if (ability.Record->UseLevelDataOverrides) return GetScaledPower(battle, ability, level);
    const auto levels = LevelsUpTo(ability, level);
    return levels.empty() ? std::nullopt : FindIn(levels.back(), AbilityPower);
}

int GetAbilityLevelByAbilityType(Character& character, AbilityType type) noexcept {
    using enum AbilityType;
    switch (type) {
        case PowerMove:
            return character.PowerMoveAbilityLevel();
        case Passive:
            return character.PassiveAbilityLevel();
        case Synergy:
            // At level 0 LevelsUpTo gives no rows, so a synergy on a raid boss part gets no level
            // values.
            return AsRaidBossPart(character) ? 0 : 1;
        case RaidBossPowerMove:
        case RaidBossBasicAttack:
        case RaidBossPattern:
            return 1;
        case BattleItem:
        case None:
            break;
    }
    return 0;
}

}  // namespace Havrel::Rules
