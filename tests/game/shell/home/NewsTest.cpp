/*
 * Checks that what others do to a player reaches him in the town through regular questions to the
 * server. The fixture prepares new accounts, starts the game as Robin and gives Ann a guild to
 * invite him to. Tests then act on the server as another player, let two minutes of play pass and
 * look at the badges, popups or guild screens. Others break the connection, pause the game or
 * leave it idle to see when the questions are asked.
 */
#include <gmock/gmock.h>

#include "backend/services/guilds/members/AcceptJoinGuildRequest.h"
#include "backend/services/guilds/members/JoinGuildRequest.h"
#include "backend/services/guilds/members/RefuseJoinGuildRequest.h"
#include "backend/services/guilds/members/SendGuildInviteByGamerId.h"
#include "game/shell/home/News.h"
#include "stand-in/game/LiveEvents.h"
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
            // Has to be in place before StartAs and NewPlayer, because it runs as an account is
            // made. It puts everyone at level 10, already claimed as index 9, so no level waits to
            // be celebrated. The empty inbox keeps the mail badge dark at first.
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
        // One piece of news for each building that ExpectBadges looks at: an invitation for the
        // guild, an attack for Pvp and a mail.
        AskAs<WebServices::SendGuildInviteByGamerId>(Ann, {"Robin#0001"});
        Server.Run(AccountId(), [](StandIn::Call& call) {
            StandIn::StandingOf(call, call.AccountId).WasAttacked = true;
            StandIn::SendMail(call, call.AccountId, {.Content = {{"type", 0}, {"coppa", true}}});
        });
    }
    /// He plays on in the town.
    void PlayForTwoMinutes() {
        // The tap counts as playing. Without one the questions stop, and the wait would bring no
        // news.
        Play().TapAt({3, 3});
        Play().Wait(News::SecondsBetweenQuestions);
    }
    // Looks once and does not wait, so the news must have arrived before the call.
    void ExpectBadges(bool areLit) {
        for (const char* building : {"Guild", "Pvp", "Mail"})
            EXPECT_EQ(Play().Sees(fmt::format("MainHubView/{}/Badge", building)), areLit) << building;
    }
    // Counts one of the requests, which stands for the whole round of questions.
    std::size_t Questions() const { return Server.Journal.Count("hv.pvp.checkIfPlayerGotAttacked"); }
};

TEST_F(NewsTest, ReachTheTownWithinTwoMinutes) {
    ExpectBadges(false);
    BeInvitedAttackedAndWrittenTo();
    PlayForTwoMinutes();
    ExpectBadges(true);
}

TEST_F(NewsTest, TellWhatHasBecomeOfHisRequests) {
    const std::int64_t bob = NewPlayer("Bob");
    const std::int64_t owls = NewGuild(bob, {.Alias = "Night Watch", .Type = GuildType::Closed});
    // Finds the guild anew each time, so the second request does not rest on what was read before
    // the refusal.
    const auto ask = [&] { Ended(Guilds().RequestJoinGuild(Result(Guilds().FindGuild(owls)))).Wait(); };
    ask();
    WebServices::RefuseJoinGuildBody refusal;
    refusal.accountIdSenders.Add(AccountId());
    AskAs<WebServices::RefuseJoinGuildRequest>(bob, refusal);
    PlayForTwoMinutes();
    EXPECT_THAT(Dismiss(), testing::HasSubstr("Night Watch"));

    ask();
    WebServices::AcceptJoinGuildBody acceptance;
    acceptance.accountIdSenders.Add(AccountId());
    AskAs<WebServices::AcceptJoinGuildRequest>(bob, acceptance);
    PlayForTwoMinutes();
    Play().Tap("GuildWelcomePopupView/Confirm");
    OpenHall();
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Night Watch");
}

TEST_F(NewsTest, TellOfWhoeverWantsToJoinAndLeadToHim) {
    // Removed before the restart below, which is when the game reads the schedule and learns of
    // Robin's new guild.
    Server.Run(0, [](StandIn::Call& call) { StandIn::ScheduleOf(call).Remove("raid-korvash"); });
    const std::int64_t owls = NewGuild(AccountId(), {.Alias = "Night Owls", .Type = GuildType::Closed});
    Start();
    WaitForChannel();
    PlayForTwoMinutes();
    // The guild has to be quiet before Dee asks, or the blip below would prove nothing about her.
    ASSERT_FALSE(Play().Sees("MainHubView/Guild/Badge"));
    // The guild is closed, so joining it leaves a request for Robin to answer.
    AskAs<WebServices::JoinGuildRequest>(NewPlayer("Dee"), {owls});
    PlayForTwoMinutes();
    Play().Tap("MainHubView/Guild");
    Play().WaitFor("Main/Info/Blip");
    Play().Tap("Main/Info");
    ExpectShown("Profile/JoinRequests/Alias", {"Dee"});
}

TEST_F(NewsTest, AreAskedForAgainWhenTheLineBreaks) {
    // The line breaks at one request in the middle of a round. Once the message is confirmed, all
    // three badges still have to come, at whatever moment, hence WaitFor.
    Server.Faults.HangUpAt("hv.guild.getBossStorage");
    BeInvitedAttackedAndWrittenTo();
    PlayForTwoMinutes();
    Play().WaitUntil("he is told", [&] { return !Popups.Modals.empty(); });
    Popups.Confirm();
    for (const char* building : {"Guild", "Pvp", "Mail"})
        Play().WaitFor(fmt::format("MainHubView/{}/Badge", building));
}

TEST_F(NewsTest, WaitForWhoeverWakesTheGame) {
    // A short sleep and one of eight hours. The news arrive while the game is paused, and five
    // seconds after waking, far less than the usual two minutes, they have to show.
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
    // Half an hour without a tap brings one more question at most.
    EXPECT_LE(Questions(), before + 1);
    for (int minute = 0; minute < 30; ++minute) {
        Play().TapAt({3, 3});
        Play().Wait(60);
    }
    // Thirty minutes with a tap in each make 15 questions, one every two minutes. The tolerance of
    // 1 also covers the one that the idle half hour may have added to before.
    EXPECT_NEAR(Questions() - before, 15, 1);
}

}  // namespace
}  // namespace Havrel
