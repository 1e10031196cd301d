#include <gmock/gmock.h>

#include "data/LeaderboardData.h"
#include "data/LeaderboardGetRequest.h"
#include "data/LeaderboardGetResponse.h"
#include "data/LeaderboardReward.h"
#include "data/LeaderboardRewardRankData.h"
#include "data/LeaderboardRewardResource.h"
#include "data/LeaderboardRewardsData.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/PvpTierLeagueData.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/input/HitTest.h"
#include "game/features/pvp/leaderboard/LeaderboardEntries.h"
#include "game/features/pvp/leaderboard/PvpSeasonEndView.h"
#include "models/pvp/PvpModel.h"
#include "stand-in/accounts/Account.h"
#include "tests/engine/kit/ElementPath.h"
#include "tests/game/features/pvp/kit/Duellist.h"
#include "tests/game/ui/widgets/kit/Stage.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

const std::string GetBoard = "hv.pvp.leaderboards.get";

// A league with a single tier, so that the tier's requirement is also where the league begins.
PvpLeagueData LeagueFrom(int trophies) {
    const auto tier = std::make_shared<PvpTierLeagueData>();
    tier->NbMinTrophyRequirement = trophies;
    PvpLeagueData league;
    league.Uid = "league";
    league.Tiers = {tier};
    return league;
}

struct Padding : testing::Test {
    // Fills twelve rows as if the server had sent them, with accounts 100 to 111 and trophies from
    // 5000 down, then has the player put in and the board filled up. Returns the index at which
    // the player's row ends up. A board is filled once per test, as the rows are appended to the
    // fixture's cache.
    int Pad(const PvpLeagueData* next, int rank) {
        for (int row = 0; row < 12; ++row) {
            auto& added = *Board.RealCache.emplace_back(std::make_shared<LeaderboardData>());
            added.AccountId = 100 + row;
            added.Trophies = 5000 - row;
        }
        // The two caches run side by side, one entry per row; the entries made here have no name,
        // which marks their rows as real.
        Board.FakeCache.resize(12);
        LeaderboardData player;
        player.AccountId = 7;
        player.Trophies = 444;
        player.Rank = rank;
        return GenerateFakeLeaderboardData(Board, LeagueFrom(400), next, player,
                                           [] { return FakeAccountData{.Name = "Made up"}; });
    }

    const PvpLeagueData Next = LeagueFrom(1150);
    LeaderboardLeagueCache Board;
};

TEST_F(Padding, SpreadsFiftyRowsOverTheLeague) {
    EXPECT_EQ(Pad(&Next, 7), 6);
    ASSERT_EQ(Board.RealCache.size(), 50);
    // The trophies are spread anew below the next league's 1150, from 1149 on the first row to
    // 1113 on the fiftieth, whatever the server sent. The player keeps his 444 and takes the place
    // of the seventh row: account 111 is still twelfth, so nobody has been pushed down. Row 50 is
    // made up, with account -1 and a name in the other cache.
    for (const auto& [rank, trophies, account] :
         {std::tuple{1, 1149, 100}, {4, 1147, 103}, {7, 444, 7}, {12, 1141, 111}, {50, 1113, -1}}) {
        EXPECT_EQ(Board.RealCache[rank - 1]->Trophies, trophies);
        EXPECT_EQ(Board.RealCache[rank - 1]->AccountId, account);
        EXPECT_EQ(Board.FakeCache[rank - 1].Name.empty(), account > 0);
    }
}

TEST_F(Padding, AppendsARankOutsideTheBoardAndLeavesTheHighestLeagueItsTrophies) {
    // Rank 812 has no row among the fifty, so the player is appended at index 50. Without a next
    // league there is no upper bound to spread the trophies under, and the 5000 stays.
    EXPECT_EQ(Pad(nullptr, 812), 50);
    EXPECT_EQ(Board.RealCache[0]->Trophies, 5000);
    const auto own = std::get<PvPLeaderboardItem>(ListEntries(Board, 50, {}).back());
    EXPECT_TRUE(own.Mine);
    EXPECT_EQ(own.Rank, 812);
}

TEST(TopPercent, IsRoundedUpToTheNextTen) {
    // Positions count from 0. On a board of fifty, position 4 still belongs to the top 10 and
    // position 5 already to the top 20; a board of one row is a case of its own and gives 1.
    for (const auto& [position, rows, percent] :
         {std::tuple{0, 50, 10}, {4, 50, 10}, {5, 50, 20}, {49, 50, 110}, {0, 1, 1}})
        EXPECT_EQ(GetTopPercent(position, rows), percent) << position << " of " << rows;
}

