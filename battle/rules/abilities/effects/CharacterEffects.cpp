/*
 * Applies the ability effects that bring characters onto the field during a fight: reviving the
 * fallen, summoning minions, and turning characters into others. Reviving reuses the existing
 * model, while the other two make a new one in the battle's Characters and place it in a team.
 * Each path changes the teams first, then announces the result and raises the triggers. Follow-ups
 * queued in the battle's FollowUps leave further work for later.
 */
#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/EffectTargeting.h"
#include "battle/rules/abilities/StatusEffects.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "battle/rules/ai/EnemiesTurnCounterProvider.h"
#include "battle/rules/ai/MinionSpawnerHelper.h"
#include "battle/rules/damage/BattleMath.h"
#include "battle/rules/turns/BattleStart.h"
#include "battle/rules/turns/EnemyMovement.h"
#include "battle/rules/turns/Synergies.h"
#include "data/SpawnCharacterEffect.h"
#include "data/SpawnCharacterInfoData.h"
#include "data/TransformCharacterEffect.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "models/battle/enemies/EnemyCharacterModel.h"
#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel::Rules {
namespace {

using BattleMath::ToAmount;
using View = std::shared_ptr<const ICharacterDataWrapper>;

/// Somebody enters in the middle of a wave.
void Introduce(AbilityPayload& run, Character& newcomer) {
    // The newcomer's own battle start comes first, so it has taken place before others react to
    // the spawn.
    CastBattleStartOutsideOfWaveStart(run.Battle, newcomer);
    run.Battle.Abilities.Raise({TriggerType::CharacterSpawned},
                               CharacterTriggerPayload{run.Caster, &newcomer});
}

void Resurrect(AbilityPayload& run, const CompiledEffect& effect, Character& fallen) {
    BattleState& battle = run.Battle;
    // The formula gives a share of maximum health. A share of 0.25 of 450 is 112.5, which
    // nearbyint turns into 112 in the default rounding mode, where halves go to the even number.
    // The minimum of 1 keeps a tiny share from reviving someone with no health.
    const double health = run.EvaluateFormulaFor(effect, fallen) * fallen.Health().Max();
    fallen.Health().Gain(std::max(ToAmount(std::nearbyint(health)), 1));
    fallen.Armor().Empty();
    fallen.Special().Empty();
    // Effects from before the defeat are dropped ahead of the return to the team, so group bonuses
    // granted below are not wiped out with them.
    UnregisterAllEffectOnTarget(battle, fallen);

    fallen.IsDying = false;
    battle.Model.GetTeam(fallen.IsOnPlayerTeam()).Revive(fallen);
    battle.FollowUps.push_back({FollowUp::Spawned, &fallen});
    {
        // Ends before the trigger is raised, so reactions to the revival lie outside this scope.
        const auto scope = battle.Open(Scopes::Step::InOrder);
        battle.Tell(Facts::Revived{fallen});
        CastGroupBonusForTarget(battle, fallen);
    }
    battle.Abilities.Raise({TriggerType::CharacterRevived}, CharacterTriggerPayload{run.Caster, &fallen});
}

// Rows are tried in order of priority, and the first with a free position wins. With rows 2 and 1
// and free positions in rows 1, 1 and 3, row 2 offers nothing and one of the two in row 1 is
// drawn. If no listed row has room, any free position may be drawn, so the list must not be empty.
EnemyPosition ChoosePosition(const std::vector<EnemyPosition>& free, std::span<const int> rows,
                             Random& random) {
    for (const int row : rows) {
        std::vector<EnemyPosition> inRow = free;
        std::erase_if(inRow, [&](const EnemyPosition& position) { return position.Row != row; });
        // A single candidate is taken without drawing a random number.
        if (!inRow.empty())
            return inRow[inRow.size() > 1 ? random.Next(0, static_cast<int>(inRow.size())) : 0];
    }
    return free[random.Next(0, static_cast<int>(free.size()))];
}

void Summon(AbilityPayload& run, const CompiledEffect& effect, std::size_t index) {
    constexpr std::size_t FormulasPerMinion = 4;
    BattleState& battle = run.Battle;
    const SpawnCharacterInfoData& entry = *effect.As<SpawnCharacterEffect>().SpawnCharacterInfoDatas[index];
    // Looked up for each minion, so those summoned earlier by the same effect are taken into
    // account.
    const SpawnPositions positions = GetSpawnPositions(battle.Model);
    if (positions.Free.empty()) return;
    if (IsReferenceNull(entry.Character))
        return HvLogger::LogWarning(
            fmt::format("No character specified at index{} in the spawning list!", index + 1));

    // Formulas lie in one flat list, four per entry. The entry at index 2 uses formulas 8 to 11.
    auto formula = effect.Formulas.begin() + static_cast<std::ptrdiff_t>(index * FormulasPerMinion);
    const auto solveNext = [&] { return ToAmount((formula++)->Solve(battle, run.Parameters)); };
    BattleCharacterBuild build{battle.Design.GetCharacter(entry.Character->Uid)};
    // Each call of solveNext moves on by one formula, so these four statements must keep their
    // order: level, gear tier, power move level, passive level.
    build.Strength.Level = solveNext();
    build.Strength.GearTier = solveNext();
    build.Strength.PowerMoveAbilityLevel = std::max(solveNext(), 0);
    build.Strength.PassiveAbilityLevel = std::max(solveNext(), 0);
    if (!build.Data) return;

    auto& minion = battle.Model.Characters.Make<EnemyCharacterModel>(battle.NextModelId(), std::move(build),
                                                                     battle.Config);
    SetMainStats(minion, entry.MainStatMultiplier);
    minion.Position = ChoosePosition(positions.Free, entry.RowPriorities, battle.Random());

    const auto scope = battle.Open(Scopes::Step::OneByOne);
    if (positions.NeedToMoveBackward) MoveEnemiesBackward(battle);
    EnemyTeamModel& team = battle.Model.EnemyTeam;
    // Chosen before the minion joins, so the counter is compared with those of the enemies already
    // in the team. A result of 3 is stored as 2.
    const int turns = EnemiesTurnCounterProvider::TryGetDistinctTurnCounterFrom(
        team, battle.Config.BasicAttackRate, battle.Random());
    minion.TurnCountdown().Set(turns - 1);
    team.Add(minion);
    team.Spawn(minion);
    battle.FollowUps.push_back({FollowUp::Spawned, &minion});
    battle.Tell(Facts::EnemySummoned{minion, run.Caster, *effect.Record});
    battle.LogSpawned(minion);
    Introduce(run, minion);
}

// Only the character data is exchanged; levels and the rest of the build stay as they were.
BattleCharacterBuild BuildInAnotherBody(const Character& old, View body) {
    BattleCharacterBuild build = old.Build();
    build.Data = std::move(body);
    return build;
}

void TakeOverGauges(Character& successor, const Character& old) {
    // Health carries over as a ratio: 50 of 200 becomes 75 of 300. At least 1 remains, so a change
    // of body does not kill. Armor and special keep their absolute values, with each maximum set
    // before the current value.
    const float health = old.Health().FilledRatio() * static_cast<float>(successor.Health().Max());
    successor.Health().Set(std::max(SaturatingCast<int>(health), 1));
    successor.Armor().SetMax(old.Armor().Max());
    successor.Armor().Set(old.Armor().Current());
    successor.Special().SetMax(old.Special().Max());
    successor.Special().SetCurrent(old.Special().Current());
}

Character& ReplaceHero(BattleState& battle, Character& old, View body) {
    PlayerTeamModel& team = battle.Model.PlayerTeam;
    auto& hero = battle.Model.Characters.Make<BattleCharacterModel>(
        battle.NextModelId(), BuildInAnotherBody(old, std::move(body)), true);
    const auto place = team.Remove(old);
    // The new hero takes the old one's place in the team, or the end if the old one had none.
    team.InsertAt(place.value_or(team.All().size()), hero);

    if (const auto group = team.GetSynergyGroupWith(old)) {
        group->RemoveMember(old);
        battle.Tell(Facts::SynergyLeft{*group, old, false, battle.Portraits.Slots()});
    }
    battle.Portraits.Replace(old, hero);
    return hero;
}

Character& ReplaceEnemy(BattleState& battle, IEnemyModel& old, View body) {
    // These traits are passed separately because the build does not supply them to the new enemy.
    const EnemyTraits traits{.IsMinionBoss = old.IsMinionBoss(),
                             .SkipBasicAttack = old.SkipBasicAttack(),
                             .OverridenSpawnTurnCounter = old.OverridenSpawnTurnCounter()};
    auto& enemy = battle.Model.Characters.Make<EnemyCharacterModel>(
        battle.NextModelId(), BuildInAnotherBody(old, std::move(body)), battle.Config, traits);
    SetMainStats(enemy);
    enemy.Position = old.Position.DeepCopy();
    battle.Model.EnemyTeam.Remove(old);
    battle.Model.EnemyTeam.Add(enemy);
    battle.FollowUps.push_back({FollowUp::LoseFocus, &old});
    return enemy;
}

/// Afflictions go along; what else lay on the old body, such as changes of its stats, stays behind.
void Transform(AbilityPayload& run, Character& old, View body) {
    BattleState& battle = run.Battle;
    // Leaves the character unchanged if there is no body to take, if it has already been
    // transformed or is dead, or if it is a raid boss part or equipment.
    if (!body || old.IsTransformed || IsDead(&old) || AsRaidBossPart(old) || AsEquipment(old)) return;

    const auto scope = battle.Open(Scopes::Step::OneByOne);
    RemovePassiveEffects(battle, old);
    Character& successor = old.IsOnPlayerTeam() ? ReplaceHero(battle, old, std::move(body))
                                                : ReplaceEnemy(battle, *old.AsEnemy(), std::move(body));
    TakeOverGauges(successor, old);

    TeamModel& team = battle.Model.GetTeam(old.IsOnPlayerTeam());
    team.Spawn(successor);
    team.AddTransforming(old);
    old.IsTransformed = successor.IsTransforming = successor.IsSpawned = true;
    // Linked both ways, so that each body can be traced to the other.
    old.TransformationTarget = &successor;
    successor.TransformedFrom = &old;
    battle.FollowUps.push_back({FollowUp::DoneTransforming, &successor});

    // Removal is announced for each effect, afflictions included. Those that go along are
    // announced again as added to the successor.
    for (const auto& effect : old.StatusEffectsModel().AllEffects())
        battle.Tell(Facts::StatusRemoved{old, effect});
    battle.Tell(Facts::Transformed{old, successor});
    for (const auto& affliction : old.StatusEffectsModel().TryGetAllInflictEffects()) {
        // Unregistered from the old body before the transfer gives the affliction its new target,
        // then registered on the successor.
        old.StatusEffectsModel().UnregisterEffects(*affliction->Owner());
        affliction->TransferToNewTarget(successor);
        RegisterEffectOnCharacter(battle, successor, affliction);
        battle.Tell(Facts::StatusAdded{successor, affliction});
    }

    ReplaceGroupBonusCaster(battle, old, successor);
    Introduce(run, successor);
    UpdatePortraits(battle, false);
}

}  // namespace

