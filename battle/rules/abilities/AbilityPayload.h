#pragma once

#include <span>
#include <vector>

#include "battle/rules/abilities/ActiveCast.h"
#include "battle/rules/abilities/CompiledAbility.h"
#include "battle/rules/abilities/TriggerPayload.h"
#include "battle/rules/targeting/TargetProcessorInput.h"
#include "data/TeamModelCategoryType.h"

namespace Havrel::Rules {

/// One run of one trigger of a cast: what its conditions and effects read, and hand on to each other.
class AbilityPayload {
public:
    /// Copies what the ability's formulas read. Conditions see the values from the start of the run.
    AbilityPayload(BattleState& battle, const CastPtr& cast, const TriggerPayload& trigger);
    AbilityPayload(const AbilityPayload&) = delete;
    AbilityPayload& operator=(const AbilityPayload&) = delete;

    /// Without a caster, a run is on the player's side.
    bool IsOfPlayer() const noexcept { return !Caster || Caster->IsOnPlayerTeam(); }
    /// What a battle item inflicts has the item's rank.
    int LevelOfSubCasts() const noexcept { return Caster ? AbilityLevel : Cast->Level; }
    bool HasLevelFor(const CompiledEffect& effect) const noexcept {
        return !Caster || AbilityLevel >= effect.Record->MinimalLevel;
    }

    // Formulas

    double EvaluateFormula(const CompiledEffect& effect) const { return EvaluateFormula(effect, Parameters); }
    double EvaluateFormula(const CompiledEffect& effect, const ParameterList& values) const;
    /// With this character as "target.", as it is now.
    double EvaluateFormulaFor(const CompiledEffect& effect, Character& target);
    /// The run's values, with those of a "caster." as they are now.
    ParameterList ValuesWithCaster(Character* caster) const;
    void SetTargetValues(ParameterList& values, Character& target) const;
    void AddTotals(const AbilityParameters::EffectTotals& names, double amount, std::size_t targets);

    // Targeting graphs

    TargetProcessorInput CreateTargetProcessorInput(
        TeamModelCategoryType category = TeamModelCategoryType::Active) const;
    /// With no more than the graph says that it aims at.
    TargetProcessorInput CreateTargetProcessorInputFromAsset(const TargetGraph* graph) const;
    Characters FindCharacters(const TargetGraph* graph, const TargetProcessorInput& input) const;
    std::vector<TilePtr> FindTiles(const TargetGraph* graph,
                                   std::span<const Vector2Int> unavailable = {}) const;

    /// Null unless the last targets were characters.
    Characters* LastCharacters() noexcept { return std::get_if<Characters>(&LastResolvedTargets); }
    void ResetResolvedFromCondition() noexcept {
        UseResolvedTargetsFromCondition = UseResolvedSourcesFromCondition = false;
    }

    // Attacks

    /// Who was hit once stays hit.
    void RegisterAttackedTarget(const Character& target, bool isHit);
    /// What is bad doesn't reach an opponent whom every attack of the run has missed.
    bool CanApplyEffectOnTarget(const Character& target, std::span<const std::int32_t> tags) const;

    BattleState& Battle;
    const CastPtr& Cast;
    const TriggerPayload& Trigger;
    Character* const Caster;
    const int AbilityLevel;
    ParameterList Parameters;

    ResolvedTargets LastResolvedTargets;
    bool UseResolvedTargetsFromCondition = false;
    bool UseResolvedSourcesFromCondition = false;

    // Of the damage effect at hand
    bool IsMultiAttack = false;
    bool IsFinalHit = false;
    /// The hits of a series that have emptied somebody, who falls when the series ends.
    std::vector<DamageInfo> WaitingDefeats;

private:
    void SetTriggerValues();

    std::vector<std::pair<const Character*, bool>> _successfullyHitTargets;
};

}  // namespace Havrel::Rules