TEST(LeaderboardHeaders, AGroupByPercentageBeginsWhereTheOneBeforeItEnds) {
    SmallDesign design;
    for (const auto type : {LeaderboardRewardType::Daily, LeaderboardRewardType::Monthly}) {
        auto& rewards = design.Database.Add<LeaderboardRewardsData>(std::string(EnumName(type)));
        rewards.RewardType = type;
        rewards.League = DataReference("league");
        for (const int rank : {5000, 1000, 10000}) {
            const auto amount = std::make_shared<LeaderboardRewardResource>();
            // Monthly amounts are negative so that a mix-up of the two kinds would show in the
            // result. The ranks are added out of order to prove that the headers get sorted.
            amount->Amount = type == LeaderboardRewardType::Daily ? rank : -rank;
            const auto reward = std::make_shared<LeaderboardReward>();
            reward->RankGroup = DataReference(std::to_string(rank));
            reward->ResourceRewards = {amount, amount};
            rewards.Rewards.push_back(reward);
        }
    }
    for (const int rank : {5000, 1000, 10000}) {
        auto& group = design.Database.Add<LeaderboardRewardRankData>(std::to_string(rank));
        group.Rank = rank;
        group.Perc = true;
    }
    std::vector<std::tuple<int, int, int>> found;
    for (const auto& [position, header] : GenerateHeaders(LeagueFrom(0), LeagueFrom(0), design.Database))
        found.emplace_back(position, header.Daily[0], header.Monthly[1]);
    // The ranks are hundredths of a percent: 1000 is 10 percent. The first group starts at 0, the
    // next at 10, where the first ends, and the last at 50, where the group of 5000 ends.
    EXPECT_THAT(found, testing::ElementsAre(std::tuple(0, 1000, -1000), std::tuple(10, 5000, -5000),
                                            std::tuple(50, 10000, -10000)));
}

struct PvpLeaderboard : Duellist {
    void Open() {
        Play().Tap("Leaderboard");
        Play().WaitFor("PvPLeaderboardView");
        Settle();
    }
    bool SeesRow() { return Play().Sees("Lines/Item"); }
};

TEST_F(PvpLeaderboard, IsFetchedOnceAndScrollsToThePlayer) {
    Game.Server.Answer([](StandIn::Call&, const LeaderboardGetRequest&, LeaderboardGetResponse&) {});
    StartWithTrophies(390, [](StandIn::Call& call) {
        // Twenty-nine rivals stand above the player's 390, which makes him the thirtieth.
        for (int rival = 1; rival < 30; ++rival)
            StandIn::StandingOf(call, 9000 + rival).Trophies = 395;
    });
    OpenPvp();
    Open();
    Play().WaitUntil("there are rows", [&] { return SeesRow(); });
    EXPECT_EQ(Shown("StickyFooter/Rank"), "30");
    Play().WaitFor("Banner/Season");
    Picture("pvp/leaderboard");

    // The footer stands in for the player's own row while that is out of sight. A tap scrolls to
    // the row, and the footer goes away once it can be seen.
    Play().Tap("StickyFooter");
    Play().WaitUntilGone("StickyFooter");
    Play().Wait(0.5);
    EXPECT_EQ(Shown("StickyHeader/Group"), "Contenders");
    EXPECT_EQ(Shown("StickyHeader/Coins"), "20");
    // Switches the header's rewards from one period to the other: 20 coins become 300 for the same
    // group.
    Play().Tap("StickyHeader/Period");
    WaitForText("StickyHeader/Coins", "300");

    Play().Tap("Banner/Next");
    WaitForText("Banner/League", "Silver League");
    Play().WaitUntil("the rows have gone", [&] { return !SeesRow(); });
    EXPECT_FALSE(Play().Sees("Banner/Next"));
    Play().Back();
    Play().WaitUntilGone("PvPLeaderboardView");
    Open();
    Play().WaitUntil("there are rows", [&] { return SeesRow(); });
    // Closing the view and opening it again must be served from what has been kept. A look at the
    // next league sends no request for a board either.
    EXPECT_EQ(Game.Server.Journal.Count(GetBoard), 1);
}

