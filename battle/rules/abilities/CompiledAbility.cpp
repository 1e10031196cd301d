/*
 * Turns the record of an ability into a form that can run without lookups. Compile stores
 * parameters and level rows, then one Compiler walks the group of each trigger, going down through
 * nested groups, and binds conditions and effects to their test or handler, target graph,
 * abilities and formulas. Formula texts read on the way pass through one function, which notes the
 * names they use in the ability's lists of values to copy. Record is set before the walk starts,
 * since other abilities may read it.
 */
#include "battle/rules/abilities/CompiledAbility.h"

#include <algorithm>

#include "battle/rules/BattleDesign.h"
#include "battle/rules/abilities/Conditions.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "data/AbilityLevelData.h"
#include "data/ConditionGroup.h"
#include "data/CounterEffect.h"
#include "data/DamageEffect.h"
#include "data/ForceAbilityEffect.h"
#include "data/FormulaConditionData.h"
#include "data/FormulaData.h"
#include "data/GemColorConditionData.h"
#include "data/ITargetableCondition.h"
#include "data/InflictEffect.h"
#include "data/ModifyGemOddEffect.h"
#include "data/SpawnCharacterEffect.h"
#include "data/SpawnCharacterInfoData.h"
#include "data/TargetsCountConditionData.h"
#include "data/VitalsChangedConditionData.h"
#include "data/formulas/ExpressionParser.h"
#include "models/battle/abilities/StatusEffect.h"
#include "support/text/Numbers.h"

namespace Havrel::Rules {
namespace {

/// The same record under a count of its own, which no other thread touches.
template <class T>
std::shared_ptr<const T> WithOwnCount(const std::shared_ptr<const T>& record) {
    // Makes a new control block that owns a copy of the given pointer, while the result points
    // straight at the record. Copies of the result raise the new count and leave the old one
    // alone. The old one drops when the last of them is gone.
    return {std::make_shared<std::shared_ptr<const T>>(record), record.get()};
}

// Lives for one Compile call. Its set of names spans the groups of the ability, so a name used in
// several of them is noted once.
class Compiler {
public:
    Compiler(CompiledAbility& ability, BattleDesign& design) : _ability(ability), _design(design) {}

    // Conditions and effects keep the order of the record, on which testing relies when it stops
    // early.
    CompiledGroup Read(const ConditionGroup& record) {
        CompiledGroup group{.IsOr = record.Link == AbilityConditionLink::Or};
        for (const auto& condition : record.Conditions)
            group.Conditions.push_back(Read(*condition));
        for (const auto& effect : record.Effects)
            group.Effects.push_back(Read(effect));
        return group;
    }

private:
    // Keeps a bare pointer to the record, so the result mustn't outlive the ability's data.
    CompiledCondition Read(const ICondition& record) {
        CompiledCondition condition{.Record = &record, .Test = FindConditionTest(record.GetRecordType())};
        // A group can itself be a condition. The cast gives its real type, which picks the
        // overload for groups and so recurses to any depth.
        if (const auto* const group = RecordCast<ConditionGroup>(&record))
            condition.Group = std::make_unique<CompiledGroup>(Read(*group));
        if (const auto* const invertable = RecordCast<InvertableCondition>(&record))
            condition.InvertOutput = invertable->InvertOutput;
        if (const auto* const targetable = RecordCast<ITargetableCondition>(&record)) {
            condition.Graph = _design.GetGraph(targetable->TargetGraph);
            condition.UseResultAsTargetForEffect = targetable->UseResultAsTargetForEffect;
            condition.UseResultAsSourceForEffect = targetable->UseResultAsSourceForEffect;
        }
        condition.Formula = FormulaOf(record);
        return condition;
    }

    // Gives a formula to the kinds of condition that have one. FormulaHolds and HaveVitalsChanged
    // use theirs without asking whether it is there, so those two kinds must get one here.
    std::optional<BattleFormula> FormulaOf(const ICondition& record) {
        if (const auto* const formula = RecordCast<FormulaConditionData>(&record))
            return Read(formula->Formula);
        if (const auto* const count = RecordCast<TargetsCountConditionData>(&record))
            return Read(count->ConditionFormula, FormulaType::Boolean);
        if (const auto* const vitals = RecordCast<VitalsChangedConditionData>(&record))
            return Read(vitals->CurrentVitalFormula, FormulaType::Boolean);

        // For gems the formula is optional. One that is missing, empty or not boolean leaves
        // nothing here, and HasGems then asks just for at least one fitting gem.
        const auto* const gems = RecordCast<GemColorConditionData>(&record);
        const auto data =
            gems && gems->GemNumberFormula ? GetFormula(*gems->GemNumberFormula, _design.Database) : nullptr;
        if (!data || data->Type != FormulaType::Boolean || data->EquationString.empty()) return std::nullopt;
        return Read(data->EquationString, data->Type);
    }

