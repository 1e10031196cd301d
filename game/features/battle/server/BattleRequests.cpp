/*
 * Builds the requests that tell the server how a battle ended or that it is to be replayed. The
 * concrete type of the battle details decides the request: RecordCast tries one kind after
 * another, and an overload of EndOf fills in what that kind needs. CreateBattleEndRequest then
 * adds what all end requests share. A kind without a request gives null, which callers must check.
 */
#include "game/features/battle/server/BattleRequests.h"

#include "battle/rules/CharacterHpLeft.h"
#include "data/BattleResults.h"
#include "data/FtueBattleDetails.h"
#include "data/FtueBattleEndRequest.h"
#include "data/FtueBattleRestartRequest.h"
#include "data/GuildRaidBossBattleEndRequest.h"
#include "data/GuildRaidBossBattleRestartRequest.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LivingWorldBattleEndRequest.h"
#include "data/MissionEventBattleDetails.h"
#include "data/MissionEventBattleEndRequest.h"
#include "data/MissionEventBattleRestartRequest.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpBattleEndRequest.h"
#include "data/RaidBossBattleDetails.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "engine/math/DrawGenerator.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/gamer-id/GamerIdUtil.h"
#include "models/battle/BattleModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

namespace {

using EndRequest = std::shared_ptr<BattleEndRequest>;

/// With the mission and its difficulty, which most kinds name alike.
template <class Request>
std::shared_ptr<Request> ForMission(const auto& details) {
    // Works for any details type with MissionUid and Difficulty, and returns the concrete request
    // so that the caller can fill in the fields of its kind before it is passed on as the base
    // type.
    const auto request = std::make_shared<Request>();
    request->MissionUid = details.MissionUid;
    request->Difficulty = details.Difficulty;
    return request;
}

EndRequest EndOf(const LivingWorldBattleDetails& details) {
    const auto request = ForMission<LivingWorldBattleEndRequest>(details);
    request->LocationUid = details.LivingWorldLocationUid.Uid;
    request->NodeUid = details.NodeUid;
    request->FactionUid = ToUid(details.FactionUid);
    return request;
}

EndRequest EndOf(const MissionEventBattleDetails& details) {
    const auto request = ForMission<MissionEventBattleEndRequest>(details);
    request->EventUid = details.EventUid;
    request->MissionIndex = details.MissionIndex;
    request->EventType = details.EventType;
    return request;
}

EndRequest EndOf(const FtueBattleDetails& details) {
    const auto request = ForMission<FtueBattleEndRequest>(details);
    request->FactionUid = ToUid(details.FactionUid);
    return request;
}

EndRequest EndOf(const RaidBossBattleDetails& details, const BattleModel& battle) {
    const auto request = std::make_shared<GuildRaidBossBattleEndRequest>();
    request->EventTrackingId = details.EventTrackingId;
    request->StartingTierIndex = battle.StartingGuildRaidIndex();
    // Only the damage is sent, in the iteration order of DamagePerRaidBossTier. Entries 2: 500 and
    // 3: 120, visited in that order, become the list 500, 120, so a position in the list is all
    // that remains of the tier's key.
    for (const auto& [phase, damage] : battle.DamagePerRaidBossTier)
        request->DamageDealtPerTier.push_back(damage);
    return request;
}

void AddAttackerTeam(PvpBattleEndRequest& request, const TeamModel& heroes, RosterModel& roster) {
    for (const IBattleCharacterModel* hero : heroes.All()) {
        // A transformed hero is followed back to its first form, because the roster is asked by
        // that form's uid. If C came from B and B from A, the loop ends at A.
        while (hero->TransformedFrom)
            hero = hero->TransformedFrom;
        // A hero without a roster entry is left out of the team. What is sent is the state that
        // the roster holds, not the one from the battle.
        if (const auto character = roster.GetCharacter(hero->Uid()))
            request.AttackerTeam.TryAdd(hero->Uid(), character->RemoteCharacterState());
    }
}

EndRequest EndOf(const PvpBattleDetails& details, const BattleModel& battle, Context& context) {
    const auto request = std::make_shared<PvpBattleEndRequest>();
    request->OpponentCharacters = details.OpponentCharacters;
    AddAttackerTeam(*request, battle.PlayerTeam, *context.GetBinding<RosterModel>());
    // Both parts are needed. A win with 0 seconds left gives false, a loss with 12 seconds left
    // gives false, and a loss at 0 gives true. BattleResults must be set by now, since it is read
    // here without a check.
    request->LostByTimeout = !battle.BattleResults->BattleWon && battle.TimeRemainingInSeconds <= 0;
    request->AlliesHpLeft = GetCharacterHpLeft(battle.PlayerTeam);
    request->EnemiesHpLeft = GetCharacterHpLeft(battle.EnemyTeam);
    Random random = DrawGenerator();
    // The name is drawn anew for each request built. BattleExchange keeps its request, so sending
    // the same end again repeats the same name.
    request->PotentialBotName = GamerIdUtil::GenerateRandomGamerId(random);
    return request;
}

// The first cast that succeeds decides. Raid and player battles also need the battle model, as
// their requests hold damage, teams or time that the details don't have. A new kind needs an
// overload of EndOf and a line here, or its end is logged as an error and never sent.
EndRequest EndOfItsKind(const BattleModel& battle, Context& context) {
    const BattleDetailsBase* const details = battle.BattleDetails.get();
    if (const auto* const map = RecordCast<LivingWorldBattleDetails>(details)) return EndOf(*map);
    if (const auto* const event = RecordCast<MissionEventBattleDetails>(details)) return EndOf(*event);
    if (const auto* const ftue = RecordCast<FtueBattleDetails>(details)) return EndOf(*ftue);
    if (const auto* const raid = RecordCast<RaidBossBattleDetails>(details)) return EndOf(*raid, battle);
    if (const auto* const duel = RecordCast<PvpBattleDetails>(details)) return EndOf(*duel, battle, context);
    HvLogger::LogError("Battle type not currently supported: " + ShortTypeName(typeid(*details)));
    return nullptr;
}

}  // namespace

