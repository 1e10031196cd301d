/*
 * Runs a player's battles against the opponents of his matchmaking list. StartDuel checks the
 * opponent and the team, takes the entry cost and fills the caller's PvpBattleState; EndDuel
 * closes that state, moves the trophies, pays the credits and takes the opponent off the list. If
 * the opponent is a real player, his log and winnings are written to his own account.
 * BattleFinishedCleanly ties the steps together: StartDuel clears it, and EndDuel and CleanUp set
 * it, each acting only if it was still clear.
 */
#include "stand-in/pvp/Duels.h"

#include <algorithm>

#include "data/BattleEnemyData.h"
#include "data/BattleResults.h"
#include "data/CharacterBattleEndHealthLeft.h"
#include "data/CharacterState.h"
#include "data/CheckLastPvpBattleFinishedStateRequest.h"
#include "data/CheckLastPvpBattleFinishedStateResponse.h"
#include "data/CheckPvpBattleStateRequest.h"
#include "data/CheckPvpBattleStateResponse.h"
#include "data/CleanUnfinishedPvpBattleStateRequest.h"
#include "data/CleanUnfinishedPvpBattleStateResponse.h"
#include "data/KeepBattleLoopAliveRequest.h"
#include "data/KeepBattleLoopAliveResponse.h"
#include "data/MatchmakingState.h"
#include "data/PvpBattleEndRequest.h"
#include "data/PvpBattleEndResponse.h"
#include "data/PvpBattleStartRequest.h"
#include "data/PvpBattleStartResponse.h"
#include "data/PvpBattleState.h"
#include "data/PvpConfig.h"
#include "data/PvpDefenseLogPayload.h"
#include "data/PvpDefenseLogsState.h"
#include "data/PvpDefenseResourceWonPayload.h"
#include "data/PvpDefenseResourceWonState.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/RosterState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/pvp/MatchedOpponentModel.h"
#include "models/pvp/PvpLadder.h"
#include "stand-in/battles/Battles.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/pvp/Opponents.h"
#include "stand-in/pvp/Profiles.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

namespace {

const std::string_view PvpCredits = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_PvP);

// The health values come from the client's request, so the count is capped at the size of the
// team: five fallen in a team of three count as three.
int CountFallen(const auto& healthLeft, std::size_t teamSize) {
    const auto fallen =
        std::ranges::count_if(healthLeft, [](const auto& each) { return each.second->CurrentHealth < 1; });
    return static_cast<int>(std::min<std::size_t>(fallen, teamSize));
}

// In milliseconds and never below 0. A battle that began at 1000 with a limit of 5000 has 2000
// left at 4000.
std::int64_t TimeLeft(Call& call) {
    const PvpBattleState& battle = call.Own<PvpBattleState>();
    return battle.BattleFinishedCleanly
               ? 0
               : std::max<std::int64_t>(0, battle.BattleTimestamp + battle.BattleTimeLimit - call.Now);
}

/// The opponent is the list's: the request only says which.
void StartDuel(Call& call, const PvpBattleStartRequest& request, PvpBattleStartResponse& response) {
    MatchmakingState& list = call.Own<MatchmakingState>();
    // Bots all have account 0, so the name is needed to tell them apart.
    const auto opponent = std::ranges::find_if(list.OpponentProfiles, [&](const auto& each) {
        return each->AccountId == request.OpponentProfile->AccountId &&
               each->BotName == request.OpponentProfile->BotName;
    });
    Require(opponent != list.OpponentProfiles.end(), "CantStartBattle");
    // EndDuel takes the opponent from here, not from its own request.
    list.LastChosenOpponentProfile = *opponent;

    // Starts from an empty state, so that no team member of an earlier battle remains. The
    // reference is to the stored state, and the lines below write straight into it.
    PvpBattleState& battle = call.Own<PvpBattleState>() = {};
    for (const DataReference& member : request.PlayerTeamUids) {
        // Empty slots are passed over, but at least one member must remain after the loop.
        if (member.Uid.empty()) continue;
        const CharacterState* const own = call.Own<RosterState>().CharacterStates.FindObject(member.Uid);
        Require(own && own->Recruited, "InvalidTeam");
        battle.PlayerTeamUids.push_back(member);
    }
    Require(!battle.PlayerTeamUids.empty(), "InvalidTeam");

    const auto config = call.Design().GetConfig<PvpConfig>();
    // The energy is taken only after the opponent and the team have been accepted.
    Wallet(call, response)
        .Spend(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_PvP), config->CasualPvpEntryCost,
               "InsufficientEnergy");
    battle.BattleUid = request.BattleUid;
    battle.BattleTimestamp = call.Now;
    battle.BattleFinishedCleanly = false;
    // The client gets this id and must send it with each KeepBattleLoopAliveRequest. A new battle
    // replaces it, so the id of an earlier one is refused from then on.
    battle.LoopUuid = response.BattleLoopUuid = "loop-" + std::to_string(call.NextNumber("battle loop"));
    // The configuration counts in seconds, the state and the response in milliseconds: 180 becomes
    // 180000.
    battle.BattleTimeLimit = response.TimeLeftInMilliseconds = response.TimelimitInMilliseconds =
        config->TimeLimitInSeconds * 1000LL;
}

