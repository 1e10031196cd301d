#pragma once

#include <array>
#include <bitset>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/rules/BattleFormula.h"
#include "battle/rules/abilities/AbilityParameters.h"
#include "data/AbilityData.h"
#include "data/AbilityEffect.h"
#include "data/TriggerType.h"
#include "match3/tiles/TilePtr.h"

// An ability with everything looked up that it refers to, so that running it searches nothing.

namespace Havrel {
class BattleDesign;
class Expression;
struct ICondition;
}  // namespace Havrel

namespace Havrel::Rules {

class AbilityPayload;
class TargetGraph;
struct CompiledAbility;
struct CompiledEffect;
struct CompiledGroup;

inline constexpr std::size_t TriggerCount = static_cast<std::size_t>(TriggerType::ChargeChanged) + 1;
using TriggerMask = std::bitset<TriggerCount>;

/// Whom or what an effect has reached.
struct EffectTargets {
    Rules::Characters Characters{};
    std::vector<TilePtr> Tiles{};
    bool IsReflected = false;
};

using EffectHandler = EffectTargets (*)(AbilityPayload& run, const CompiledEffect& effect);

struct CompiledEffect {
    template <class Effect>
    const Effect& As() const noexcept {
        return static_cast<const Effect&>(*Record);
    }

    std::shared_ptr<const AbilityEffect> Record;
    EffectHandler Apply = nullptr;
    const TargetGraph* Graph = nullptr;
    /// Its own, and those of the ability that it inflicts.
    std::vector<std::int32_t> Tags{};
    /// Most have one. The others' stand in the order of the record.
    std::vector<BattleFormula> Formulas{};
    /// For as long as it lies on somebody.
    std::optional<Formula> BearerFormula{};
    /// That it inflicts or forces.
    const CompiledAbility* Ability = nullptr;
    std::optional<FormulaName> CounterName{};
    bool IsDamage = false;
};

struct CompiledCondition {
    template <class Condition>
    const Condition& As() const noexcept {
        return static_cast<const Condition&>(*Record);
    }

    const ICondition* Record = nullptr;
    bool (*Test)(AbilityPayload& run, const CompiledCondition& condition) = nullptr;
    bool InvertOutput = false;
    std::optional<BattleFormula> Formula{};
    /// Of a condition that is a group itself.
    std::unique_ptr<CompiledGroup> Group{};

    // Of one that looks at targets
    const TargetGraph* Graph = nullptr;
    bool UseResultAsTargetForEffect = false;
    bool UseResultAsSourceForEffect = false;
};

struct CompiledGroup {
    bool IsOr = false;
    std::vector<CompiledCondition> Conditions;
    std::vector<CompiledEffect> Effects;
};

struct CompiledAbility {
    struct Parameter {
        FormulaName Name;
        const Expression* Value;
        std::optional<double> Number;  // where its text is no more than that
    };

    const CompiledGroup* GroupFor(TriggerType trigger) const noexcept {
        return Groups[static_cast<std::size_t>(trigger)].get();
    }

    /// Copies of it count apart from those on other threads.
    std::shared_ptr<const AbilityData> Record;
    TriggerMask Triggers;
    /// Triggers whose groups are equal share one, and count as one where a group runs only once.
    std::array<std::shared_ptr<const CompiledGroup>, TriggerCount> Groups;

    std::vector<Parameter> Parameters;
    std::vector<std::vector<FormulaValue>> LevelParameters;

    // What its formulas read, and so all that a run has to copy
    std::vector<CharacterParameter> CasterValues;
    std::vector<CharacterParameter> TargetValues;
    std::vector<std::pair<std::string, FormulaName>> Counters;
    bool ReadsBlockedDamage = false;

    /// Among the effects of its outermost groups.
    bool HasForceAbilityEffect = false;
};

void Compile(CompiledAbility& ability, const std::shared_ptr<const AbilityData>& record,
             BattleDesign& design);

}  // namespace Havrel::Rules
