/*
 * Keeps the arena standings of players and answers requests about their profile, defence, rewards,
 * seasons and leaderboard. The trophies of a standing are the common input: the ladder turns them
 * into a league and a number of tiers, LeagueTable orders a league by them, and a place in that
 * table is the rank shown in a profile. StandingOf creates a standing when it is first asked for,
 * so even a plain query can enter a player in the tables. Defence teams are checked against the
 * roster when they are set, and building a profile later relies on that check.
 */
#include "stand-in/pvp/Profiles.h"

#include <algorithm>

#include "data/BattleEnemyData.h"
#include "data/CharacterState.h"
#include "data/CheckCasualPvpUnclaimedRewardsRequest.h"
#include "data/CheckCasualPvpUnclaimedRewardsResponse.h"
#include "data/CheckIfPlayerGotAttackedRequest.h"
#include "data/CheckIfPlayerGotAttackedResponse.h"
#include "data/ClaimPvpCasualRewardRequest.h"
#include "data/ClaimPvpCasualRewardResponse.h"
#include "data/ClaimPvpDefenseResourcesWonRequest.h"
#include "data/ClaimPvpDefenseResourcesWonResponse.h"
#include "data/GetDefenseLogsRequest.h"
#include "data/GetDefenseLogsResponse.h"
#include "data/GetPlayerPvpSeasonalStateRequest.h"
#include "data/GetPlayerPvpSeasonalStateResponse.h"
#include "data/GetPvpPlayerProfileRequest.h"
#include "data/GetPvpPlayerProfileResponse.h"
#include "data/GetPvpSeasonalDataRequest.h"
#include "data/GetPvpSeasonalDataResponse.h"
#include "data/InitPvpDefenseTeamRequest.h"
#include "data/InitPvpDefenseTeamResponse.h"
#include "data/LeaderboardData.h"
#include "data/LeaderboardGetRequest.h"
#include "data/LeaderboardGetResponse.h"
#include "data/PublicPlayerState.h"
#include "data/PvpCasualState.h"
#include "data/PvpConfig.h"
#include "data/PvpDefenseLogsState.h"
#include "data/PvpDefenseResourceWonPayload.h"
#include "data/PvpDefenseResourceWonState.h"
#include "data/PvpDefenseState.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/PvpPlayerSeasonState.h"
#include "data/PvpSeasonData.h"
#include "data/PvpSeasonalLeaderboardConfig.h"
#include "data/PvpTierLeagueData.h"
#include "data/RetrievePvpSeasonalData.h"
#include "data/RosterState.h"
#include "data/SavePvpDefenseTeamRequest.h"
#include "data/SavePvpDefenseTeamResponse.h"
#include "data/SetDefenseLogsSeenRequest.h"
#include "data/SetDefenseLogsSeenResponse.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "models/pvp/PvpLadder.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/social/Guild.h"
#include "stand-in/social/Residents.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