// Writes to the defender's account while the caller is the attacker, so Own is the attacker's
// state here and Of the defender's. EndDuel calls it after the trophies have changed, and the
// attacker's profile is made at that point.
void TellDefender(Call& call, const PvpPlayerProfile& defender, const PvpBattleEndRequest& request,
                  bool hasAttackerWon) {
    const auto config = call.Design().GetConfig<PvpConfig>();
    const auto log = std::make_shared<PvpDefenseLogPayload>();
    log->AttackerProfile = PvpProfileOf(call, call.AccountId);
    log->AttackTime = call.Now;
    // The log is told from the defender's side, so a victory is his.
    log->Victory = !hasAttackerWon;
    for (const DataReference& member : call.Own<PvpBattleState>().PlayerTeamUids)
        log->AttackerCharacters.Set(member.Uid, call.Own<RosterState>().CharacterStates[member.Uid]);
    for (const auto& member : defender.Characters)
        log->DefenderCharacters.Set(UidOf(member->EnemyCharacterRef), member);
    log->AttackerHpLeft = request.AlliesHpLeft;
    log->DefenderHpLeft = request.EnemiesHpLeft;
    log->PvpCreditsUid = PvpCredits;
    // The defender earns credits for each attacker who fell, even if he lost the battle. Two
    // fallen at 10 credits each give him 20.
    log->CreditsAmount =
        config->CreditsPerDefeatedEnemy * CountFallen(request.AlliesHpLeft, log->AttackerCharacters.size());
    log->IsNew = true;

    auto& logs = call.Of<PvpDefenseLogsState>(defender.AccountId).DefenseLogs;
    logs.push_back(log);
    // One entry is added at a time, so dropping the oldest one is enough to keep the limit.
    if (std::ssize(logs) > config->MaxDefenseBattleLog) logs.erase(logs.begin());
    StandingOf(call, defender.AccountId).WasAttacked = true;
    // Without credits there is nothing to pay out, but the log entry and the mark of the attack
    // stay.
    if (log->CreditsAmount == 0) return;

    const auto won = std::make_shared<PvpDefenseResourceWonPayload>();
    won->Uid = *call.Own<PvpBattleState>().BattleUid;
    won->ResourceTypeUid = PvpCredits;
    won->Amount = log->CreditsAmount;
    call.Of<PvpDefenseResourceWonState>(defender.AccountId).WonResources.push_back(won);
}

void ChangeTrophies(Call& call, const PvpPlayerProfile& opponent, bool isWon,
                    PvpBattleEndResponse& response) {
    const auto config = call.Design().GetConfig<PvpConfig>();
    const PvpLadder ladder(call.Design());
    // A reference into the stored standing: the addition below changes the account itself. The
    // league before the battle must therefore be looked up first.
    int& trophies = StandingOf(call, call.AccountId).Trophies;
    const auto before = ladder.LeagueOf(trophies);
    // A loss takes no more than the player has. With 12 trophies and a base loss of 20 the change
    // is -12, which leaves 0.
    response.PlayerTrophyChange =
        isWon ? MatchedOpponentModel::GetTrophyRewarded(trophies, opponent.TrophyNumber, *config)
              : -std::min(trophies, config->BaseTrophyLoss);
    response.PlayerTrophy = trophies += response.PlayerTrophyChange;
    response.IsPromotedToNewLeague = isWon && ladder.LeagueOf(trophies) != before;
    // Made after the trophies have changed, so that the league in the response is the new one.
    response.PvpProfile = PvpProfileOf(call, call.AccountId);
    response.PlayerLeague = response.PvpProfile->League;
}

