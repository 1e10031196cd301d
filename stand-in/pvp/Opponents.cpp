/*
 * Finds opponents for a player: first real accounts that have a defence team, then bots for the
 * places left. FillList does this in the caller's MatchmakingState, both for a plain search and
 * for a refresh, which first empties the list and may cost something. The cache is kept apart from
 * that list: CheckCache pushes one candidate to the client, and UpdateCache stores a candidate
 * when the client sends it back. RateBots sets the bots' trophies and leagues by those of the
 * player, so it follows each filling of the list.
 */
#include "stand-in/pvp/Opponents.h"

#include <algorithm>

#include "backend/matchmaking/MatchmakingCommands.h"
#include "data/BattleEnemyData.h"
#include "data/BotData.h"
#include "data/BotDefenceTeam.h"
#include "data/BotTeamHandicap.h"
#include "data/CacheMatchmakingRequest.h"
#include "data/CacheMatchmakingResponse.h"
#include "data/CachedMatchmakingState.h"
#include "data/CachedPvpPlayerProfile.h"
#include "data/CheckToGenerateMatchmakingRequest.h"
#include "data/CheckToGenerateMatchmakingResponse.h"
#include "data/MatchmakingRequest.h"
#include "data/MatchmakingResponse.h"
#include "data/MatchmakingState.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PvpConfig.h"
#include "data/PvpDefenseState.h"
#include "data/PvpLeagueBotLevels.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/RefreshCasualPVPMatchmakingRequest.h"
#include "data/RefreshCasualPVPMatchmakingResponse.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pvp/Matchmaking.h"
#include "models/pvp/PvpLadder.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/pvp/Profiles.h"
#include "stand-in/world/Commands.h"
#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"
#include "support/random/Random.h"