namespace {

PvpStanding& OwnStanding(Call& call) { return StandingOf(call, call.AccountId); }

// TiersReached is a count, while claims are kept as an index from 0, hence the - 1. A player with
// 4 tiers reached gets 3, and one with none gets -1.
int HighestTierReached(Call& call) {
    return PvpLadder(call.Design()).TiersReached(OwnStanding(call).Trophies) - 1;
}

// Takes only the ids from the saved team and reads levels and gear from the roster, so training
// done after saving shows up here. Each id must still have a roster state, since the pointer is
// dereferenced unchecked; SetDefenseTeam lets in only characters that have one.
void AddDefenders(Call& call, PvpPlayerProfile& profile) {
    const RosterState& roster = call.Of<RosterState>(profile.AccountId);
    // Runs parallel to Characters: the entry at an index is the gear of the defender at the same
    // index, so both must grow together in the loop.
    auto& gears = profile.GearsEquippedPerCharacters.emplace();
    for (const auto& [uid, saved] : OrEmpty(call.Of<PvpDefenseState>(profile.AccountId).DefenseTeam)) {
        const CharacterState& state = *roster.CharacterStates[uid];
        const auto defender = std::make_shared<BattleEnemyData>();
        defender->EnemyCharacterRef = DataReference(uid);
        defender->Level = state.Level;
        defender->GearTier = state.GearTier;
        defender->PowerMoveAbilityLevel = state.PowerMoveAbilityLevel;
        defender->PassiveAbilityLevel = state.PassiveAbilityLevel;
        profile.Characters.push_back(defender);
        gears.push_back(std::make_shared<std::vector<bool>>(state.GearItemsEquipped));
    }
}

void GetProfile(Call& call, const GetPvpPlayerProfileRequest&, GetPvpPlayerProfileResponse& response) {
    response.PlayerProfile = PvpProfileOf(call, call.AccountId);
    const PvpLadder ladder(call.Design());
    const auto& leagues = ladder.GetOrderedPvpLeagueData();
    const int rank = ladder.GetPvpLeagueRank(*ladder.LeagueOf(response.PlayerProfile->TrophyNumber));
    // The rank is used directly as the index of the following league, which works because ranks
    // count from 1 and the list from 0. With 5 leagues, rank 2 gives leagues[2], the third, while
    // rank 5 is past the end and gives the last league again.
    response.NextPlayerLeague = rank < std::ssize(leagues) ? leagues[rank] : leagues.back();
}

/// A player without a defence gets those of the highest levels.
void InitDefenseTeam(Call& call, const InitPvpDefenseTeamRequest&, InitPvpDefenseTeamResponse& response) {
    if (OrEmpty(call.Own<PvpDefenseState>().DefenseTeam).empty()) {
        const auto& roster = call.Own<RosterState>().CharacterStates;
        std::vector<std::string> uids;
        for (const auto& [uid, state] : roster) {
            if (state->Recruited) uids.push_back(uid);
        }
        // Highest level first. The sort is stable, so characters of equal level keep their roster
        // order and the same roster gives the same team.
        std::ranges::stable_sort(uids, std::greater(),
                                 [&](const std::string& uid) { return roster[uid]->Level; });
        // The minimum matters for small rosters: a plain resize to the team size would pad the
        // list with empty ids, which SetDefenseTeam would look up and refuse.
        uids.resize(std::min<std::size_t>(uids.size(), GameConstants::MaxCharactersInTeam));
        SetDefenseTeam(call, uids);
    }
    // The optional holds a value by now even if nobody is recruited, because SetDefenseTeam
    // creates the team before it goes through the ids.
    response.PvpDefenseTeam = *call.Own<PvpDefenseState>().DefenseTeam;
}

/// The states that come with it are the client's word, and aren't taken.
void SaveDefenseTeam(Call& call, const SavePvpDefenseTeamRequest& request, SavePvpDefenseTeamResponse&) {
    std::vector<std::string> uids;
    for (const auto& [uid, state] : request.DefenseTeam)
        uids.push_back(uid);
    SetDefenseTeam(call, uids);
}

// Pays every tier after the last claimed one up to the requested index, so one request can collect
// several.
void ClaimTiers(Call& call, const ClaimPvpCasualRewardRequest& request,
                ClaimPvpCasualRewardResponse& response) {
    PvpCasualState& claims = call.Own<PvpCasualState>();
    // The lower bound keeps a tier from being paid twice, the upper one from being paid before it
    // is reached.
    Require(request.ClaimedTierIndex > claims.ClaimedTierIndex &&
                request.ClaimedTierIndex <= HighestTierReached(call),
            "InvalidRewardTier");
    const PvpLadder ladder(call.Design());
    const auto config = call.Design().GetConfig<PvpConfig>();
    Wallet wallet(call, response);
    while (claims.ClaimedTierIndex < request.ClaimedTierIndex) {
        // Indexes past the listed tiers earn the endless reward, which has no uid to record. With
        // 5 tiers, 3 as the last claimed index and a request for 5, the loop pays tier 4 from the
        // list and then index 5 as an endless one.
        if (++claims.ClaimedTierIndex >= std::ssize(ladder.Tiers())) {
            wallet.Grant(config->CasualEndlessRewardResource.Uid, config->CasualEndlessRewardAmount);
            continue;
        }
        const PvpTierLeagueData& tier = *ladder.Tiers()[claims.ClaimedTierIndex].Data;
        wallet.Grant(tier.ResourceUid.Uid, tier.RewardAmount);
        claims.ClaimedNormalTierUids.push_back(tier.Uid);
        response.NewlyClaimedNormalTierUids.push_back(tier.Uid);
    }
    response.AllClaimedNormalTierUids = claims.ClaimedNormalTierUids;
    response.NewlyClaimedTierIndex = claims.ClaimedTierIndex;
    // Has to come after the loop, since it compares the reached tier with the index just moved
    // forward.
    response.IsThereUnclaimedRewards = HasUnclaimedTiers(call);
    response.IsPlayerWasAttacked = OwnStanding(call).WasAttacked;
}

void ClaimWinnings(Call& call, const ClaimPvpDefenseResourcesWonRequest&,
                   ClaimPvpDefenseResourcesWonResponse& response) {
    // Moves the winnings into the response and leaves an empty list behind, so a repeated request
    // grants nothing more. The grants below then work from the moved list.
    response.ClaimedDefenseResources = std::exchange(call.Own<PvpDefenseResourceWonState>().WonResources, {});
    Wallet wallet(call, response);
    for (const auto& won : response.ClaimedDefenseResources)
        wallet.Grant(won->ResourceTypeUid, won->Amount);
}

void GetLeaderboard(Call& call, const LeaderboardGetRequest&, LeaderboardGetResponse& response) {
    constexpr std::size_t MostRows = 1000;
    // Comes before the table is built, because LeagueTable picks and sorts residents by the
    // trophies they have at that moment.
    SettleResidents(call);
    for (const PvpStanding* const standing : LeagueTable(call, OwnStanding(call).Trophies)) {
        if (response.LeaderboardData.size() == MostRows) break;
        const auto row = std::make_shared<LeaderboardData>();
        row->AccountId = standing->AccountId;
        row->Trophies = standing->Trophies;
        // Taken before the row is added, so the first row gets 0 + 1 = 1.
        row->Rank = std::ssize(response.LeaderboardData) + 1;
        response.LeaderboardData.push_back(row);
    }
}

// Knows only the current and the previous season and refuses other ids. Seasons aren't stored:
// their dates are computed from the clock.
std::shared_ptr<PvpSeasonData> SeasonOf(const Call& call, int seasonId) {
    const bool isCurrent = seasonId == GameConstants::CurrentSeasonId;
    Require(isCurrent || seasonId == GameConstants::PreviousSeasonId, "FailedToFindData");
    const auto boards = call.Design().GetConfig<PvpSeasonalLeaderboardConfig>();
    const auto season = std::make_shared<PvpSeasonData>();
    season->SeasonId = seasonId;
    season->LeaderboardId = isCurrent
                                ? boards->CurrentLeaderboardId
                                : boards->PreviousLeaderboardId.value_or(GameConstants::InvalidLeaderboardId);
    // The division drops the part of the season that has passed, and the id shifts the result by
    // whole seasons. On day 100, an id of 0 gives 100 / 28 = 3 and so days 84 to 112, while an id
    // of -1 gives days 56 to 84.
    season->SeasonStart = (call.Now / PvpSeasonLength + seasonId) * PvpSeasonLength;
    season->SeasonEnd = season->SeasonDowntime = season->SeasonStart + PvpSeasonLength;
    season->SeasonStatus = isCurrent ? PvpSeasonStatus::Active : PvpSeasonStatus::Claimed;
    return season;
}

// The season travels as a pushed event to the caller's own account; the response itself stays as
// it was.
void GetSeason(Call& call, const GetPvpSeasonalDataRequest& request, GetPvpSeasonalDataResponse&) {
    RetrievePvpSeasonalData event;
    event.SeasonalData = SeasonOf(call, request.SeasonId);
    call.Push(call.AccountId, event);
}

void GetPlayerSeasons(Call& call, const GetPlayerPvpSeasonalStateRequest&,
                      GetPlayerPvpSeasonalStateResponse& response) {
    response.PvpPlayerSeasonalState = std::make_shared<PvpPlayerSeasonState>();
    response.PvpPlayerSeasonalState->CurrentSeason = SeasonOf(call, GameConstants::CurrentSeasonId);
    response.PvpPlayerSeasonalState->PreviousSeason = SeasonOf(call, GameConstants::PreviousSeasonId);
}

}  // namespace

