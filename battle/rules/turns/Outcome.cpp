/*
 * Decides whether a battle is won or lost and gathers its results. CheckWinOrLose only marks the
 * status as won or lost. GameEnded then raises the last wave end and tells the closing narrative
 * of a win before Decide stores the result and sets the status to Processed, which keeps GameEnded
 * from running again. MakeResults reads what Decide has stored, so it comes last.
 */
#include "battle/rules/turns/Outcome.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/turns/Phases.h"
#include "data/AllPlayerCharactersDefeatedDefeatCondition.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/DefeatSpecificEnemyWinCondition.h"
#include "data/MatchTilesWinCondition.h"
#include "data/PhaseData.h"
#include "data/PlayerCharacterDefeatedDefeatCondition.h"
#include "data/RaidBossBattleDetails.h"
#include "data/SurviveWinCondition.h"
#include "models/battle-definitions/PvpBattleDataWrapper.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel::Rules {
namespace {

bool HasFallen(const TeamModel& team, std::string_view uid) {
    return std::ranges::any_of(team.Defeated(), [&](const Character* each) { return each->Uid() == uid; });
}

// A condition of neither type gives no defeat here.
bool CheckDefeatCondition(const BattleState& battle) {
    const DefeatCondition* const condition = battle.DefeatCondition.get();
    if (const auto* const one = RecordCast<PlayerCharacterDefeatedDefeatCondition>(condition))
        return HasFallen(battle.Model.PlayerTeam, one->CharacterUid);
    return RecordCast<AllPlayerCharactersDefeatedDefeatCondition>(condition) &&
           !battle.Model.PlayerTeam.HasActive();
}

bool IsGoalReached(const BattleState& battle, bool isFromBattleMechanic) {
    const BattleModel& model = battle.Model;
    const WinCondition* const condition = battle.WinCondition.get();
    if (const auto* const one = RecordCast<DefeatSpecificEnemyWinCondition>(condition))
        return HasFallen(model.EnemyTeam, one->EnemyUid);
    if (RecordCast<MatchTilesWinCondition>(condition)) return model.AreMatchRequirementsMetForAllGroups();
    // Survival is reached only when a limit has run out, which isFromBattleMechanic tells, with
    // somebody still active.
    return RecordCast<SurviveWinCondition>(condition) && isFromBattleMechanic && model.PlayerTeam.HasActive();
}

/// In a guild raid, a beaten boss that has a successor asks for it.
bool CheckRaidBossBattleConditions(BattleState& battle) {
    BattleModel& model = battle.Model;
    // LoadNextRaidbossTier stays set until the next boss is created, so one defeat asks for a
    // successor only once. With more phases to come this is no win yet, and IsWaveOver waits for
    // the flag instead.
    if (!model.EnemyTeam.RaidBossModel->IsDefeated() || model.LoadNextRaidbossTier) return false;
    battle.TriggerOneLastWaveEnd = true;
    model.LoadNextRaidbossTier = model.HasMorePhase();
    return !model.LoadNextRaidbossTier;
}

bool AreAllEnemiesBeaten(BattleState& battle) {
    const EnemyTeamModel& team = battle.Model.EnemyTeam;
    const RaidBossPartModel* const boss = team.RaidBossMainPart();
    // Guild raids go first, as their tiers are phases and the test for further phases below would
    // hide a beaten boss.
    if (boss && Is<RaidBossBattleDetails>(*battle.Setup.Details))
        return CheckRaidBossBattleConditions(battle);

    if (battle.Model.HasMorePhase() || team.HasActive()) return false;
    if (boss) return IsDead(boss);
    // An assignment within the condition: with nobody left to spawn, it asks for a last wave end
    // and yields true.
    return !team.HasUnspawned() && (battle.TriggerOneLastWaveEnd = true);
}

}  // namespace

void CheckWinOrLose(BattleState& battle, bool isFromBattleMechanic) {
    if (battle.HasEnded()) return;
    // The order matters beyond precedence: AreAllEnemiesBeaten can change the battle, and isn't
    // reached after a defeat or once the goal is met.
    if (CheckDefeatCondition(battle)) {
        battle.Model.BattleStatus = BattleStateStatus::EndedWithLost;
    } else if (IsGoalReached(battle, isFromBattleMechanic) || AreAllEnemiesBeaten(battle)) {
        battle.Model.BattleStatus = BattleStateStatus::EndedWithWin;
    }
}

void GameEnded(BattleState& battle) {
    BattleModel& model = battle.Model;
    if (model.BattleStatus == BattleStateStatus::Processed) return;

    const bool isWon = model.BattleStatus == BattleStateStatus::EndedWithWin;
    if (isWon) {
        const auto scope = battle.Open(Scopes::Step::OneByOne);
        if (battle.TriggerOneLastWaveEnd)
            battle.Abilities.Raise({TriggerType::WaveEnd}, WaveTriggerPayload{model.CurrentPhaseIndex()});
        TellNarrative(battle, model.GetCurrentPhase()->NarrativeSequencePostPhase);
    }
    Decide(battle, isWon);
}

void Decide(BattleState& battle, bool isWon) {
    battle.IsWon = isWon;
    battle.Model.BattleStatus = BattleStateStatus::Processed;
}

void CheckRaidBossDamageDone(BattleState& battle) {
    BattleModel& model = battle.Model;
    const RaidBossPartModel* const boss = model.EnemyTeam.RaidBossMainPart();
    if (!boss || model.StartingGuildRaidIndex() < 0) return;

    // Damage is measured from the override or the unmodified stat. With 1000 and 300 left it is
    // 700; with 1200 left, above that base, it is 0 rather than negative.
    const int health = model.GetCurrentPhase()->RaidBossHealthOverride.value_or(
        boss->GetUnmodifiedStat(CharacterStatType::Health));
    model.DamagePerRaidBossTier.TryAdd(model.CurrentPhaseIndex(),
                                       std::max(health, boss->Health().Current()) - boss->Health().Current());
}

std::int64_t GetBattleDurationInSeconds(const BattleState& battle) {
    // In PvP the limit less the time left replaces this, cut to whole seconds: 180000 ms with 60.5
    // s left give 119.
    std::int64_t seconds = battle.SecondsElapsed;
    // The server's clock has been running since before the battle opened.
    if (const auto* const pvp = dynamic_cast<const PvpBattleDataWrapper*>(battle.Setup.Data.get()))
        seconds = static_cast<std::int64_t>(static_cast<float>(pvp->TimeLimitInMilliseconds) / 1000 -
                                            battle.Model.TimeRemainingInSeconds);
    return std::max<std::int64_t>(seconds, 1);
}

// Call it once, after Decide: the heroes' uids are appended to the report each time.
void MakeResults(BattleState& battle) {
    BattleModel& model = battle.Model;
    CheckRaidBossDamageDone(battle);
    battle.Report().BattleDuration = GetBattleDurationInSeconds(battle);
    for (const Character* const hero : model.PlayerTeam.All())
        battle.Report().PlayerCharacterUids.push_back(hero->Uid());

    auto results = std::make_shared<BattleResults>();
    results->BattleWon = battle.IsWon;
    results->PlayerCharactersDefeated = static_cast<int>(model.PlayerTeam.Defeated().size());
    results->BattleReportPayload = model.BattleReportPayload;
    model.BattleResults = std::move(results);
}

}  // namespace Havrel::Rules