namespace StandIn {

namespace {

bool HasDefense(Call& call, std::int64_t accountId) {
    // Only looks the state up, and an account without one counts as having no defence.
    const auto* const defense = call.Find<PvpDefenseState>(accountId);
    return defense && !OrEmpty(defense->DefenseTeam).empty();
}

bool IsCached(Call& call, std::int64_t accountId) {
    return std::ranges::any_of(call.Own<CachedMatchmakingState>().CachedProfiles,
                               [&](const auto& cached) { return cached->Profile->AccountId == accountId; });
}

bool IsCacheFull(Call& call) {
    return std::ssize(call.Own<CachedMatchmakingState>().CachedProfiles) >=
           call.Design().GetConfig<PvpConfig>()->OpponentCacheSize;
}

template <class Data>
DataReference AnyOf(const Call& call) {
    const auto all = call.Design().GetAll<Data>();
    return DataReference(*all.at(call.Chance().Next(static_cast<int>(all.size())))->Uid);
}

/// The easy ones come first.
OpponentDifficulty DifficultyAt(int place, const PvpConfig& config) {
    // With 2 easy and 3 medium opponents, places 0 and 1 are easy, 2 to 4 medium, and those from 5
    // on hard.
    if (place < config.EasyOpponentsAmount) return OpponentDifficulty::Easy;
    return place < config.EasyOpponentsAmount + config.MediumOpponentsAmount ? OpponentDifficulty::Medium
                                                                             : OpponentDifficulty::Hard;
}

void AddBotTeam(const Call& call, PvpPlayerProfile& bot, const PvpLeagueData& league,
                const BotTeamHandicap& handicap) {
    std::vector<DataReference> team;
    for (const auto& design : call.Design().GetAll<BotData>()) {
        // If several designs belong to the league, the last one is used.
        if (design->League.Uid == league.Uid) team = design->DefenceTeam->Characters;
    }
    // The checks come before the rotation and the levels below, which need a member to draw from
    // and a record to read.
    Require(!team.empty() && league.BotLevels, "FailedToFindData");
    // Changes who stands first but keeps the team and its cyclic order: A B C D turned by one
    // becomes B C D A.
    std::ranges::rotate(team, team.begin() + call.Chance().Next(static_cast<int>(team.size())));
    const PvpLeagueBotLevels& levels = *league.BotLevels;
    // The handicap is added to the league's level, and the result is at least 1: a level of 10
    // with a handicap of -3 gives 7, and 2 with -5 gives 1. The passive ability below has no
    // handicap.
    bot.Level = std::max(1, levels.BotMainLevel + handicap.BotMainHandicapLevel);
    for (const DataReference& character : team) {
        const auto member = std::make_shared<BattleEnemyData>();
        member->EnemyCharacterRef = character;
        member->Level = bot.Level;
        member->GearTier = std::max(1, levels.BotGearTierLevel + handicap.BotGearTierHandicapLevel);
        member->PowerMoveAbilityLevel =
            std::max(1, levels.BotPowerMoveLevel + handicap.BotPowerMoveHandicapLevel);
        member->PassiveAbilityLevel = levels.BotPassiveLevel;
        bot.Characters.push_back(member);
    }
}

std::shared_ptr<const PvpPlayerProfile> MakeBot(Call& call, const std::string& name, int place) {
    const auto config = call.Design().GetConfig<PvpConfig>();
    const auto bot = std::make_shared<PvpPlayerProfile>();
    // No account is set, since the rest of the code knows a bot by an account of 0. The trophies
    // and the league are left to RateBots.
    bot->BotName = name;
    bot->PlayerTitle = AnyOf<PlayerProfileTitleData>(call);
    bot->PlayerPortrait = AnyOf<PlayerProfilePortraitData>(call);
    // The bot's team is that of the player's own league; only the handicap depends on the place in
    // the list.
    const auto league = PvpLadder(call.Design()).LeagueOf(StandingOf(call, call.AccountId).Trophies);
    // A difficulty without an entry gives null here, and the team is then built with a default
    // BotTeamHandicap.
    const auto handicap =
        OrEmpty(config->BotTeamHandicaps).TryGet(DifficultyAt(place, *config)).value_or(nullptr);
    AddBotTeam(call, *bot, *league, handicap ? *handicap : BotTeamHandicap());
    return bot;
}

/// Real players come before bots, unless they have been fought since the last refresh. The world is so small
/// that all of them are looked at: a client fills its cache too slowly to meet somebody who has just come.
void FillList(Call& call, const std::vector<std::string>& botNames) {
    MatchmakingState& state = call.Own<MatchmakingState>();
    auto& list = state.OpponentProfiles;
    // Asked before each addition, because the list needn't start empty: FindOpponents keeps the
    // opponents that are there and only fills it up.
    const auto hasRoom = [&] {
        return std::ssize(list) < call.Design().GetConfig<PvpConfig>()->OpponentMatchmakingAmount;
    };
    for (const PvpStanding* const other : call.All<PvpStanding>()) {
        const std::int64_t account = other->AccountId;
        // Leaves out the player himself, those already on the list and those he has fought since
        // the last refresh.
        const bool isNew = account != call.AccountId &&
                           std::ranges::count(list, account, &PvpPlayerProfile::AccountId) == 0 &&
                           std::ranges::count(state.SkippedOpponentAccountIds, account) == 0;
        if (isNew && hasRoom() && HasDefense(call, account)) list.push_back(PvpProfileOf(call, account));
    }
    for (const std::string& name : botNames) {
        // The place is the current length of the list, so real players use up the easy places
        // first. After two of them, the first bot gets place 2.
        if (hasRoom()) list.push_back(MakeBot(call, name, static_cast<int>(list.size())));
    }
    // New bots have no trophies until this has run.
    RateBots(call);
    state.CreationTimestamp = call.Now;
}

void FindOpponents(Call& call, const MatchmakingRequest& request, MatchmakingResponse& response) {
    FillList(call, request.PotentialBotNames);
    response.MatchmakingState = Snapshot<MatchmakingState>(call);
}

void Refresh(Call& call, const RefreshCasualPVPMatchmakingRequest& request,
             RefreshCasualPVPMatchmakingResponse& response) {
    const auto config = call.Design().GetConfig<PvpConfig>();
    MatchmakingState& state = call.Own<MatchmakingState>();
    // The period begins with its first refresh and isn't prolonged by later ones. With a timer of
    // 8 hours, a refresh 8 hours or more after that one starts a new period and counts from 0
    // again.
    if (call.Now >= state.FirstRefreshTimestamp + config->RefreshTimerInHours * 3'600'000LL) {
        state.FirstRefreshTimestamp = call.Now;
        state.NbRefreshes = 0;
    }
    Wallet wallet(call, response);
    // The price is that of the refreshes made before this one, so the first in a period is priced
    // with 0. The count goes up even if the refresh turns out to be free.
    if (const int cost =
            GetRefreshCasualMatchmakingCosts(*config, state.NbRefreshes++, state.FirstRefreshTimestamp);
        cost > 0)
        wallet.Spend(UidOf(config->MatchmakingRefreshCostResourceUid), cost);

    // Comes after the payment, so the old list is dropped only once the cost has been met.
    // Clearing the skipped accounts lets players who have been fought appear again.
    state.OpponentProfiles.clear();
    state.SkippedOpponentAccountIds.clear();
    FillList(call, request.PotentialBotNames);
    response.MatchmakingState = Snapshot<MatchmakingState>(call);
}

/// Delivers one player who isn't cached yet. To repeat one would keep the client asking for ever.
void CheckCache(Call& call, const CheckToGenerateMatchmakingRequest&,
                CheckToGenerateMatchmakingResponse& response) {
    response.Success = true;
    // With a full cache nothing is pushed at all, though the response still reports success.
    if (IsCacheFull(call)) return;
    MatchmakingAsynchronousOfflineAnswerReceived answer{.PoolId = "casual"};
    for (const PvpStanding* const other : call.All<PvpStanding>()) {
        if (other->AccountId == call.AccountId || IsCached(call, other->AccountId) ||
            !HasDefense(call, other->AccountId))
            continue;
        answer.MatchableProfileAccountId = other->AccountId;
        answer.MatchableProfileMatchmakingPoints = other->Trophies;
        answer.MatchableProfileData = ToBase64(Gzip(ToDocumentText(*PvpProfileOf(call, other->AccountId))));
        // The first player who fits ends the search, as each answer carries only one.
        break;
    }
    // Sent even if nobody was found; it then names the pool and no player.
    call.Push(call.AccountId, answer, ServerKind::Matchmaking);
}

/// The client could forge the profile, so only its account counts.
void UpdateCache(Call& call, const CacheMatchmakingRequest& request, CacheMatchmakingResponse& response) {
    const std::int64_t account = request.Profile->AccountId;
    Require(account != call.AccountId && HasDefense(call, account), "FailedToFindState");
    // An account that is already cached, or a cache that is full, is no error: the response then
    // carries the cache unchanged.
    if (!IsCached(call, account) && !IsCacheFull(call)) {
        const auto cached = std::make_shared<CachedPvpPlayerProfile>();
        // The profile is built anew from the server's own data for that account.
        cached->Profile = PvpProfileOf(call, account);
        cached->CreationTimestamp = call.Now;
        call.Own<CachedMatchmakingState>().CachedProfiles.push_back(cached);
    }
    response.CachedMatchmakingState = Snapshot<CachedMatchmakingState>(call);
}

}  // namespace

// Works from the bot's level and never from its old trophies, so it can be run again on the same
// list without the numbers drifting.
void RateBots(Call& call) {
    constexpr double Weaker = 0.6;
    constexpr double Stronger = 1.4;
    const int trophies = std::max(StandingOf(call, call.AccountId).Trophies, 1);
    const PvpLadder ladder(call.Design());
    // The main bot level of the player's league is the measure. If the league has no bot levels it
    // is 0, and a bot of level 1 or more counts as stronger.
    const auto usual = ladder.LeagueOf(trophies)->BotLevels;
    const int usualLevel = usual ? usual->BotMainLevel : 0;
    for (auto& opponent : call.Own<MatchmakingState>().OpponentProfiles) {
        if (opponent->AccountId != 0) continue;
        // The profile is shared and may also be the last chosen opponent, so a changed copy takes
        // its place in the list.
        const auto bot = std::make_shared<PvpPlayerProfile>(*opponent);
        // For a player with 1000 trophies, a bot below the usual level gets 600, one at that level
        // 1000 and one above it 1400.
        const double share = bot->Level < usualLevel ? Weaker : bot->Level > usualLevel ? Stronger : 1;
        bot->TrophyNumber = static_cast<int>(share * trophies);
        // Follows from the bot's new trophies, so its league can differ from the player's.
        bot->League = DataReference(*ladder.LeagueOf(bot->TrophyNumber)->Uid);
        opponent = bot;
    }
}

void AddOpponentCommands(Commands& commands) {
    commands.Add(FindOpponents);
    commands.Add(Refresh);
    commands.Add(CheckCache);
    commands.Add(UpdateCache);
}

}  // namespace StandIn
