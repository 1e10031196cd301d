/*
 * Prepares a battle and opens it. InitializeBattle makes the heroes, and StartBattle relies on
 * them being in the team when it casts the start abilities. In between, StartBattle spawns the
 * board and the first phase and walks the enemies to their places. CastPassives serves both this
 * start and those who join in the middle of a wave.
 */
#include "battle/rules/turns/BattleStart.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/turns/EnemyMovement.h"
#include "battle/rules/turns/Mechanics.h"
#include "battle/rules/turns/Phases.h"
#include "data/BattleDetailsBase.h"
#include "data/MatchTilesWinCondition.h"
#include "data/PhaseData.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/CrashReporter.h"
#include "match3/GridController.h"
#include "models/battle-definitions/PvpBattleDataWrapper.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel::Rules {
namespace {

void InitializePlayerTeam(BattleState& battle) {
    std::string names;
    for (const BattleCharacterBuild& build : battle.Setup.Heroes) {
        auto& hero = battle.Model.Characters.Make<BattleCharacterModel>(battle.NextModelId(), build, true);
        // Heroes without an entry among the setup's own characters stay as their build made them.
        // The levels are raised before the hero joins the team and is logged.
        if (const auto* const own = battle.Setup.OwnCharacters.Find(hero.Uid()))
            RaiseToRosterLevels(hero, *own);
        battle.Model.PlayerTeam.Add(hero);
        battle.Model.PlayerTeam.Spawn(hero);
        // Set right here, without waiting for a Spawned follow-up.
        hero.IsSpawned = true;
        battle.Portraits.Add(hero);
        battle.LogSpawned(hero);
        names.append(names.empty() ? "" : ",").append(hero.FriendlyName());
    }
    CrashReporter::Current().SetCustomKey("player_team", names);
}

void SpawnBoard(BattleState& battle) {
    BattleModel& model = battle.Model;
    // Mechanics of the battle itself take precedence over those of the first phase. That phase is
    // still the next one here, because the board is spawned before SpawnNextPhase runs.
    if (const auto* const mechanics = model.Data->BattleMechanics()) {
        SetupBattleMechanics(battle, *mechanics);
    } else if (const PhaseData* const first = model.GetNextPhase()) {
        SetupBattleMechanics(battle, first->BattleMechanicList);
    }
    if (const auto goal = RecordCast<MatchTilesWinCondition>(model.Data->WinCondition()))
        model.SetMatchTilesGroups(goal->Groups);

    GridController::Initialize(battle.Board, battle.Pass);
    if (battle.Setup.Tutorial) battle.Setup.Tutorial->OnBattleStarted();
    battle.Tell(Facts::BoardSpawned{battle.Pass});
}

// Group bonuses have a step to themselves, which closes before the passives begin. Passives and
// the CharacterSpawned triggers then share a second step.
void CastStartAbilities(BattleState& battle) {
    const auto scope = battle.Open(Scopes::Step::StartAbilities);
    {
        const auto bonuses = battle.Open(Scopes::Step::Together);
        CastGroupBonuses(battle, true);
        CastGroupBonuses(battle, false);
    }

    const auto passives = battle.Open(Scopes::Step::Together);
    for (const bool ofPlayer : {true, false}) {
        // The loop walks a copy, so a passive that changes the active team can't upset it.
        for (Character* const member : CopyOf(battle.Model.GetTeam(ofPlayer).Active())) {
            CastPassives(battle, *member);
            if (Character* const equipment = EquipmentOf(*member)) CastPassives(battle, *equipment);
        }
    }
    // A second round over both teams, so that CharacterSpawned is raised only when the passives of
    // both sides have been cast. The copies are taken anew and include whoever has become active
    // through them.
    for (const bool ofPlayer : {true, false}) {
        for (Character* const member : CopyOf(battle.Model.GetTeam(ofPlayer).Active()))
            battle.Abilities.Raise({TriggerType::CharacterSpawned}, CharacterTriggerPayload{member, member});
    }
}

}  // namespace

void InitializeBattle(BattleState& battle) {
    const BattleSetup& setup = battle.Setup;
    // Only a PvP battle takes its time from the setup. The cast to float comes before the division
    // and keeps the fraction: 90500 milliseconds become 90.5 seconds.
    if (const auto* const pvp = dynamic_cast<const PvpBattleDataWrapper*>(setup.Data.get()))
        battle.Model.TimeRemainingInSeconds = static_cast<float>(pvp->TimeLeftInMilliseconds) / 1000;
    // The tutorial keeps synergies back in it until it shows them.
    if (setup.Tutorial && setup.Details->BattleUid &&
        setup.Details->BattleUid->Uid == StaticDataUids::Tutorial::Mision0Uid)
        setup.Tutorial->SetCanSynergize(false);
    InitializePlayerTeam(battle);
}

void StartBattle(BattleState& battle) {
    // Thrown before the turn is set or anything spawned. The code below dereferences the current
    // phase without a check of its own.
    if (!battle.Model.HasMorePhase()) throw InvalidDataException("A battle has no phases");
    battle.SetTurn(true);
    {
        // MoveEnemiesForward needs the current phase and its enemies, so SpawnNextPhase has to
        // come before it.
        const auto scope = battle.Open(Scopes::Step::Opening);
        SpawnBoard(battle);
        SpawnNextPhase(battle);
        MoveEnemiesForward(battle, true);
        battle.Tell(Facts::EnemiesReady{});
        TellNarrative(battle, battle.Model.GetCurrentPhase()->NarrativeSequencePrePhase);
    }
    battle.Tell(Facts::TurnPassed{true});
    CastStartAbilities(battle);
    battle.SetTurn(true);
}

void CastPassives(BattleState& battle, Character& caster) {
    battle.Abilities.CastAbility({.Ability = battle.Design.GetAbility(caster.PassiveAbility()),
                                  .Caster = &caster,
                                  .AbilityLevel = caster.PassiveAbilityLevel(),
                                  .AbilityType = AbilityType::Passive,
                                  .Trigger = TriggerType::BattleStart});
    // Raised after the cast, so that what the passive has just set up can answer to the start of
    // the wave.
    battle.Abilities.RaiseForCastsOf(caster, TriggerType::WaveStart,
                                     WaveTriggerPayload{battle.Model.CurrentPhaseIndex()});
}

void CastBattleStartOutsideOfWaveStart(BattleState& battle, Character& caster) {
    // Bonus first, then passive, as at the start of the battle.
    const auto scope = battle.Open(Scopes::Step::InOrder);
    CastGroupBonusForTarget(battle, caster);
    CastPassives(battle, caster);
}

}  // namespace Havrel::Rules
