/*
 * Moves a battle from one phase to the next and brings enemies onto the field. WaveEndCheck finds
 * out whether the wave is over and calls SpawnNextPhase, which closes the old phase, creates the
 * new enemies and boss, and spawns those in the visible rows. Created enemies wait in the
 * EnemyTeam until SpawnEnemy places and announces them with their equipment. In a guild raid
 * CheckWinOrLose has to run before WaveEndCheck, as it sets the flag that lets the wave end.
 */
#include "battle/rules/turns/Phases.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/ai/EnemiesTurnCounterProvider.h"
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/BattleStart.h"
#include "battle/rules/turns/EnemyMovement.h"
#include "battle/rules/turns/Mechanics.h"
#include "battle/rules/turns/Outcome.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "data/RaidBossBattleDetails.h"
#include "data/battles/BattlePhases.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/enemies/EnemyCharacterModel.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel::Rules {
namespace {

using Manner = Facts::EnemySpawned::Manner;

// Data is null where the entry has no such reference, so callers must test it before they make a
// model of the build.
BattleCharacterBuild BuildOf(BattleState& battle, const BattleEnemyData& entry, bool isEquipment) {
    const auto& reference = isEquipment ? entry.EquipmentCharacterRef : entry.EnemyCharacterRef;
    const BattleDetailsBase& details = *battle.Setup.Details;
    BattleCharacterBuild build{reference ? battle.Design.GetCharacter(reference->Uid) : nullptr,
                               GetEnemyStrength(entry, isEquipment, GetDefaultEnemyStrength(details))};
    build.Strength.HpMultiplier = GetStatMultiplier(details, CharacterStatType::Health, entry, isEquipment);
    build.Strength.AttackMultiplier =
        GetStatMultiplier(details, CharacterStatType::BlueAttack, entry, isEquipment);
    build.Strength.DefenseMultiplier =
        GetStatMultiplier(details, CharacterStatType::Defense, entry, isEquipment);
    return build;
}

template <class Element>
Element& SetUp(Element& element, const BattleEnemyData& entry) {
    SetMainStats(element);
    element.Position.SetOriginalRow(entry.Row);
    element.Position.SetColumnAndSpan(entry.Column, 0);
    return element;
}

void CreateEnemy(BattleState& battle, const BattleEnemyData& entry) {
    BattleCharacterBuild build = BuildOf(battle, entry, false);
    // Tested before the build is moved from and before a model id is drawn, so a skipped entry
    // uses none.
    if (!build.Data) return;

    const EnemyTraits traits{
        entry.Boss, entry.ShowIntroSequence, entry.SkipBasicAttack,
        entry.OverrideSpawnTurnCount ? std::optional(entry.SpawnTurnCount) : std::nullopt};
    BattleCharacterStore& store = battle.Model.Characters;
    auto& enemy =
        SetUp(store.Make<EnemyCharacterModel>(battle.NextModelId(), std::move(build), battle.Config, traits),
              entry);
    battle.Model.EnemyTeam.Add(enemy);

    if (IsReferenceNull(entry.EquipmentCharacterRef)) return;
    // The build was moved from above, so it is made anew for the equipment, from the same entry
    // and thus at the same place.
    if (build = BuildOf(battle, entry, true); build.Data)
        enemy.Equipment =
            &SetUp(store.Make<EnemyEquipmentModel>(battle.NextModelId(), std::move(build), enemy), entry);
}

void CreateRaidBoss(BattleState& battle, const PhaseData& phase, bool isInitialPhase) {
    BattleModel& model = battle.Model;
    auto& boss = model.Characters.Make<RaidBossModel>(
        model.Characters, [&] { return battle.NextModelId(); }, *phase.RaidBoss, battle.Design.Database,
        phase.StatsOverrideForExtendedTier);
    model.EnemyTeam.RaidBossModel = &boss;
    // The override is in place before the boss is announced and its behaviour made, so neither
    // sees the old health.
    if (phase.RaidBossHealthOverride) boss.MainPart().Health().Set(*phase.RaidBossHealthOverride);
    // Answers the request that the last boss's defeat has made, so that this one's defeat can ask
    // again.
    model.LoadNextRaidbossTier = false;

    battle.Tell(Facts::RaidBossEntered{boss});
    battle.RaidbossBehaviour = MakeRaidbossBehaviour(battle, boss);
    battle.RaidbossBehaviour->SpawnRaidbossParts(isInitialPhase);
}

void SpawnVisibleEnemies(BattleState& battle, bool isInitialPhase) {
    EnemyTeamModel& team = battle.Model.EnemyTeam;
    const auto visible = team.GetUnspawnedEnemiesBeforeCurrentRow(VisibleRows, 0, isInitialPhase);
    const RaidBossPartModel* const boss = team.RaidBossMainPart();
    // Ranks run from the number of visible enemies down to 1, so 3, 2, 1 for three. An enemy with
    // a fixed counter uses up its rank too.
    int rank = static_cast<int>(visible.size());
    EnemiesTurnCounterProvider counters(
        rank, boss ? boss->TurnCountdown().MaxTurnCountdown() : battle.Config.BasicAttackRate,
        battle.Random());

    for (IEnemyModel* const enemy : visible) {
        const auto fixed = enemy->OverridenSpawnTurnCounter();
        const int counter = fixed ? *fixed : counters.GetTurnCounter(rank);
        SpawnEnemy(battle, *enemy, {Manner::WithWave, enemy->Position.Row, counter, isInitialPhase});
        --rank;
    }
}

void SpawnEnemyElement(BattleState& battle, IEnemyElementModel& element, const Entrance& entrance) {
    EnemyPosition& position = element.Position;
    if (entrance.How == Manner::FromBehind) {
        // It starts here and is moved forward below: if 5 rows are visible and Row is 3, it begins
        // at 5 and moves by 2.
        position.Row = VisibleRows;
    } else if (entrance.How == Manner::WithWave) {
        // The first wave walks in.
        position.Row = entrance.Row + (entrance.IsInitialPhase ? 1 : 0);
        // Counted from the shifted row: if 5 rows are visible and Row is 2, the first wave gets
        // row 3 and span 2, a later one row 2 and span 3.
        position.Span = VisibleRows - position.Row;
    }

    const auto scope = battle.Open(Scopes::Step::InOrder);
    battle.FollowUps.push_back({FollowUp::Spawned, &element});
    battle.Tell(Facts::EnemySpawned{element, entrance.How});
    battle.LogSpawned(element);
    if (entrance.How == Manner::FromBehind)
        MoveEnemyElementForward(battle, element, VisibleRows - entrance.Row, entrance.IsInitialPhase);
    if (entrance.IsInitialPhase) return;

    // Enemies that come with a later wave don't cast their battle start here, but they raise
    // CharacterSpawned like the others.
    if (entrance.How != Manner::WithWave) CastBattleStartOutsideOfWaveStart(battle, element);
    battle.Abilities.Raise({TriggerType::CharacterSpawned}, CharacterTriggerPayload{&element, &element});
}

bool IsWaveOver(const BattleState& battle) {
    const EnemyTeamModel& team = battle.Model.EnemyTeam;
    if (team.HasActive() || team.HasUnspawned()) return false;
    // A boss that has only withdrawn comes back.
    if (team.RaidBossMainPart() && IsAlive(team.RaidBossMainPart())) return false;
    // In a guild raid a dead boss isn't enough; the next tier must have been asked for.
    return !Is<RaidBossBattleDetails>(*battle.Setup.Details) || battle.Model.LoadNextRaidbossTier;
}

}  // namespace