void EndDuel(Call& call, const PvpBattleEndRequest& request, PvpBattleEndResponse& response) {
    OpenedWith<PvpBattleStartRequest>(call);
    // Tests and closes the battle in one step. A second end finds the flag set and is refused, so
    // a battle is paid only once.
    Require(!std::exchange(call.Own<PvpBattleState>().BattleFinishedCleanly, true), "FailedToFindState");
    MatchmakingState& list = call.Own<MatchmakingState>();
    const auto opponent = list.LastChosenOpponentProfile;
    // A timeout counts as a defeat, even if the results say that the battle was won.
    const bool isWon = request.Results->BattleWon && !request.LostByTimeout;
    response.LostByTimeout = request.LostByTimeout;
    ChangeTrophies(call, *opponent, isWon, response);

    const auto config = call.Design().GetConfig<PvpConfig>();
    response.NbDefeatedEnemies = CountFallen(request.EnemiesHpLeft, opponent->Characters.size());
    response.DefeatedEnemyResources = response.NbDefeatedEnemies * config->CreditsPerDefeatedEnemy;
    response.PlayingResourceAmount = config->PlayingResourceAmount;
    response.VictoryResources = isWon ? config->PlayingResourceAmount : 0;
    // The amount for playing is paid in any case, and a second time for a win. With three fallen
    // enemies at 10 credits and an amount of 50, a win gives 130 and a defeat 80.
    Wallet(call, response)
        .Grant(PvpCredits,
               response.DefeatedEnemyResources + response.PlayingResourceAmount + response.VictoryResources);

    // Uses the same pair of account and name as StartDuel. The opponent goes whether he won or
    // lost.
    std::erase_if(list.OpponentProfiles, [&](const auto& each) {
        return each->AccountId == opponent->AccountId && each->BotName == opponent->BotName;
    });
    // Account 0 is a bot, which has nobody to tell. A real player is also put on the skipped list,
    // so that FillList doesn't offer him again before the next refresh.
    if (opponent->AccountId != 0) {
        list.SkippedOpponentAccountIds.push_back(opponent->AccountId);
        TellDefender(call, *opponent, request, isWon);
    }
    // The player's trophies have just changed and the bots' numbers depend on them, so this must
    // come before the snapshot.
    RateBots(call);
    response.MatchmakingState = Snapshot<MatchmakingState>(call);
    response.IsThereUnclaimedRewards = HasUnclaimedTiers(call);
    response.IsPlayerWasAttacked = StandingOf(call, call.AccountId).WasAttacked;
}

void CheckState(Call& call, const CheckPvpBattleStateRequest&, CheckPvpBattleStateResponse& response) {
    response.TimeLeft = TimeLeft(call);
    // A battle that has run out of time is no longer going on, though it may not have been
    // finished cleanly.
    response.IsBattleGoingOn = response.TimeLeft > 0;
    response.PvpBattleState = Snapshot<PvpBattleState>(call);
}

/// Who has left a battle has lost it.
void CleanUp(Call& call, const CleanUnfinishedPvpBattleStateRequest&,
             CleanUnfinishedPvpBattleStateResponse&) {
    // Closes the battle as it looks, so a second call, or one after EndDuel, costs nothing.
    if (std::exchange(call.Own<PvpBattleState>().BattleFinishedCleanly, true)) return;
    int& trophies = StandingOf(call, call.AccountId).Trophies;
    // The same loss as in a lost duel, and again not below 0.
    trophies -= std::min(trophies, call.Design().GetConfig<PvpConfig>()->BaseTrophyLoss);
}

}  // namespace

void AddDuels(Commands& commands) {
    commands.Battles.Add(StartDuel);
    commands.Battles.Add(EndDuel);
    commands.Add(CheckState);
    // Only checks that the loop is that of the latest battle; it doesn't extend the time limit.
    commands.Add([](Call& call, const KeepBattleLoopAliveRequest& request, KeepBattleLoopAliveResponse&) {
        Require(call.Own<PvpBattleState>().LoopUuid == request.LoopUuid, "FailedToFindState");
    });
    commands.Add([](Call& call, const CheckLastPvpBattleFinishedStateRequest&,
                    CheckLastPvpBattleFinishedStateResponse& response) {
        response.FinishedCleanly = call.Own<PvpBattleState>().BattleFinishedCleanly;
    });
    commands.Add(CleanUp);
}

}  // namespace StandIn
