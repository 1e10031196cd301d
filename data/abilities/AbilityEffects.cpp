/*
 * Collects an ability's effects of one kind by walking the condition groups under its triggers,
 * and tells which effects reach equipment. The kind comes as a plain function, so the typed
 * template in the header can pass its check to this one search. Results share ownership with the
 * ability data.
 */
#include "data/abilities/AbilityEffects.h"

#include <algorithm>

#include "data/AbilityData.h"
#include "data/ConditionGroup.h"
#include "data/ContextualAttackDownEffect.h"
#include "data/ContextualAttackUpEffect.h"
#include "data/ICondition.h"
#include "data/StatDownEffect.h"
#include "data/StatUpEffect.h"
#include "data/database/DataExtensionMethods.h"
#include "data/stats/CharacterStats.h"

namespace Havrel {
namespace {

class EffectSearch {
public:
    EffectSearch(bool (*isOfKind)(const AbilityEffect&), std::span<const std::string> validTargetGraphs)
        : _isOfKind(isOfKind), _validTargetGraphs(validTargetGraphs) {}

    void Walk(const ConditionGroup& group) {
        // Nested groups hang among the conditions, and walking them before this group's effects
        // gives the promised order.
        for (const auto& condition : group.Conditions) {
            if (const auto* nested = RecordCast<ConditionGroup>(condition.get())) Walk(*nested);
        }
        for (const auto& effect : group.Effects) {
            if (_isOfKind(*effect) && IsAimedRight(*effect)) Found.push_back(effect);
        }
    }

    AbilityEffectList Found;

private:
    bool IsAimedRight(const AbilityEffect& effect) const {
        const auto* targetable = RecordCast<TargetableEffect>(&effect);
        // Without graphs there is nothing to filter by, and an effect that isn't targetable has no
        // graph to compare.
        if (_validTargetGraphs.empty() || !targetable) return true;
        // An effect that reuses earlier targets is left out even if its own graph would match, and
        // so is one without a graph.
        return !targetable->UsePreviousEffectsTargets && targetable->TargetGraph &&
               std::ranges::count(_validTargetGraphs, targetable->TargetGraph->Uid) > 0;
    }

    bool (*_isOfKind)(const AbilityEffect&);
    // A view of the caller's strings, which must outlive the search.
    std::span<const std::string> _validTargetGraphs;
};

}  // namespace

AbilityEffectList GetEffects(const AbilityData& ability, bool (*isOfKind)(const AbilityEffect&),
                             std::span<const std::string> validTargetGraphs) {
    EffectSearch search(isOfKind, validTargetGraphs);
    for (const auto& [trigger, group] : ability.Triggers)
        search.Walk(*group);
    return std::move(search.Found);
}

bool IsApplyOnEquipment(const AbilityEffect& effect) noexcept {
    if (Is<ContextualAttackUpEffect>(effect) || Is<ContextualAttackDownEffect>(effect)) return true;
    // Raised or lowered stats count only when they are attack stats, unlike the contextual attack
    // effects above, which count regardless.
    if (const auto* up = RecordCast<StatUpEffect>(&effect)) return IsAttackStat(up->Stat);
    const auto* down = RecordCast<StatDownEffect>(&effect);
    return down && IsAttackStat(down->Stat);
}

}  // namespace Havrel