void SpawnNextPhase(BattleState& battle) {
    BattleModel& model = battle.Model;
    const bool isInitialPhase = !model.BattleHasStarted();
    const auto scope = battle.Open(Scopes::Step::Together);
    if (!isInitialPhase) {
        // Both must come before MoveToNextPhase, as they read the index of the current phase, and
        // the damage is taken from its boss.
        CheckRaidBossDamageDone(battle);
        battle.Abilities.Raise({TriggerType::WaveEnd}, WaveTriggerPayload{model.CurrentPhaseIndex()});
    }

    // The caller has to make sure that there is a next phase, as WaveEndCheck does.
    model.MoveToNextPhase();
    model.EnemyTeam.Clear();
    const PhaseData& phase = *model.GetCurrentPhase();
    for (const auto& entry : GetEnemies(phase))
        CreateEnemy(battle, *entry);
    battle.Tell(Facts::PhaseBegan{model.EnemyTeam.All()});
    if (!IsReferenceNull(phase.RaidBoss)) CreateRaidBoss(battle, phase, isInitialPhase);
    SpawnVisibleEnemies(battle, isInitialPhase);
    if (isInitialPhase) return;

    // Mechanics of the whole battle stay in force. The visible enemies are already on the field
    // here, so a turn that follows replaced tiles finds them, and so do the group bonuses, which
    // only active members cast.
    if (!model.Data->BattleMechanics()) SetupBattleMechanicsForCurrentPhase(battle);
    CastGroupBonuses(battle, false);
    battle.Abilities.Raise({TriggerType::WaveStart}, WaveTriggerPayload{model.CurrentPhaseIndex()});
}

void WaveEndCheck(BattleState& battle) {
    BattleModel& model = battle.Model;
    if (battle.HasEnded() || !model.HasMorePhase() || !IsWaveOver(battle)) return;

    const auto scope = battle.Open(Scopes::Step::NextWave);
    // Taken before SpawnNextPhase, after which the current phase is another.
    const PhaseData& ended = *model.GetCurrentPhase();
    const PhaseData& next = *model.GetNextPhase();
    SpawnNextPhase(battle);
    battle.Tell(Facts::EnemiesReady{});
    if (Is<RaidBossBattleDetails>(*battle.Setup.Details)) return;
    TellNarrative(battle, ended.NarrativeSequencePostPhase);
    TellNarrative(battle, next.NarrativeSequencePrePhase);
}

void SpawnEnemy(BattleState& battle, IEnemyModel& enemy, const Entrance& entrance) {
    battle.Model.EnemyTeam.Spawn(enemy);
    // Entrances count from 1, the countdown from 0: an enemy that attacks in turn 1 is set to 0.
    enemy.TurnCountdown().Set(entrance.TurnCounter - 1);

    const auto scope = battle.Open(Scopes::Step::Together);
    SpawnEnemyElement(battle, enemy, entrance);
    if (enemy.Equipment) SpawnEnemyElement(battle, *enemy.Equipment, entrance);
}

void TellNarrative(BattleState& battle, const std::optional<DataReference>& sequence) {
    if (!IsReferenceNull(sequence)) battle.Tell(Facts::NarrativeReached{*sequence});
}

}  // namespace Havrel::Rules
