#include "backend/services/guilds/members/SendGuildInviteByGamerId.h"
#include "game/shell/home/News.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/pvp/Profiles.h"
#include "tests/game/features/guild/kit/GuildScreen.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;

/// Robin is in the town, and others do things to him.
struct NewsTest : GuildScreen {
    NewsTest() {
        Server.Run(0, [](StandIn::Call& world) {
            world.World.Commands.OnNewAccount.emplace_back([](StandIn::Call& call) {
                call.Own<PublicPlayerState>().LastClaimedLevelIndex = 9;
                call.Own<ResourceState>().Resources.Set(
                    PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
                    GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), 10));
                call.Own<StandIn::Mailbox>().Messages.clear();
            });
        });
        StartAs("Robin");
        Ann = NewPlayer("Ann");
        NewGuild(Ann, {.Alias = "Early Larks"});
        WaitForAnswers();
    }

    void BeInvitedAttackedAndWrittenTo() {
        AskAs<WebServices::SendGuildInviteByGamerId>(Ann, {"Robin#0001"});
        Server.Run(AccountId(), [](StandIn::Call& call) {
            StandIn::StandingOf(call, call.AccountId).WasAttacked = true;
            StandIn::SendMail(call, call.AccountId, {.Content = {{"type", 0}, {"coppa", true}}});
        });
    }
    void ExpectBadges(bool areLit) {
        for (const char* building : {"Guild", "Pvp", "Mail"})
            EXPECT_EQ(Play().Sees(fmt::format("MainHubView/{}/Badge", building)), areLit) << building;
    }
    std::size_t Questions() const { return Server.Journal.Count("hv.pvp.checkIfPlayerGotAttacked"); }
};

TEST_F(NewsTest, ReachTheTownWithinTwoMinutes) {
    ExpectBadges(false);
    BeInvitedAttackedAndWrittenTo();
    Play().TapAt({3, 3});
    Play().Wait(News::SecondsBetweenQuestions);
    ExpectBadges(true);
}

TEST_F(NewsTest, WaitForWhoeverWakesTheGame) {
    for (const auto sleep : {5min, 480min}) {
        Frames().SetPaused(true);
        BeInvitedAttackedAndWrittenTo();
        Date.Advance(sleep);
        Frames().SetPaused(false);
        Play().Wait(5);
        ExpectBadges(true);
        Server.Run(AccountId(), [](StandIn::Call& call) { call.Own<StandIn::Mailbox>().Messages.clear(); });
    }
}

TEST_F(NewsTest, AreAskedForOnlyWhileSomebodyPlays) {
    const std::size_t before = Questions();
    Play().Wait(1800);
    EXPECT_LE(Questions(), before + 1);
    for (int minute = 0; minute < 30; ++minute) {
        Play().TapAt({3, 3});
        Play().Wait(60);
    }
    EXPECT_NEAR(Questions() - before, 15, 1);
}

}  // namespace
}  // namespace Havrel