// Finds the standing or stores a new one, not yet attacked, and returns a reference to the stored
// record, so callers such as SetDefenseLogsSeenRequest's handler can change it in place.
PvpStanding& StandingOf(Call& call, std::int64_t accountId) {
    if (PvpStanding* const known = call.Find<PvpStanding>(accountId)) return *known;
    return call.Of<PvpStanding>(accountId) = {
               accountId, call.Design().GetConfig<PvpConfig>()->CasualPvpDefaultTrophyAmount};
}

// The pointers lead to the stored standings themselves, so the table is for use at once and not
// for keeping.
std::vector<const PvpStanding*> LeagueTable(Call& call, int trophies) {
    const PvpLadder ladder(call.Design());
    const auto league = ladder.LeagueOf(trophies);
    std::vector<const PvpStanding*> table;
    const auto add = [&](const auto& standings) {
        std::ranges::copy_if(standings, std::back_inserter(table), [&](const PvpStanding* standing) {
            return ladder.LeagueOf(standing->Trophies) == league;
        });
    };
    // Players are added before residents, and the stable sort below keeps that order among equal
    // trophies. Swapping the two calls would put residents above players who tie with them.
    add(call.All<PvpStanding>());
    add(call.All<ResidentStanding>());
    std::ranges::stable_sort(table, std::greater(), &PvpStanding::Trophies);
    return table;
}