EffectTargets ApplyResurrectEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters fallen =
        run.FindCharacters(effect.Graph, run.CreateTargetProcessorInput(TeamModelCategoryType::Defeated));
    // The search covers the defeated, but a character who lives or may not be revived is still
    // dropped.
    std::erase_if(fallen, [](const Character* each) { return IsAlive(each) || !each->CanRevive(); });
    if (fallen.empty()) return {};

    run.LastResolvedTargets = fallen;
    for (Character* const each : fallen)
        Resurrect(run, effect, *each);
    return {std::move(fallen)};
}

EffectTargets ApplySpawnCharacterEffect(AbilityPayload& run, const CompiledEffect& effect) {
    for (std::size_t index = 0; index < effect.As<SpawnCharacterEffect>().SpawnCharacterInfoDatas.size();
         ++index)
        Summon(run, effect, index);
    return {};
}

EffectTargets ApplyTransformCharacterEffect(AbilityPayload& run, const CompiledEffect& effect) {
    BattleState& battle = run.Battle;
    const auto& record = effect.As<TransformCharacterEffect>();
    Characters targets = EvaluateCharacterTargets(run, effect);
    if (targets.empty()) return {};

    Characters originals;
    if (record.CopyTarget) originals = FindLiving(run, battle.Design.GetGraph(record.TargetToCopy), &record);
    // Without a form to take on, no one is transformed, yet the targets are still returned as
    // reached.
    if (record.CopyTarget ? originals.empty() : IsReferenceNull(record.CharacterToTransformTo))
        return {std::move(targets)};

    // Encloses the whole loop, while each Transform opens its own OneByOne scope inside it.
    const auto scope = battle.Open(Scopes::Step::Together);
    for (Character* const target : targets) {
        // The original is drawn anew for each target, so several targets can end up as copies of
        // different characters.
        const std::string& uid =
            record.CopyTarget ? originals[battle.Random().Next(static_cast<int>(originals.size()))]->Uid()
                              : record.CharacterToTransformTo->Uid;
        Transform(run, *target, battle.Design.GetCharacter(uid));
    }
    return {std::move(targets)};
}

}  // namespace Havrel::Rules
