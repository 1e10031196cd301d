/*
 * Checks how the game finds opponents over a matchmaking connection of its own, how it names them,
 * and how it keeps the data of seasons. Find runs one search to its end, List is the client's
 * stored list of opponents, and Connections asks the server how many matchmaking connections are
 * open. Together with the journal they show when a connection is kept, dropped or tried again. The
 * season tests share the fixture under another name and wait for the service's events or data.
 */
#include <gmock/gmock.h>

#include "backend/matchmaking/MatchmakingCommands.h"
#include "data/GetPvpSeasonalDataRequest.h"
#include "data/GetPvpSeasonalDataResponse.h"
#include "data/MatchmakingState.h"
#include "data/PvpConfig.h"
#include "data/PvpPlayerProfile.h"
#include "data/PvpSeasonData.h"
#include "data/time/TimeUtil.h"
#include "game/services/pvp/matchmaking/Opponents.h"
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"
#include "game/services/pvp/matchmaking/PvpSimpleCacheMatchmaker.h"
#include "game/services/pvp/seasons/PvpSeasonalService.h"
#include "game/services/social/SocialManager.h"
#include "models/state/PlayerStateService.h"
#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

const std::string Match = "hv.matchmaking.match";
const std::string Handshake = "SFC.handshake";

struct Matchmaker : Resident {
    void SetUp() override { Game.Start(); }

    // Waits for the end only and does not look at the outcome, so it also serves the tests in
    // which the search fails.
    void Find() { Game.Ended(Game.Get<PvpSimpleCacheMatchmaker>()->ConnectAndFindOpponent()).Wait(); }
    // A reference into the live state: clearing it really empties the client's list.
    auto& List() { return Game.Get<PlayerStateService>()->Get<MatchmakingState>()->OpponentProfiles; }
    std::size_t Connections() { return Game.Server.ConnectionCount(StandIn::ServerKind::Matchmaking); }
};

TEST_F(Matchmaker, ConnectsAgainForAListAfterTwoIdleMinutes) {
    Find();
    EXPECT_EQ(List().size(), 5);
    for (int second = 0; second < 121; ++second) {
        // The connection must stand for the checks at 0 to 110. From 111 on it may already be
        // gone, so the exact moment of hanging up is left open.
        EXPECT_TRUE(second > 110 || Connections() == 1);
        Game.Frames().Step(1);
        Game.WaitForAnswers();
    }
    Play().WaitUntil("it has hung up", [&] { return Connections() == 0; });
    // With the list emptied, the five opponents expected below can only come from a new search.
    List().clear();
    Find();
    EXPECT_EQ(List().size(), 5);
}

TEST_F(Matchmaker, GivesUpAfterFourAttempts) {
    // Forgets the handshakes made since the start, so that the four counted below belong to this
    // search.
    Game.Server.Journal.Clear();
    Game.Server.Faults.HangUpAt(Handshake, StandIn::Faults::Always);
    Find();
    EXPECT_EQ(Game.Server.Journal.Count(Handshake), 4);
    // No match is asked for, because no handshake was ever completed.
    EXPECT_EQ(Game.Server.Journal.Count(Match), 0);
    EXPECT_FALSE(Game.TakeErrors().empty());
}

TEST_F(Matchmaker, DropsAProfileThatDoesNotDecode) {
    Find();
    const auto whole = Gzip(StandIn::ToDocumentText(*List().front()));
    // Shows first that an undamaged profile decodes, so that the failures below are due to what is
    // done to the data.
    EXPECT_EQ(DecodeMatchableProfile(ToBase64(whole))->BotName, List().front()->BotName);

    // Valid text that packs into very little and unpacks to some 20 million characters, so only
    // its size is wrong.
    const std::string huge = R"({"botName":")" + std::string(20'000'000, 'a') + "\"}";
    // Four ways to fail: packed data cut in half, a profile too large when unpacked, a list where
    // an object belongs, and a character that Base64 does not have.
    for (const std::string& data :
         {ToBase64(decltype(whole)(whole.begin(), whole.begin() + std::ssize(whole) / 2)),
          ToBase64(Gzip(huge)), ToBase64(Gzip("[1]")), std::string("?")}) {
        OvrinNet::MatchmakingAsynchronousOfflineAnswerReceived answer;
        answer.MatchableProfileData = data;
        Game.Server.Push(Game.AccountId(), answer, StandIn::ServerKind::Matchmaking);
        // TakeErrors empties the list, so each of the four has to cause a report of its own.
        Play().WaitUntil("it is reported", [&] { return !Game.TakeErrors().empty(); });
    }
    EXPECT_EQ(Game.Server.Journal.Count("hv.matchmaking.updateCache"), 0);
}