std::shared_ptr<const PvpPlayerProfile> PvpProfileOf(Call& call, std::int64_t accountId) {
    // Must precede LeagueTable: it makes sure that the account has a standing, so that the search
    // for the rank finds it there.
    const int trophies = StandingOf(call, accountId).Trophies;
    const auto table = LeagueTable(call, trophies);
    const PublicPlayerState& shown = call.Of<PublicPlayerState>(accountId);
    const auto profile = std::make_shared<PvpPlayerProfile>();
    profile->AccountId = accountId;
    profile->PlayerTitle = shown.PlayerTitle.value_or(DataReference());
    profile->PlayerPortrait = shown.PlayerPortrait.value_or(DataReference());
    // The claimed index counts from 0 and levels from 1: index 4 is shown as level 5.
    profile->Level = shown.LastClaimedLevelIndex + 1;
    if (const Guild* const guild = GuildOf(call, accountId)) profile->GuildName = guild->Alias;
    profile->TrophyNumber = trophies;
    profile->Rank =
        1 + static_cast<int>(std::ranges::find(table, accountId, &PvpStanding::AccountId) - table.begin());
    profile->League = DataReference(*PvpLadder(call.Design()).LeagueOf(trophies)->Uid);
    AddDefenders(call, *profile);
    return profile;
}

void SetDefenseTeam(Call& call, const std::vector<std::string>& characterUids) {
    Require(characterUids.size() <= GameConstants::MaxCharactersInTeam, "InvalidTeam");
    // Replaces the former team as a whole, so characters left out of the new list are gone from
    // it.
    auto& team = call.Own<PvpDefenseState>().DefenseTeam.emplace();
    for (const std::string& uid : characterUids) {
        const CharacterState* const state = call.Own<RosterState>().CharacterStates.FindObject(uid);
        Require(state && state->Recruited, "InvalidTeam");
        // Saves a copy of the state, which further training of the character leaves as it is.
        team.Set(uid, std::make_shared<CharacterState>(*state));
    }
    // From now on others can find the player.
    OwnStanding(call);
}

// Compares two indexes from 0: with 4 tiers reached the highest is 3, so a last claim of 2 gives
// true and one of 3 gives false.
bool HasUnclaimedTiers(Call& call) {
    return HighestTierReached(call) > call.Own<PvpCasualState>().ClaimedTierIndex;
}

void AddPvpProfileCommands(Commands& commands) {
    commands.Add(GetProfile);
    commands.Add(InitDefenseTeam);
    commands.Add(SaveDefenseTeam);
    commands.Add(ClaimTiers);
    commands.Add(ClaimWinnings);
    commands.Add(GetLeaderboard);
    commands.Add(GetSeason);
    commands.Add(GetPlayerSeasons);
    commands.Add([](Call& call, const CheckCasualPvpUnclaimedRewardsRequest&,
                    CheckCasualPvpUnclaimedRewardsResponse& response) {
        response.IsThereUnclaimedRewards = HasUnclaimedTiers(call);
    });
    commands.Add(
        [](Call& call, const CheckIfPlayerGotAttackedRequest&, CheckIfPlayerGotAttackedResponse& response) {
            response.IsPlayerGotAttacked = OwnStanding(call).WasAttacked;
        });
    commands.Add([](Call& call, const GetDefenseLogsRequest&, GetDefenseLogsResponse& response) {
        response.DefenseLogs = Snapshot<PvpDefenseLogsState>(call);
    });
    // Clears the mark that the attack check and the tier claim report.
    commands.Add([](Call& call, const SetDefenseLogsSeenRequest&, SetDefenseLogsSeenResponse&) {
        OwnStanding(call).WasAttacked = false;
    });
}

}  // namespace StandIn
