/*
 * Decides whether a group of conditions holds for a run, and applies the group's effects if so.
 * Each kind of condition has a test function, which FindConditionTest picks while the ability is
 * compiled, and ResolveAndExecute calls them in order through the stored pointer. Tests read the
 * trigger payload, the caster and the battle, and a trigger of an unsuitable kind mostly just
 * fails them. They aren't free of effects: a nested group applies its own, and the gem test writes
 * a parameter into the run.
 */
#include "battle/rules/abilities/Conditions.h"

#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/AbilityPayload.h"
#include "battle/rules/abilities/TargetConditions.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "battle/rules/ai/MinionSpawnerHelper.h"
#include "data/AttackMissedConditionData.h"
#include "data/BattleDetailsBase.h"
#include "data/CanSpawnConditionData.h"
#include "data/CharacterConditionData.h"
#include "data/ComboUpConditionData.h"
#include "data/ConditionGroup.h"
#include "data/FormulaConditionData.h"
#include "data/GemColorConditionData.h"
#include "data/IsAttackLethalConditionData.h"
#include "data/IsCharacterOnPlayerTeamConditionData.h"
#include "data/IsNemesisConditionData.h"
#include "data/LocationConditionData.h"
#include "data/NoConditionData.h"
#include "data/TurnTickConditionData.h"
#include "data/VitalsChangedConditionData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/formulas/FormulasParameters.h"
#include "data/logging/HvLogger.h"
#include "models/characters/AgnosticStatusEffectParameters.h"

