/*
 * Tests conditions on the targets of an ability run and passes the characters or tiles found on to
 * later conditions and effects. TargetConditionTests pairs record types with test functions. A
 * test gets its characters from Resolve, which prefers those already handed on to running the
 * condition's graph, and many tests end in Store, which notes the result in
 * run.LastResolvedTargets. That field and the two UseResolved flags are shared by the conditions
 * of a run, so their order matters.
 */
#include "battle/rules/abilities/TargetConditions.h"

#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/AbilityPayload.h"
#include "data/CharacterExistsConditionData.h"
#include "data/CharacterRoleData.h"
#include "data/GroupBonusConditionData.h"
#include "data/GroupBonusData.h"
#include "data/HasArmorConditionData.h"
#include "data/HasTagConditionData.h"
#include "data/IsAttackCriticalConditionData.h"
#include "data/RoleIsConditionData.h"
#include "data/RowCharacterConditionData.h"
#include "data/TargetExistsConditionData.h"
#include "data/TargetsCountConditionData.h"
#include "data/TriggerCasterConditionData.h"
#include "data/TriggerTargetConditionData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

using Condition = const CompiledCondition&;

/// Null unless the condition looks at the characters that the run has already.
Characters* HandedOn(AbilityPayload& run, Condition condition) {
    // The run's flags count as well: once an earlier condition has handed something on, later ones
    // look at it even without flags of their own. LastCharacters may still give null, and then
    // Resolve turns to the graph.
    const bool takesOver = condition.UseResultAsTargetForEffect || condition.UseResultAsSourceForEffect ||
                           run.UseResolvedTargetsFromCondition || run.UseResolvedSourcesFromCondition;
    return takesOver ? run.LastCharacters() : nullptr;
}

// Returns a copy, so callers may strike out characters without changing what the run holds. With
// neither characters handed on nor a graph it logs an error and gives an empty list, which counts
// as no targets.
Characters Resolve(AbilityPayload& run, Condition condition) {
    if (const Characters* const last = HandedOn(run, condition)) return *last;
    if (condition.Graph) return run.FindCharacters(condition.Graph, run.CreateTargetProcessorInput());

    const std::string name = ShortTypeName(typeid(*condition.Record));
    HvLogger::LogError(
        Is<InvertableCondition>(*condition.Record)
            ? fmt::format("Invertable Targetable Condition {} has no target graph provided", name)
            : fmt::format("Targetable Condition {} from ability {} has no target graph provided", name,
                          OrEmpty(run.Cast->AbilityData()->Uid)));
    return {};
}

/// Hands the targets on, when the condition holds or is inverted. Returns whether it holds.
bool Store(AbilityPayload& run, Condition condition, bool holds, ResolvedTargets targets) {
    const bool handsOn = condition.UseResultAsTargetForEffect || condition.UseResultAsSourceForEffect;
    // Monostate means that nothing has been handed on yet. A later condition doesn't replace the
    // first result here.
    const bool isFirst = std::holds_alternative<std::monostate>(run.LastResolvedTargets);
    // An inverted condition is met by failing, so it hands on then, too. With three targets, none
    // tagged, and InvertOutput set, HasTag passes holds = false, yet all three are handed on.
    if (handsOn && isFirst && (holds || condition.InvertOutput)) {
        run.LastResolvedTargets = std::move(targets);
        // If both flags are set, the result serves as targets and not as sources.
        run.UseResolvedTargetsFromCondition = condition.UseResultAsTargetForEffect;
        run.UseResolvedSourcesFromCondition = !condition.UseResultAsTargetForEffect;
    }
    // The plain result: InvertOutput isn't applied to it here.
    return holds;
}

// Strikes from the copy that Resolve gives. The dead go before the predicate is asked, so it sees
// the living only.
template <class Predicate>
Characters LivingThat(AbilityPayload& run, Condition condition, Predicate fits) {
    Characters targets = Resolve(run, condition);
    std::erase_if(targets, [&](Character* each) { return IsDead(each) || !fits(*each); });
    return targets;
}

bool StoreAny(AbilityPayload& run, Condition condition, Characters targets) {
    // Has to be read before the list is moved away.
    const bool holds = !targets.empty();
    return Store(run, condition, holds, std::move(targets));
}

/// Also narrows down the targets that an earlier condition has handed on.
bool NarrowTo(AbilityPayload& run, Condition condition, Characters targets) {
    Characters* const last = HandedOn(run, condition);
    // The pointer leads to the run's own list, so this changes what comes after. Of three handed
    // on, two with armor leave those two. If none has armor and the condition isn't inverted, the
    // three stay and the condition fails. It is a copy because the list is still needed below.
    if (last && (!targets.empty() || condition.InvertOutput)) *last = targets;
    return StoreAny(run, condition, std::move(targets));
}

// A missing record or a null reference matches nothing, not even each other.
bool IsNamedBy(const std::optional<DataReference>& reference, const BaseData* record) {
    return record && !IsReferenceNull(reference) && record->Uid == reference->Uid;
}

bool HasTag(AbilityPayload& run, Condition condition) {
    const auto& wanted = condition.As<HasTagConditionData>();
    Characters targets = Resolve(run, condition);
    // One living character with the tags is enough, but the whole resolved list is handed on,
    // including those without them.
    const bool holds = std::ranges::any_of(targets, [&](const Character* each) {
        return IsAlive(each) && each->StatusEffectsModel().HasTags(wanted.Tags, wanted.CheckAllTags);
    });
    return Store(run, condition, holds, std::move(targets));
}

bool HasArmor(AbilityPayload& run, Condition condition) {
    const auto fits = [](Character& each) { return !each.Armor().IsEmpty(); };
    return NarrowTo(run, condition, LivingThat(run, condition, fits));
}

