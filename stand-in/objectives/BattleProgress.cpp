/*
 * Turns the end of a battle into progress for quests and milestones. The kind of request gives the
 * facts about where the battle took place, and each thing that happened in it is reported to
 * `ReportProgress` with those facts and some of its own. All of it hangs on the handlers that run
 * when a battle has ended, and progress is noted in that battle's response.
 */
#include "data/BattleEndResponse.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/EnemyDefeatedData.h"
#include "data/FeatureType.h"
#include "data/GuildRaidBossBattleEndRequest.h"
#include "data/LivingWorldBattleEndRequest.h"
#include "data/MissionEventBattleEndRequest.h"
#include "data/ObjectiveUsePerformType.h"
#include "data/PowerMoveUsedData.h"
#include "data/PvpBattleEndRequest.h"
#include "data/SynergyUsedData.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/objectives/Objectives.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

using Action = ObjectiveActionType;
using Parameter = ObjectiveParameterType;

// The type of the request decides, and the first test that fits wins. A mission event that is no
// challenge goes on to the tests below it.
Facts FactsOfBattle(const BattleEndRequest& request) {
    if (RecordCast<PvpBattleEndRequest>(&request)) return {Fact(Parameter::Feature, FeatureType::PvP)};
    if (RecordCast<GuildRaidBossBattleEndRequest>(&request))
        return {Fact(Parameter::Feature, FeatureType::Guild)};
    const auto* const event = RecordCast<MissionEventBattleEndRequest>(&request);
    if (event && event->EventType == MissionEventType::ChallengeEvent)
        return {Fact(Parameter::Feature, FeatureType::Challenge)};

    const auto* const onMap = RecordCast<LivingWorldBattleEndRequest>(&request);
    if (!onMap) return {Fact(Parameter::Feature, FeatureType::PvE)};
    Facts facts = FactsOfMapMission(onMap->LocationUid, onMap->Difficulty);
    // The request may name no faction, and then the facts have none, instead of an empty one.
    if (onMap->FactionUid) facts.push_back({Parameter::Faction, *onMap->FactionUid});
    return facts;
}

void CountBattle(Call& call, const BattleEndRequest& request, BattleEndResponse& response) {
    const Facts battle = FactsOfBattle(request);
    const auto with = [&](ObjectiveParameter fact) {
        // Works on a copy, so that the fact of one enemy or move doesn't stay for the next.
        Facts facts = battle;
        facts.push_back(std::move(fact));
        return facts;
    };
    const auto use = [&](ObjectiveUsePerformType what) { return with(Fact(Parameter::UsePerform, what)); };

    ReportProgress(call, response, Action::Battle, 1, battle);
    // A lost battle is reported too, with an amount of 0.
    ReportProgress(call, response, Action::Win, request.Results->BattleWon, battle);
    if (const auto* const raid = RecordCast<GuildRaidBossBattleEndRequest>(&request)) {
        // Each tier is a report of its own: damage of 300 and 200 gives two reports, not one of
        // 500.
        for (const int damage : raid->DamageDealtPerTier)
            ReportProgress(call, response, Action::RaidBossDamage, damage, battle);
    }

    const auto& report = request.Results->BattleReportPayload;
    // Without a report the battle, the victory and the raid damage have still been counted; only
    // the details below are left out.
    if (!report) return;
    for (const auto& enemy : report->DefeatedEnemies) {
        // Common enemies carry this fact as well, with the value false.
        const ObjectiveParameter boss = Fact(Parameter::Boss, enemy->IsMinionBoss || enemy->IsRaidBoss);
        ReportProgress(call, response, Action::Defeat, 1, FactsOfCharacter(call, enemy->Uid, with(boss)));
    }
    for (const auto& [tile, count] : report->CreatedSpecialTileCounts)
        ReportProgress(call, response, Action::CreateSpecialTile, count,
                       with(Fact(Parameter::SpecialTile, tile)));
    for (const auto& move : report->UsedPowerMoves)
        ReportProgress(call, response, Action::UsePerform, move->Count,
                       FactsOfCharacter(call, move->CharacterUid, use(ObjectiveUsePerformType::PowerMove)));
    // Only the count goes on: which synergy was used isn't among the facts. The same holds for the
    // battle items below.
    for (const auto& [uid, count] : report->UsedSynergyCounts)
        ReportProgress(call, response, Action::UsePerform, count, use(ObjectiveUsePerformType::Synergy));
    for (const auto& [uid, count] : report->UsedBattleItemCounts)
        ReportProgress(call, response, Action::UsePerform, count, use(ObjectiveUsePerformType::BattleItem));
}

}  // namespace

void AddBattleProgress(Commands& commands) { commands.Battles.OnEnded.push_back(CountBattle); }

}  // namespace StandIn