TEST_F(PvpLeaderboard, NothingLiesOverThePlayersRowNorOverTheLast) {
    StartWithTrophies(90, [](StandIn::Call& call) {
        // Nine rivals stand above the player's 90, and the other 290 below him at 50. His row is
        // thus near the top, and the list is long enough for the end to be far away from it.
        for (int rival = 1; rival < 300; ++rival)
            StandIn::StandingOf(call, 9000 + rival).Trophies = rival < 10 ? 95 : 50;
    });
    OpenPvp();
    Open();
    // The topmost element at the middle of the row has to belong to the list. If a sticky bar or
    // the navigation covered it, the path would lead there instead.
    const auto expectBare = [](Vector2 row) {
        EXPECT_THAT(PathOf(*HitTest(row)), testing::HasSubstr("/Lines/"));
    };
    Play().Tap("StickyFooter");
    Play().WaitUntilGone("StickyFooter");
    Play().Wait(0.5);
    Picture("pvp/own-rank");
    expectBare(Play().CenterOf("Lines/Item/Own"));

    // Position 0 is the bottom of the list. The player's row is out of sight again, so the footer
    // is back and could cover the last row.
    Play().Get("PvPLeaderboardView/Lines").GetComponent<ScrollView>()->SetVerticalPosition(0);
    Play().WaitFor("StickyFooter");
    Picture("pvp/last-rank");
    std::vector<Vector2> rows;
    for (int row = 0; row < Play().Count("Lines/Item"); ++row)
        rows.push_back(Play().CenterOf(fmt::format("Lines/Item[{}]", row)));
    // Y grows upwards, so the smallest one is the lowest row on the screen. Searching for it saves
    // relying on the order in which the rows are found.
    expectBare(std::ranges::min(rows, {}, &Vector2::Y));
}

TEST_F(PvpLeaderboard, AndTheOpponentsComeAloneWhenBothAreTappedAtOnce) {
    StartWithTrophies(90);
    OpenPvp();
    const std::string ranking = "PvpCasualMainView/Leaderboard", opponents = "PvpCasualMainView/FindOpponent";
    for (const auto& [first, second, view] : {std::tuple(ranking, opponents, "PvPLeaderboardView"),
                                              {opponents, ranking, "PvpCasualMatchmakingView"}}) {
        // The place of the second button is taken before the first tap, because the tap at it must
        // land while the first view is on its way, without looking for the button again.
        const Vector2 other = Play().CenterOf(second);
        Play().Tap(first);
        Play().TapAt(other);
        Play().Wait(2);
        EXPECT_EQ(Views().back(), view);
        Play().Tap("BottomNavigationBarView/Close");
        Play().WaitUntilGone(view);
        // Shows that the second view hasn't opened underneath either: closing the first leads
        // straight back to the hub.
        EXPECT_EQ(Views().back(), "PvpCasualMainView");
    }
}

TEST_F(PvpLeaderboard, StaysWhenARewardIsTappedTwiceWhileItComes) {
    StartWithTrophies(90);
    OpenPvp();
    const Vector2 reward = Play().CenterOf("Tier1/RewardCard");
    const Vector2 ranking = Play().CenterOf("PvpCasualMainView/Leaderboard");
    // All points are measured beforehand and tapped without a wait between them, so the later taps
    // fall while the ranking is still opening. None of them may put another view on top of it.
    for (const Vector2 point : {reward, ranking, reward})
        Play().TapAt(point);
    Play().Wait(2);
    EXPECT_EQ(Views().back(), "PvPLeaderboardView");
}

TEST_F(PvpLeaderboard, HasPeopleToOvertakeHoweverFewPlayTheGame) {
    StartWithTrophies(46, [](StandIn::Call& call) { StandIn::StandingOf(call, 9001).Trophies = 20; });
    OpenPvp();
    Open();
    Play().WaitFor("StickyFooter");
    // Just one rival is set here, and he stands below the player, so a rank beyond 10 means that
    // the server has others ahead of him. The number itself is read from the model, which keeps
    // the test free of how many there are.
    const int rank = Game.Get<PvpModel>()->PvpPlayerProfile()->Rank;
    EXPECT_GT(rank, 10);
    EXPECT_EQ(Shown("StickyFooter/Rank"), std::to_string(rank));
    Picture("pvp/residents");
}