    CompiledEffect Read(const std::shared_ptr<const AbilityEffect>& shared) {
        const AbilityEffect* const record = shared.get();
        CompiledEffect effect{.Record = WithOwnCount(shared),
                              .Apply = FindEffectHandler(record->GetRecordType()),
                              .Tags = record->Tags,
                              .Formulas = FormulasOf(*record),
                              .BearerFormula = StatusEffect::ReadFormula(*record, _design.Database),
                              .IsDamage = Is<DamageEffect>(*record)};
        if (const auto* const targetable = RecordCast<TargetableEffect>(record))
            effect.Graph = _design.GetGraph(targetable->TargetGraph);
        // Built with the same prefix by which Note recognises counters, so that the effect and the
        // formulas mean the same name.
        if (const auto* const counter = RecordCast<CounterEffect>(record))
            effect.CounterName.emplace(std::string(AbilityParameters::CounterPrefix) + counter->Counter);
        // Without OverrideAbility the ability stays null, even if the record names one.
        if (const auto* const force = RecordCast<ForceAbilityEffect>(record); force && force->OverrideAbility)
            effect.Ability = _design.GetAbility(force->Ability);
        if (const auto* const inflict = RecordCast<InflictEffect>(record)) {
            effect.Ability = _design.GetAbility(inflict->Ability);
            // Of the inflicted ability this needs no more than Record, which Compile sets first.
            // Its tags are added behind the effect's own without removing duplicates.
            if (effect.Ability)
                std::ranges::copy(effect.Ability->Record->Tags, std::back_inserter(effect.Tags));
        }
        return effect;
    }

    // The formulas have no labels, so their position says what they are. A spawn effect has four
    // for each minion: the gear tier of the second minion stands at index 5. A change to the order
    // here has to be matched wherever they are read by index.
    std::vector<BattleFormula> FormulasOf(const AbilityEffect& record) {
        std::vector<BattleFormula> formulas;
        if (const auto* const single = RecordCast<FormulaEffect>(&record)) {
            formulas.push_back(Read(single->Formula));
        } else if (const auto* const spawn = RecordCast<SpawnCharacterEffect>(&record)) {
            for (const auto& minion : spawn->SpawnCharacterInfoDatas) {
                for (const FormulaRef* formula :
                     {&minion->LevelFormula, &minion->GearTierFormula, &minion->PowerMoveAbilityLevelFormula,
                      &minion->PassiveAbilityLevelFormula})
                    formulas.push_back(Read(*formula));
            }
        } else if (const auto* const odds = RecordCast<ModifyGemOddEffect>(&record)) {
            // One formula for each entry, row by row, so a reader has to go through the record's
            // maps in the same nesting.
            for (const auto& [color, row] : odds->GemOddModifiers) {
                for (const auto& [type, text] : *row)
                    formulas.push_back(Read(text, FormulaType::Double));
            }
        }
        return formulas;
    }

    /// One that is missing gives 0.
    BattleFormula Read(const FormulaRef& reference) {
        const auto data = GetFormula(reference, _design.Database);
        return data ? Read(data->EquationString, data->Type) : Read("0", FormulaType::Double);
    }

    // Both ways of reading a formula end here, so that its names are noted. A formula built
    // elsewhere leaves no trace in the ability's lists.
    BattleFormula Read(std::string text, FormulaType type) {
        FormulaData data;
        data.EquationString = std::move(text);
        data.Type = type;
        BattleFormula formula(data);
        for (const FormulaName name : formula.Plain().Names())
            Note(name);
        return formula;
    }

    void Note(FormulaName name) {
        using namespace AbilityParameters;
        // A name seen before ends here, which keeps duplicates out of the lists below.
        if (!_names.Add(name)) return;
        if (const auto value = CharacterParameter::Find(name, CasterPrefix))
            _ability.CasterValues.push_back(*value);
        if (const auto value = CharacterParameter::Find(name, TargetPrefix))
            _ability.TargetValues.push_back(*value);
        // Keeps the bare counter name for looking it up, and the full name under which formulas
        // read it.
        if (name.Text().starts_with(CounterPrefix))
            _ability.Counters.emplace_back(name.Text().substr(CounterPrefix.size()), name);
        _ability.ReadsBlockedDamage |= name == TriggerBlocked;
    }

    CompiledAbility& _ability;
    BattleDesign& _design;
    OrderedSet<FormulaName> _names;
};

}  // namespace

void Compile(CompiledAbility& ability, const std::shared_ptr<const AbilityData>& record,
             BattleDesign& design) {
    ability.Record = WithOwnCount(record);
    // The address of the parsed expression is kept, so it has to outlive the ability. A text such
    // as 12 also gives Number, which spares its evaluation and which scaling the power depends on.
    for (const auto& [name, text] : record->Parameters)
        ability.Parameters.push_back({name, &ExpressionParser::Read(text), TryParse<double>(text)});
    // The position is the level, less one, so the rows must stay in the order of the record.
    for (const auto& level : record->LevelDatas)
        ability.LevelParameters.emplace_back(level->Parameters.begin(), level->Parameters.end());

    Compiler compiler(ability, design);
    for (const auto& [trigger, group] : record->Triggers) {
        // Finds the earliest trigger with an equal group. If the second trigger's group equals the
        // first's, the second takes over the first's compiled group, which is there already
        // because both loops run in the same order. The end is reached only by a group that
        // doesn't equal even itself, and that one is compiled as well.
        const auto first =
            std::ranges::find_if(record->Triggers, [&](const auto& each) { return *each.second == *group; });
        // TriggerCount is taken from ChargeChanged, so a trigger type with a higher value would
        // index past the array.
        const auto index = static_cast<std::size_t>(trigger);
        ability.Groups[index] = first == record->Triggers.end() || first->first == trigger
                                    ? std::make_shared<const CompiledGroup>(compiler.Read(*group))
                                    : ability.Groups[static_cast<std::size_t>(first->first)];
        ability.Triggers.set(index);
        ability.HasForceAbilityEffect |= std::ranges::any_of(
            group->Effects, [](const auto& effect) { return Is<ForceAbilityEffect>(*effect); });
    }
}

}  // namespace Havrel::Rules