bool HasRole(AbilityPayload& run, Condition condition) {
    const auto fits = [&](Character& each) {
        return IsNamedBy(condition.As<RoleIsConditionData>().Role, each.Role().get());
    };
    return NarrowTo(run, condition, LivingThat(run, condition, fits));
}

// Characters that aren't enemies have no row and drop out. Unlike HasArmor and HasRole, this
// doesn't narrow down what was handed on before.
bool IsInRow(AbilityPayload& run, Condition condition) {
    const auto fits = [&](Character& each) {
        return each.AsEnemy() &&
               each.AsEnemy()->Position.Row == condition.As<RowCharacterConditionData>().Row;
    };
    return StoreAny(run, condition, LivingThat(run, condition, fits));
}

bool HasGroupBonus(AbilityPayload& run, Condition condition) {
    const auto fits = [&](Character& each) {
        return IsNamedBy(condition.As<GroupBonusConditionData>().GroupBonus, each.GroupBonus().get());
    };
    return StoreAny(run, condition, LivingThat(run, condition, fits));
}

bool IsAttackCritical(AbilityPayload& run, Condition condition) {
    const auto* const damage = std::get_if<DamageInfo>(&run.Trigger);
    // Needs no graph: the one that was hit is handed on. For a trigger other than damage the test
    // fails before Store, so nothing is handed on even when inverted.
    return damage && Store(run, condition, damage->IsAttackCritical, Characters{&damage->GetTarget()});
}

// Goes by Uid alone, without asking whether the character lives, and hands nothing on. A null
// reference makes it fail.
bool CharacterExists(AbilityPayload& run, Condition condition) {
    const auto& wanted = condition.As<CharacterExistsConditionData>().Character;
    return std::ranges::any_of(Resolve(run, condition), [&](const Character* each) {
        return !IsReferenceNull(wanted) && each->Uid() == wanted->Uid;
    });
}

// The formula decides on the number of resolved targets, so a count of zero can hold, too. Nothing
// is handed on.
bool HasTargetsCount(AbilityPayload& run, Condition condition) {
    ParameterList values = run.ValuesWithCaster(nullptr);
    values.Set(AbilityParameters::TargetsCount, static_cast<double>(Resolve(run, condition).size()));
    return condition.Formula->SolveBool(run.Battle, values);
}

/// Where no character will do, the graph is run once more, for tiles.
bool TilesExist(AbilityPayload& run, Condition condition) {
    std::vector<TilePtr> tiles;
    // Without a graph the list stays empty and the condition fails.
    if (condition.Graph) tiles = run.FindTiles(condition.Graph);
    const bool holds = !tiles.empty();
    return Store(run, condition, holds, std::move(tiles));
}

bool TargetExists(AbilityPayload& run, Condition condition) {
    Characters targets = Resolve(run, condition);
    // Characters come first; tiles are looked for when there are none.
    return targets.empty() ? TilesExist(run, condition) : Store(run, condition, true, std::move(targets));
}

bool IsAmongTargets(AbilityPayload& run, Condition condition, const Character* character,
                    std::string_view role, bool counts) {
    Characters targets = Resolve(run, condition);
    if (!character) {
        HvLogger::LogError(fmt::format("Received a trigger payload where the trigger {} is null", role));
        return false;
    }
    // A character that isn't among the targets, or doesn't count, may still leave the condition to
    // hold by way of tiles. On success the whole list is handed on, not just that character.
    if (!counts || std::ranges::count(targets, character) == 0) return TilesExist(run, condition);
    return Store(run, condition, true, std::move(targets));
}

// Cast triggers are judged by the ability's own data, damage by its type. Any other trigger gives
// false.
bool ComesFromPowerMove(const TriggerPayload& trigger) {
    if (const auto* const cast = std::get_if<CastTriggerPayload>(&trigger))
        return cast->Ability->AbilityData()->IsPowerMove;
    const auto* const damage = std::get_if<DamageInfo>(&trigger);
    return damage && (damage->AbilityType == AbilityType::PowerMove ||
                      damage->AbilityType == AbilityType::RaidBossPowerMove);
}

bool IsTriggerCaster(AbilityPayload& run, Condition condition) {
    // Without the restriction to power moves the trigger isn't examined at all.
    const bool counts = !condition.As<TriggerCasterConditionData>().TriggeredByPowerMoveOnly ||
                        ComesFromPowerMove(run.Trigger);
    return IsAmongTargets(run, condition, GetTriggerCasterModel(run.Trigger), "caster", counts);
}

bool IsTriggerTarget(AbilityPayload& run, Condition condition) {
    return IsAmongTargets(run, condition, GetTriggerTargetModel(run.Trigger), "target", true);
}

}  // namespace

std::span<const ConditionTest> TargetConditionTests() {
    // Static, so the returned span stays valid after the call. A condition type without a row here
    // isn't in the span.
    static constexpr ConditionTest tests[] = {
        {&HasTagConditionData::WireType, HasTag},
        {&HasArmorConditionData::WireType, HasArmor},
        {&RoleIsConditionData::WireType, HasRole},
        {&RowCharacterConditionData::WireType, IsInRow},
        {&GroupBonusConditionData::WireType, HasGroupBonus},
        {&IsAttackCriticalConditionData::WireType, IsAttackCritical},
        {&CharacterExistsConditionData::WireType, CharacterExists},
        {&TargetsCountConditionData::WireType, HasTargetsCount},
        {&TargetExistsConditionData::WireType, TargetExists},
        {&TriggerCasterConditionData::WireType, IsTriggerCaster},
        {&TriggerTargetConditionData::WireType, IsTriggerTarget},
    };
    return tests;
}

}  // namespace Havrel::Rules