TEST_F(Matchmaker, NamesBotsAndCallsStrangersByTheDefaultName) {
    SocialManager& social = *Game.Get<SocialManager>();
    PvpPlayerProfile opponent;
    opponent.AccountId = 77;
    opponent.BotName = "";
    // With an empty bot name and an account that the game has not met, there is no name to show,
    // and the default one takes its place.
    EXPECT_FALSE(PvpGamerIdUtil::HasName(social, opponent));
    EXPECT_EQ(PvpGamerIdUtil::GetOpponentName(social, opponent).Markup(),
              PublicGamerInfo::DefaultGamerId().Markup());
    opponent.BotName = "Ada";
    EXPECT_TRUE(PvpGamerIdUtil::HasName(social, opponent));
    EXPECT_EQ(PvpGamerIdUtil::GetOpponentName(social, opponent).Markup(), PlayerText("Ada").Markup());
}

using Seasons = Matchmaker;

TEST_F(Seasons, ThePreviousOneIsKeptBesideTheCurrent) {
    const auto seasons = Game.Get<PvpSeasonalService>();
    std::vector<PvpSeasonalService::Season> told;
    seasons->PvpSeasonDataRetrieved += {seasons.Get(), [&](const auto& season) { told.push_back(season); }};
    for (const std::size_t count : {1, 2}) {
        // Asks for the current season with 0 and then for the one before with -1, each after the
        // last answer has come.
        seasons->RetrieveSeason(count == 1 ? 0 : -1);
        Play().WaitUntil("it has come", [&] { return told.size() == count; });
    }
    // Both events carry the current season, also the one that follows the fetch of the previous.
    EXPECT_THAT(told, testing::Each(seasons->CurrentSeasonalData()));
    EXPECT_EQ(seasons->PreviousSeasonalData()->SeasonEnd, seasons->GetCurrentSeasonStartTimeTimestamp());

    seasons->RetrievePlayerSeasonalState();
    Play().WaitUntil("the player's have come", [&] { return seasons->PlayerSeasonalState() != nullptr; });
}

TEST_F(Seasons, AnAnswerThatNoSeasonFollowsCountsAsAFailure) {
    // Leaves the response as it was created, so the request succeeds but brings no season.
    Game.Server.Answer([](StandIn::Call&, const GetPvpSeasonalDataRequest&, GetPvpSeasonalDataResponse&) {});
    const auto seasons = Game.Get<PvpSeasonalService>();
    bool hasFailed = false;
    seasons->PvpSeasonDataFailed += {seasons.Get(), [&] { hasFailed = true; }};
    seasons->RetrieveSeason(0);
    Play().WaitUntil("it is given up", [&] { return hasFailed; });
    EXPECT_FALSE(seasons->IsCurrentSeasonValid());
}

TEST_F(Seasons, OpponentsCanBeFoundWhileThereIsTimeForTwoBattles) {
    PvpConfig config;
    config.TimeLimitInSeconds = 300;
    using enum PvpSeasonStatus;
    // Two battles of 300 seconds take 600'000 ms, and another 60'000 are needed on top: with
    // exactly 660'000 left it is too late, with one more it is not. An active season has no such
    // limit, as its case with 1000 shows.
    for (const auto& [status, left, canFind] :
         {std::tuple{Active, 1000, true}, {Downtime, 660'001, true}, {Downtime, 660'000, false}}) {
        PvpSeasonData season;
        season.SeasonStatus = status;
        season.SeasonDowntime = TimeUtil::GetUtcUnixTimestampMs() + left;
        EXPECT_EQ(PvpSeasonalService::CanPlayerFindOpponent(season, config), canFind) << left;
    }
}

}  // namespace
}  // namespace Havrel