std::shared_ptr<const BattleEndRequest> CreateBattleEndRequest(const BattleModel& battle, Context& context) {
    const EndRequest request = EndOfItsKind(battle, context);
    if (!request) return nullptr;
    // Set here once for all kinds, after the part that differs, so an overload of EndOf needn't
    // care about them.
    request->BattleUid = ToUid(battle.BattleDetails->BattleUid);
    request->Results = battle.BattleResults;
    return request;
}

std::shared_ptr<const BattleSessionRestartRequest> CreateBattleRestartRequest(
    const BattleDetailsBase& details) {
    // The server expects the tutorial's request for the missions of the map, too.
    if (const auto* const map = RecordCast<LivingWorldBattleDetails>(&details))
        return ForMission<FtueBattleRestartRequest>(*map);
    if (const auto* const ftue = RecordCast<FtueBattleDetails>(&details))
        return ForMission<FtueBattleRestartRequest>(*ftue);
    if (const auto* const event = RecordCast<MissionEventBattleDetails>(&details)) {
        // Unlike the end request for the same kind, this one carries no event type, just the
        // mission, its index and the event.
        const auto request = ForMission<MissionEventBattleRestartRequest>(*event);
        request->MissionIndex = event->MissionIndex;
        request->EventUid = event->EventUid;
        return request;
    }
    // The details only serve to recognise the kind; nothing from them goes into this request.
    if (RecordCast<RaidBossBattleDetails>(&details))
        return std::make_shared<GuildRaidBossBattleRestartRequest>();
    // Battles between players end up here, and PayForReplay turns the null into a refused receipt.
    return nullptr;
}

}  // namespace Havrel