namespace Havrel::Rules {
namespace {

using Condition = const CompiledCondition&;

bool Fail(std::string_view message) {
    HvLogger::LogError(message);
    return false;
}

bool NotImplemented(AbilityPayload&, Condition condition) {
    return Fail(fmt::format("Condition type '{}' evaluation is not implemented",
                            ShortTypeName(typeid(*condition.Record))));
}

// Recurses, so the effects of the inner group are applied during the test, before the outer group
// is decided. InvertOutput on the condition turns the outcome round but doesn't undo them.
bool GroupHolds(AbilityPayload& run, Condition condition) { return ResolveAndExecute(run, *condition.Group); }

// Needs a formula. Both ways to get here provide one: FormulaOf gives one to each formula
// condition, and HasGems asks first.
bool FormulaHolds(AbilityPayload& run, Condition condition) {
    // The type comes from the design here. A missing formula was read as 0 of type Double, so it
    // ends up in this branch as well.
    if (!condition.Formula->Plain().IsBoolean())
        return Fail("Formula type must be bool to be supported as a formula condition");
    return condition.Formula->SolveBool(run.Battle, run.Parameters);
}

bool IsTurnTick(AbilityPayload& run, Condition condition) {
    const auto* const tick = std::get_if<TurnTickTriggerPayload>(&run.Trigger);
    return tick && tick->Tick == condition.As<TurnTickConditionData>().Tick;
}

bool IsCombo(AbilityPayload& run, Condition condition) {
    const auto* const combo = std::get_if<ComboTriggerPayload>(&run.Trigger);
    return combo && combo->ComboNumber == condition.As<ComboUpConditionData>().ComboNumber;
}

bool IsCharacter(AbilityPayload& run, Condition condition) {
    const auto& wanted = condition.As<CharacterConditionData>();
    const auto* const cast = std::get_if<CastTriggerPayload>(&run.Trigger);
    // A battle start has no target of its own, so the caster is compared. A cast that is expiring
    // counts as having no target, which is logged below and fails.
    const Character* const compared = std::holds_alternative<BattleStartTriggerPayload>(run.Trigger)
                                          ? run.Caster
                                      : cast && cast->IsExpiring ? nullptr
                                                                 : GetTriggerTargetModel(run.Trigger);
    if (!compared) return Fail("Received a trigger payload where the target is null");
    // When the source is Target, the character is compared with itself. It is then its own ally
    // and the same one, so asking for 0 in either can't hold.
    const Character* const reference =
        wanted.ComparisonSource == CharacterSource::Target ? compared : run.Caster;
    if (!reference) return false;

    // 1 asks for yes, 0 for no, anything else for nothing.
    const auto fits = [](int asked, bool isSo) { return asked != static_cast<int>(!isSo); };
    // Traced for an enemy of the reference: isSo is false, so !isSo is 1. Asking 1 fails, while 0
    // and 2 pass.
    return fits(wanted.CompareAlly, compared->IsOnPlayerTeam() == reference->IsOnPlayerTeam()) &&
           fits(wanted.CompareSame, compared == reference) &&
           (IsReferenceNull(wanted.CompareSpecificCharacter) ||
            wanted.CompareSpecificCharacter->Uid == compared->Uid());
}

bool IsAtLocation(AbilityPayload& run, Condition condition) {
    const auto& location = condition.As<LocationConditionData>().Location;
    return !IsReferenceNull(location) && location == run.Battle.Model.BattleDetails->LocationUid;
}

bool HasGems(AbilityPayload& run, Condition condition) {
    const auto& wanted = condition.As<GemColorConditionData>();
    const auto fits = [&](const SingleTileTriggerPayload& tile) {
        return (!wanted.FilterColor || tile.Color == wanted.Color) &&
               (wanted.SpecialType == TileType::None || tile.Type == wanted.SpecialType);
    };

    // Triggers without tiles leave the count at 0 and still go on to the formula, so one that asks
    // for no gems can hold for them.
    std::ptrdiff_t count = 0;
    if (const auto* const tiles = std::get_if<MultiTilesTriggerPayload>(&run.Trigger)) {
        count = std::ranges::count_if(tiles->MatchedTiles, fits);
    } else if (const auto* const tile = std::get_if<SingleTileTriggerPayload>(&run.Trigger)) {
        count = fits(*tile);
    } else if (const auto* const damage = std::get_if<DamageInfo>(&run.Trigger); damage && damage->Tile) {
        // Damage that came from a tile counts like a single matched tile. The braces fill in color
        // first, then type.
        count = fits({damage->Tile->TypeIndex(), damage->Tile->SpecialTypeIndex()});
    }
    if (!condition.Formula) return count > 0;

    // The count has to be set before the formula is solved, and it stays in the run's parameters
    // afterwards.
    run.Parameters.Set(FormulasParameters::NbMatchedGems, static_cast<double>(count));
    return FormulaHolds(run, condition);
}

// Looks at whether the target of the damage is dead now. With Target as the source anybody's death
// will do, otherwise it must be the caster who died.
bool IsAttackLethal(AbilityPayload& run, Condition condition) {
    const auto* const damage = std::get_if<DamageInfo>(&run.Trigger);
    const bool isOfAnybody =
        condition.As<IsAttackLethalConditionData>().ComparisonSource == CharacterSource::Target;
    return damage && IsDead(&damage->GetTarget()) && (isOfAnybody || &damage->GetTarget() == run.Caster);
}

bool HasAttackMissed(AbilityPayload& run, Condition condition) {
    const auto* const damage = std::get_if<DamageInfo>(&run.Trigger);
    const bool isDodge =
        condition.As<AttackMissedConditionData>().AttackMissedType == AttackMissedType::Dodge;
    return damage && (isDodge ? damage->HasAttackDodged : damage->HasAttackMissed);
}

bool IsOnPlayerTeam(AbilityPayload& run, Condition) { return run.Caster && run.Caster->IsOnPlayerTeam(); }

bool IsNemesis(AbilityPayload& run, Condition) {
    // Looks for the one on the other side from the caster. Damage between two others leaves this
    // null, and the test fails.
    const Character* other = nullptr;
    if (const auto* const damage = std::get_if<DamageInfo>(&run.Trigger)) {
        if (damage->Attacker == run.Caster) other = &damage->GetTarget();
        if (&damage->GetTarget() == run.Caster) other = damage->Attacker;
    } else if (const auto* const characters = AsCharacterPayload(run.Trigger)) {
        other = characters->CharacterTarget;
    }
    return run.Caster && other && run.Caster->IsNemesisOf(DataReference(other->Uid()));
}

bool CanSpawn(AbilityPayload& run, Condition) { return !GetSpawnPositions(run.Battle.Model).Free.empty(); }

/// The formula holds now, and didn't before the change.
bool HaveVitalsChanged(AbilityPayload& run, Condition condition) {
    namespace Names = AgnosticStatusEffectParameters;
    const auto* const change = std::get_if<VitalsChangedTriggerPayload>(&run.Trigger);
    if (!change) return false;

    const Character& character = *change->CharacterTarget;
    // Solves the formula as if the change hadn't happened, by taking the amount off again. Say
    // health falls by 20 to 30 and the formula asks for less than 40: it holds at 30 and not at
    // 50, so the test holds. A further loss of 10 gives 20 now and 30 before, where it held
    // already, so the test fails.
    const auto holdsWithout = [&](double amount) {
        return condition.Formula->SolveBool(run.Battle,
                                            {{Names::Health, character.Health().Current() - amount},
                                             {Names::HealthMax, character.Health().Max()},
                                             {Names::Armor, character.Armor().Current() - amount},
                                             {Names::ArmorMax, character.Armor().Max()},
                                             {Names::Charge, character.Special().Current() - amount},
                                             {Names::ChargeMax, character.Special().Max()}});
    };
    return holdsWithout(0) && !holdsWithout(change->Amount);
}

}  // namespace

// Runs while abilities are compiled, not when conditions are tested, so a search through the
// tables will do. A new kind of condition needs an entry in one of them.
decltype(CompiledCondition::Test) FindConditionTest(const RecordType& kind) {
    const ConditionTest tests[] = {
        {&ConditionGroup::WireType, GroupHolds},
        {&NoConditionData::WireType, [](AbilityPayload&, Condition) { return true; }},
        {&FormulaConditionData::WireType, FormulaHolds},
        {&TurnTickConditionData::WireType, IsTurnTick},
        {&CharacterConditionData::WireType, IsCharacter},
        {&LocationConditionData::WireType, IsAtLocation},
        {&GemColorConditionData::WireType, HasGems},
        {&ComboUpConditionData::WireType, IsCombo},
        {&IsAttackLethalConditionData::WireType, IsAttackLethal},
        {&IsCharacterOnPlayerTeamConditionData::WireType, IsOnPlayerTeam},
        {&AttackMissedConditionData::WireType, HasAttackMissed},
        {&IsNemesisConditionData::WireType, IsNemesis},
        {&CanSpawnConditionData::WireType, CanSpawn},
        {&VitalsChangedConditionData::WireType, HaveVitalsChanged},
    };
    for (const auto table : {std::span<const ConditionTest>(tests), TargetConditionTests()}) {
        // Compares addresses, not contents, so GetRecordType has to return the very WireType
        // object that is listed.
        const auto found = std::ranges::find(table, &kind, &ConditionTest::Kind);
        if (found != table.end()) return found->Test;
    }
    // Returned instead of null, so that callers can call the test without checking.
    return NotImplemented;
}

bool ResolveAndExecute(AbilityPayload& run, const CompiledGroup& group) {
    // The outcome of a group without conditions: an And group holds and applies its effects, an Or
    // group doesn't.
    bool holds = !group.IsOr;
    for (const CompiledCondition& condition : group.Conditions) {
        // An earlier condition may have been a group whose effects ended the battle. Nothing more
        // is tested or applied then.
        if (run.Battle.HasEnded()) return false;
        // Unequal means inverted: a test that gives false counts as holding when InvertOutput is
        // set. That includes one that has logged an error.
        holds = condition.Test(run, condition) != condition.InvertOutput;
        run.Battle.Tell(Facts::ConditionTested{*condition.Record, holds});
        // An Or group stops at the first yes, an And group at the first no. With no, yes, yes in
        // an Or group the third is never tested, and if it is a group, its effects aren't applied.
        if (holds == group.IsOr) break;
    }
    if (holds) ApplyEffects(run, group.Effects);
    // Effects can end the battle, and then the caller is told no although the conditions held.
    return holds && !run.Battle.HasEnded();
}

}  // namespace Havrel::Rules
