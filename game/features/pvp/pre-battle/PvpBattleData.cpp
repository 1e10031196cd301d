/*
 * Turns a matched opponent into the details of a battle, and those details into the wrapper that
 * the battle runs on. MakeBattleDetails comes first and joins a payload with a copied profile;
 * WrapPvpBattle then reads the enemies from its result. SetBattleInformation comes last, once the
 * server has answered the start. No state is kept here between the calls.
 */
#include "game/features/pvp/pre-battle/PvpBattleData.h"

#include "data/BattleEnemyData.h"
#include "data/LocationData.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpBattleStartResponse.h"
#include "data/PvpPlayerProfile.h"
#include "data/battles/BattleDetails.h"
#include "data/battles/PreBattlePayload.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/pvp/PvPService.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/pvp/MatchedOpponentModel.h"

namespace Havrel {

namespace {

/// Who the opponent is travels in the profile.
PvPPreBattlePayload CreatePvPPreBattlePayload(const MatchedOpponentModel& opponent,
                                              const IDatabaseService& database) {
    PvPPreBattlePayload payload;
    payload.BattleCost = 1;
    payload.BattleCostResource =
        DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_PvP)));
    payload.DefaultEnemyLevel = payload.DefaultEnemyGearTier = 1;
    payload.DefaultEnemyPowerMoveAbilityLevel = payload.DefaultEnemyPassiveAbilitylevel = 1;
    payload.DefaultEnemyHpModifier = payload.DefaultEnemyAttackModifier =
        payload.DefaultEnemyDefenseModifier = 1;
    payload.OpponentCharacters = opponent.OpponentEnemyModels;
    payload.Location =
        database.Get<LocationData>(PseudoEnumConverter::GetUid(PseudoEnums::Location::Verrowick));
    return payload;
}

/// A copy, so that uids which this client doesn't know go back as they came.
std::shared_ptr<const PvpPlayerProfile> CreateOpponentProfile(const MatchedOpponentModel& opponent) {
    // The opponent must come with a profile, as it is dereferenced without a check.
    const auto profile = std::make_shared<PvpPlayerProfile>(*opponent.PvpPlayerProfile);
    // The tier goes into the copy alone; the opponent's own profile keeps its rank.
    profile->Rank = opponent.OpponentTier;
    return profile;
}

}  // namespace

std::shared_ptr<PvpBattleDetails> MakeBattleDetails(const MatchedOpponentModel& opponent,
                                                    const IDatabaseService& database) {
    // With a payload and a profile as arguments the inner call picks another overload, so this
    // doesn't recurse.
    return std::make_shared<PvpBattleDetails>(
        MakeBattleDetails(CreatePvPPreBattlePayload(opponent, database), CreateOpponentProfile(opponent)));
}

std::shared_ptr<PvpBattleDataWrapper> WrapPvpBattle(const PvpBattleDetails& details,
                                                    const IDatabaseService& database, bool isInFtue) {
    // Keeps the order of the enemies and their repeats: enemies A, B, A give the uids A, B, A.
    std::vector<std::string> uids;
    for (const auto& enemy : details.OpponentCharacters)
        uids.push_back(UidOf(enemy->EnemyCharacterRef));
    return std::make_shared<PvpBattleDataWrapper>(
        details.OpponentCharacters, database, PvPService::GetLeagueBackground(),
        CharacterDataWrapper::CreateCharacterDataWrappers(database, uids), isInFtue);
}

void SetBattleInformation(PvpBattleDataWrapper& battle, const PvpBattleStartResponse& reply) {
    // These values come from the reply and not from the details, so a fresh wrapper has to pass
    // through here before it is handed to the battle.
    battle.BattleLoopUuid = reply.BattleLoopUuid;
    battle.TimeLeftInMilliseconds = reply.TimeLeftInMilliseconds;
    battle.TimeLimitInMilliseconds = reply.TimelimitInMilliseconds;
}

}  // namespace Havrel
