/*
 * Holds the state of one run and serves its conditions and effects. The constructor lays counters,
 * trigger values and the values of caster and target over the cast's own parameters; formulas then
 * read these, or a list layered on them for another character. Targeting starts from an input
 * built of caster, trigger and teams, which a graph turns into characters or tiles. Cast and
 * trigger are kept by reference, so both must outlive the payload.
 */
#include "battle/rules/abilities/AbilityPayload.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/CastParameters.h"
#include "battle/rules/targeting/TargetGraph.h"
#include "data/constants/AbilityTags.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel::Rules {
namespace {

// Unknow, or a value outside the enum, gives an empty span, so there is nobody to choose from.
CharacterSpan GetTeamModel(const TeamModel& team, TeamModelCategoryType category) {
    using enum TeamModelCategoryType;
    switch (category) {
        case All:
            return team.All();
        case Unspawned:
            return team.Unspawned();
        case Active:
            return team.Active();
        case Defeated:
            return team.Defeated();
        case Unknow:
            break;
    }
    return {};
}

}  // namespace

// AbilityLevel reads the member Caster, which must therefore stay declared before it. Without a
// caster the level is 0, a case that HasLevelFor and LevelOfSubCasts treat apart.
AbilityPayload::AbilityPayload(BattleState& battle, const CastPtr& cast, const TriggerPayload& trigger)
    : Battle(battle),
      Cast(cast),
      Trigger(trigger),
      Caster(cast->Caster()),
      AbilityLevel(Caster ? GetAbilityLevelByAbilityType(*Caster, cast->AbilityType()) : 0),
      Parameters(cast->Parameters()) {
    const CompiledAbility& ability = cast->Ability;
    for (const auto& [id, name] : ability.Counters) {
        // A counter without a value is left out, so a formula that reads it falls back on the
        // cast's parameters.
        if (const auto value = cast->TryGetCounter(id)) Parameters.Set(name, *value);
    }
    SetTriggerValues();
    Parameters.SetValuesOf(Caster, ability.CasterValues, battle);
    Parameters.SetValuesOf(cast->Target(), ability.TargetValues, battle);
}

void AbilityPayload::SetTriggerValues() {
    using namespace AbilityParameters;
    if (const auto* const damage = std::get_if<DamageInfo>(&Trigger)) {
        Parameters.Set(TriggerDamage, damage->Damage);
        // These two are signs rather than 0 or 1: -1 when the attack missed or was dodged, 1 when
        // it wasn't.
        Parameters.Set(TriggerMissed, damage->HasAttackMissed ? -1 : 1);
        Parameters.Set(TriggerDodged, damage->HasAttackDodged ? -1 : 1);
        // The call is handed the battle's random source, so it is made just for abilities whose
        // formulas read the result.
        if (Cast->Ability.ReadsBlockedDamage)
            Parameters.Set(TriggerBlocked, damage->DamageAmountBlocked(&Battle.StatRandom));
    } else if (const auto* const counter = std::get_if<CounterTriggerPayload>(&Trigger)) {
        Parameters.Set(TriggerCounter, counter->NewValue);
        Parameters.Set(TriggerPreviousCounter, counter->OldValue);
    } else if (const auto* const vitals = std::get_if<VitalsChangedTriggerPayload>(&Trigger)) {
        // Signed: spent charge arrives as a negative amount.
        Parameters.Set(TriggerChangedAmount, vitals->Amount);
    }
}

// Solves the first formula alone; the effect must have at least one.
double AbilityPayload::EvaluateFormula(const CompiledEffect& effect, const ParameterList& values) const {
    return effect.Formulas.front().Solve(Battle, values);
}

double AbilityPayload::EvaluateFormulaFor(const CompiledEffect& effect, Character& target) {
    // Null keeps the caster's values from the start of the run, while those of the target are read
    // afresh.
    ParameterList values = ValuesWithCaster(nullptr);
    SetTargetValues(values, target);
    return EvaluateFormula(effect, values);
}

// Later changes go into the returned list, so trying one character after another leaves the run's
// Parameters alone.
ParameterList AbilityPayload::ValuesWithCaster(Character* caster) const {
    ParameterList values{FormulaValues(Parameters)};
    values.SetValuesOf(caster, Cast->Ability.CasterValues, Battle);
    return values;
}