TEST_F(PvpLeaderboard, ShowsASeasonThatComesAfterItAlsoWhenTheLastHasEnded) {
    StartWithTrophies(90);
    OpenPvp();
    for (const bool isFirst : {true, false}) {
        // With the events held back, the view has to open without its season and add it once the
        // answer comes. After 28 days the season of the first round is over, so the second round
        // needs a new one and must not show the old.
        Game.Server.Faults.Hold("hv.event");
        Open();
        EXPECT_FALSE(Play().Sees("Banner/Season")) << isFirst;
        Game.Server.Faults.ReleaseAll();
        Play().WaitFor("Banner/Season");
        Play().Back();
        Play().WaitUntilGone("PvPLeaderboardView");
        Game.PassTime(std::chrono::days(28));
    }
}

TEST_F(PvpLeaderboard, ShowsTheRewardsAlsoWithoutRowsAndInTheHighestLeague) {
    Game.Server.Faults.Refuse(GetBoard);
    StartWithTrophies(1000);
    OpenPvp();
    Open();
    // The refusal costs the view its rows and offers a retry, but the rewards still open from the
    // banner. Gold is the highest league, hence no next one.
    Play().WaitFor("AwaitedContent/Retry");
    EXPECT_FALSE(SeesRow());
    EXPECT_FALSE(Play().Sees("NextLeague"));
    Game.TakeErrors();

    Play().Tap("Banner/Rewards");
    EXPECT_EQ(Shown("PvPRewardsPopupView/League"), "Gold League");
    Play().Tap("PvPRewardsCollapsiblePanel/Header");
    EXPECT_EQ(Shown("PvPRewardsListItem/Coins"), "60");
    Picture("pvp/rewards");
    Play().Tap("PvPRewardsPopupView/Monthly");
    WaitForText("PvPRewardsPopupView/League", "Bronze League");
    // The other period starts with its panels closed, although one was opened before the switch.
    EXPECT_FALSE(Play().Sees("PvPRewardsListItem"));
}

TEST_F(PvpLeaderboard, HasTheNamesOfThoseAroundThePlayerHoweverLowHeStands) {
    StartWithTrophies(390);
    OnServer([](StandIn::Call& call) {
        for (int rival = 1; rival < 40; ++rival) {
            const std::int64_t account = StandIn::CreateAccount(call).Id;
            StandIn::SetAlias(call, account, fmt::format("Rival{}", rival));
            StandIn::StandingOf(call, account).Trophies = 395;
        }
    });
    OpenPvp();
    Open();
    WaitForText("Lines/Item/Name", "Rival1");
    // Held after the first names have arrived, so the rows on top have theirs and those around the
    // player, who is fortieth, must be asked for separately.
    Game.Server.Faults.Hold("cachedAccountGamerIds");
    Play().Tap("StickyFooter");
    Play().WaitUntilGone("StickyFooter");
    Play().Wait(1);
    const auto shown = [&] {
        std::set<std::string> names;
        for (const GameObject* const row : FindShown("Lines/Item/Name"))
            names.insert(row->GetComponent<Label>()->Text());
        return names;
    };
    // The set folds equal texts into one: his own name is known without asking, and each neighbour
    // shows the placeholder until the names are released.
    EXPECT_EQ(shown(), (std::set<std::string>{"Tester", "…"}));
    Game.Server.Faults.ReleaseAll();
    Play().WaitUntil("his neighbours have names", [&] { return shown().contains("Rival39"); });
    EXPECT_FALSE(shown().contains("…"));
}

TEST(PvpSeasonEnd, TellsTheStandingAndLetsThePlayerGoOn) {
    Stage stage;
    auto& view = stage.Show<PvpSeasonEndView>();
    PvpPlayerProfile profile;
    profile.TrophyNumber = 640;
    profile.Rank = 12;
    // Three different numbers at the end, so that a swapped argument would show: the hero's text
    // must be the last of them, 3.
    view.SetupSeasonEnd(profile, *SampleContent().Design().GetAll<PvpLeagueData>().front(), 1, 2, 3);
    bool goesOn = false;
    view.ContinueButtonPressed += {&stage, [&] { goesOn = true; }};
    stage.Player.Wait(0.5);
    stage.Player.SavePicture("pvp/season-end");
    EXPECT_EQ(stage.Player.TextOf("Trophies") + " " + stage.Player.TextOf("Rank") + " " +
                  stage.Player.TextOf("Hero"),
              "640 12 3");
    stage.Player.Tap("Continue");
    EXPECT_TRUE(goesOn);
}

}  // namespace
}  // namespace Havrel