void AbilityPayload::SetTargetValues(ParameterList& values, Character& target) const {
    values.SetValuesOf(&target, Cast->Ability.TargetValues, Battle);
}

// After 30 on two targets and then 20 on one, Last is 20, Total 50, TargetCount 1 and TargetTotal
// 3.
void AbilityPayload::AddTotals(const AbilityParameters::EffectTotals& names, double amount,
                               std::size_t targets) {
    Parameters.Set(names.Last, amount);
    Parameters.IncrementOrAdd(names.Total, amount);
    Parameters.Set(names.TargetCount, static_cast<double>(targets));
    Parameters.IncrementOrAdd(names.TargetTotal, static_cast<double>(targets));
}

// Teams and focus are seen from the caster: for an enemy, CasterTeam is the enemy side and the
// focus is FocusedPlayerCharacter. The category narrows both teams alike.
TargetProcessorInput AbilityPayload::CreateTargetProcessorInput(TeamModelCategoryType category) const {
    BattleModel& model = Battle.Model;
    const EnemyEquipmentModel* const equipment = Caster ? AsEquipment(*Caster) : nullptr;
    return {.Source = Caster,
            .CodeTarget = Cast->Target(),
            .TriggerCaster = GetTriggerCasterModel(Trigger),
            .TriggerTarget = GetTriggerTargetModel(Trigger),
            .FocusedCharacter = IsOfPlayer() ? model.FocusedEnemy : model.FocusedPlayerCharacter,
            .EquipmentOwner = equipment ? &equipment->Owner() : nullptr,
            .CasterTeam = GetTeamModel(model.GetTeam(IsOfPlayer()), category),
            .OpposingTeam = GetTeamModel(model.GetTeam(!IsOfPlayer()), category),
            .Grid = &Battle.Board.TileGrid};
}

// Without a graph nothing is narrowed. The focused character and the grid stay in the input either
// way.
TargetProcessorInput AbilityPayload::CreateTargetProcessorInputFromAsset(const TargetGraph* graph) const {
    TargetProcessorInput input = CreateTargetProcessorInput();
    if (!graph) return input;

    const TargetingAsset& asset = graph->Asset();
    if (!asset.TargetsSelf) input.Source = nullptr;
    if (!asset.TargetsCodeTarget) input.CodeTarget = nullptr;
    if (!asset.TargetsTriggerCaster) input.TriggerCaster = nullptr;
    if (!asset.TargetsTriggerTarget) input.TriggerTarget = nullptr;
    if (!asset.TargetsEquipmentOwner) input.EquipmentOwner = nullptr;
    // Both fields get the same team, so whichever one the graph reads, it finds the side that the
    // asset aims at.
    input.CasterTeam = input.OpposingTeam = asset.TargetsAllies ? input.CasterTeam : input.OpposingTeam;
    return input;
}

Characters AbilityPayload::FindCharacters(const TargetGraph* graph, const TargetProcessorInput& input) const {
    return Battle.Targeting.ProcessForCharacters(graph, input, Battle.Draws(Battle.Random()));
}

std::vector<TilePtr> AbilityPayload::FindTiles(const TargetGraph* graph,
                                               std::span<const Vector2Int> unavailable) const {
    TargetProcessorInput input = CreateTargetProcessorInput();
    input.UnavailableTiles = unavailable;
    return Battle.Targeting.ProcessForTiles(graph, input, Battle.Draws(Battle.Random()));
}

// Keeps one entry for each character. CanApplyEffectOnTarget relies on that: an entry with false
// then means that no attack has hit.
void AbilityPayload::RegisterAttackedTarget(const Character& target, bool isHit) {
    for (auto& [attacked, wasHit] : _successfullyHitTargets) {
        if (attacked != &target) continue;
        wasHit |= isHit;
        return;
    }
    _successfullyHitTargets.emplace_back(&target, isHit);
}

// One of three reasons is enough: the target is on the run's own side, the tags aren't negative,
// or no entry says that it was missed. A target that was never attacked has no entry and so can be
// reached.
bool AbilityPayload::CanApplyEffectOnTarget(const Character& target,
                                            std::span<const std::int32_t> tags) const {
    return target.IsOnPlayerTeam() == IsOfPlayer() ||
           std::ranges::count(tags, AbilityTags::NegativeHash) == 0 ||
           std::ranges::count(_successfullyHitTargets, std::pair(&target, false)) == 0;
}

}  // namespace Havrel::Rules
