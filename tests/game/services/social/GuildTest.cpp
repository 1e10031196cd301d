/*
 * Plays guild life from founding to raids: membership, roles, news, chat and points, with a real
 * client against a server that the tests steer. The player acts through Guilds() and the chat
 * manager, while helpers such as AskAs, Kick, Say and PutIntoGuild act for others on the server.
 * What they do reaches the client by push, by chat or by a new fetch, so tests wait for the model
 * to change before they check it. Counts in the server's journal show how often the client has
 * asked, and held or refused answers bring about awkward orders.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <numeric>
#include <tuple>

#include "backend/services/guilds/members/ChangeGuildRoleRequest.h"
#include "backend/services/guilds/members/GetGuildRolesRequest.h"
#include "backend/services/guilds/members/TransferGuildMastershipRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "data/GuildState.h"
#include "game/services/social/raid/GuildService.h"
#include "tests/game/services/social/kit/SocialGame.h"

namespace Havrel {
namespace {

using namespace WebServices;
using testing::ElementsAre;

class GuildTest : public SocialGame {
protected:
    GuildTest() { Start(); }

    /// Ann's, with the player in it.
    std::int64_t JoinOwls() {
        const std::int64_t owls = NewGuild(Ann, {.Alias = "Night Owls"});
        // Membership is made on the server first; EnterGuild then brings the client into the
        // guild.
        PutIntoGuild(AccountId(), owls);
        EnterGuild();
        return owls;
    }

    // The forced fetch puts the founded guild into the model. Tests keep the reference across
    // edits and refreshes, so they rely on the model updating this object in place.
    Havrel::GuildInfo& FoundOwn(GuildType type = GuildType::Closed) {
        Finish(Guilds().CreateGuild(
            {.guildAlias = "Early Larks", .guildIconId = 1, .guildLocationCode = "008", .type = type}));
        Finish(Guilds().GetCurrentGuild({.IsForced = true}));
        return *Model().Guild();
    }

    // Members are initialised before the constructor's body, so Ann exists on the server before
    // Start runs.
    const std::int64_t Ann = NewPlayer("Ann");
};

TEST_F(GuildTest, AFoundersRequestsComeByPushAndAreAllAcceptedWhenTheGuildOpens) {
    const auto price = Guilds().Purchase.CreationPrice();
    // Read before the founding, so that the price can be seen to be paid exactly once.
    const std::int64_t before = Amount(price.ResourceUid);
    auto& guild = FoundOwn();
    WaitForAnswers();
    EXPECT_EQ(Amount(price.ResourceUid), before - price.Cost);

    // The guild is closed, so this leaves a request and no new member. Opening it below turns the
    // request into the second member.
    AskAs<JoinGuildRequest>(Ann, {guild.Id});
    DeliverPushes();
    ASSERT_EQ(guild.JoinRequests().size(), 1u);
    Finish(Guilds().EditGuild({.guildAlias = "Early Larks"}, GuildType::Open, false));
    EXPECT_TRUE(guild.JoinRequests().empty());
    EXPECT_EQ(guild.MemberCount(), 2);

    EXPECT_EQ(Result(Guilds().PromoteToLeader(Ann)), WebOutcome::Done);
    EXPECT_EQ(guild.GuildMaster()->AccountId, Ann);
    EXPECT_FALSE(guild.CanEdit());
    // Having handed over the lead, the player no longer has the right to remove anyone.
    EXPECT_EQ(Result(Guilds().Kick(Ann)), WebOutcome::Refused);
    // The founding accounts for this one; opening the guild under its old name sent no further
    // one.
    EXPECT_EQ(Server.Journal.Count("hv.guild.editCreate"), 1u);
}

TEST_F(GuildTest, AnEditThatFailsLeavesAllAsItWas) {
    auto& guild = FoundOwn();
    const int renames = guild.Texts()->AliasRemainingAttempts;
    // Ann's guild takes the name first, so that the edit below runs into it.
    NewGuild(Ann, {.Alias = "Night Owls"});
    const EditGuildBody body{.guildAlias = "Night Owls", .guildIconId = 2, .guildLocationCode = "840"};
    EXPECT_EQ(Result(Guilds().EditGuild(body, GuildType::Closed, true)).Texts,
              EditGuildResponse::FailureReasonCode::AliasAlreadyExists);
    // The icon and the location were free to change, yet they stay too: a refused name must not
    // leave half an edit behind. The failed try costs no rename either.
    EXPECT_EQ(std::tuple(guild.Alias().AsWritten(), guild.IconId, guild.LocationCode,
                         guild.Texts()->AliasRemainingAttempts),
              std::tuple("Early Larks", 1, "008", renames));

    // From here on the server turns down each change of settings, whoever asks.
    Server.AnswerWeb<EditGuildSettingRequest>([](StandIn::Call&, const auto&, auto& response) {
        response.failureReasonCode = EditGuildSettingResponse::FailureReasonCode::IsNotAuthorized;
    });
    EXPECT_EQ(Result(Guilds().EditGuild(body, GuildType::Open, true)).Setting,
              EditGuildSettingResponse::FailureReasonCode::IsNotAuthorized);
    EXPECT_EQ(guild.Type, GuildType::Closed);
    // Still the one from the first edit, which kept the type. The second changed it to Open,
    // failed at the settings and never got as far as the texts.
    EXPECT_EQ(Server.Journal.Count("editGuild"), 1u);
    EXPECT_EQ(Server.Journal.Count("hv.guild.editCreate"), 1u);
}

TEST_F(GuildTest, ARenameUsesAnAttemptWhenItPassesAndLosesTheNameWhenItDoesNot) {
    auto& guild = FoundOwn();
    const int renames = guild.Texts()->AliasRemainingAttempts;
    // The second name is refused when it is checked, so the guild ends up under the substitute
    // name.
    for (const auto& [alias, shown] :
         {std::pair("Late Larks", "Late Larks"), {"Refused Larks", "Nameless Guild"}}) {
        Finish(Guilds().EditGuild({.guildAlias = alias}, guild.Type, false));
        // Before the text state is refreshed, even the name that will be refused is shown as
        // written.
        EXPECT_EQ(guild.Alias().AsWritten(), alias);
        Finish(Guilds().RefreshGuildTextState());
        EXPECT_EQ(guild.Alias().AsWritten(), shown);
        // The same number in both rounds: the first rename uses up one attempt, the refused one
        // takes none.
        EXPECT_EQ(guild.Texts()->AliasRemainingAttempts, renames - 1);
    }
}

TEST_F(GuildTest, WhoHasJoinedHasHisGuildAlsoWhenItsFirstFetchFails) {
    const std::int64_t owls = NewGuild(Ann, {.Alias = "Night Owls"});
    // Only the first fetch after joining fails, so the guild has to come from a later one that the
    // client makes by itself.
    Server.Faults.Refuse("accountGuildInfo", "500");
    Finish(Guilds().JoinGuild(owls));
    Play().WaitUntil("it has come", [&] { return Model().IsGuilded(); });
}

TEST_F(GuildTest, ASearchGivesTheMembersAsTheyWereLastSeen) {
    const std::int64_t owls = NewGuild(Ann, {.Alias = "Night Owls"});
    Finish(Guilds().FindGuild("Night Owls"));
    PutIntoGuild(NewPlayer("Cyd"), owls);
    // A separate object for the same guild is refreshed, so the second search shows whether its
    // members are shared: one at the first search, two now.
    Finish(Guilds().RefreshMembers(std::make_shared<PublicGuildInfo>(Social().Players, owls), false));
    EXPECT_EQ(Result(Guilds().FindGuild("Night Owls"))->MemberCount(), 2);
}

TEST_F(GuildTest, AKickIsToldOnceAndEndsTheChat) {
    JoinOwls();
    // Kept from before the kick, because the model no longer offers the channel afterwards.
    const auto channel = Chat().GuildChannel();
    int kicks = 0;
    Model().OnNews += [&] { ++kicks; };
    Kick(Ann, AccountId());
    Play().WaitUntil("the chat has told", [&] { return !Model().IsGuilded(); });
    // The chat has already told of the kick. The push brings the same news again and must not
    // raise the count to 2.
    DeliverPushes();
    EXPECT_EQ(kicks, 1);
    EXPECT_FALSE(Result(Social().GetManager<ChatManager>().SendMessage(channel, "Let me in")));
}

TEST_F(GuildTest, ANewRoleIsHisAlsoRightAfterAFetch) {
    JoinOwls();
    EXPECT_FALSE(Model().Guild()->CanEdit());
    AskAs<ChangeGuildRoleRequest>(Ann, {AccountId(), StandIn::Guild::OfficerRole});
    Play().WaitUntil("he may edit", [&] { return Model().Guild()->CanEdit(); });
    const auto fetches = [&] { return Server.Journal.Count("accountGuildInfo"); };
    // Read only after the first change has arrived, so that the one fetch allowed below belongs to
    // the transfer.
    const auto before = fetches();
    AskAs<TransferGuildMastershipRequest>(Ann, {AccountId()});
    Play().WaitUntil("he leads",
                     [&] { return Model().Guild()->HasPermission(GuildPermission::DeleteGuild); });
    EXPECT_EQ(fetches(), before + 1);
}

TEST_F(GuildTest, AnAnswerFromBeforeAKickDoesNotUndoIt) {
    const std::int64_t owls = JoinOwls();
    const auto asked = Server.Journal.Count("guildRoles");
    // The roles are the last thing a refresh asks for. Holding them keeps the refresh open with
    // its earlier answers, from before the kick, already in.
    Server.Faults.Hold("guildRoles");
    const auto refresh = Guilds().GetCurrentGuild({.IsForced = true});
    Play().WaitUntil("the last question is out", [&] { return Server.Journal.Count("guildRoles") > asked; });
    // The feature and the id's key are written in another case than elsewhere in these tests, and
    // the push must be understood all the same.
    Push({{"feature", "GUILD"}, {"action", "2"}, {"GuildId", std::to_string(owls)}});
    // Released after the push, so the old answer arrives last and would bring the guild back if it
    // were simply applied.
    Server.Faults.ReleaseAll();
    Finish(refresh);
    EXPECT_FALSE(Model().IsGuilded());
}

TEST_F(GuildTest, AfterAMoveNothingOfTheOldGuildReachesHim) {
    const std::int64_t owls = JoinOwls();
    const std::int64_t bob = NewPlayer("Bob");
    const std::int64_t larks = NewGuild(bob, {.Alias = "Early Larks"});
    Finish(Guilds().JoinGuild(larks));
    WaitForChannel();

    // All three name the guild he has left. Action 2, for one, would put him out if its id were
    // not compared with that of his present guild.
    for (const char* action : {"2", "3", "6"})
        Push({{"feature", "guild"},
              {"action", action},
              {"guildId", std::to_string(owls)},
              {"accountIdGuildMaster", std::to_string(Ann)}});
    PutIntoGuild(NewPlayer("Cy"), owls);
    Say(Ann, "Gone, is he?");
    // Sent after Ann's line, so that the check of what was heard has a later message to go by.
    EXPECT_TRUE(Result(Social().GetManager<ChatManager>().SendMessage(Chat().GuildChannel(), "Hello")));

    ASSERT_TRUE(Model().IsGuilded());
    EXPECT_EQ(Chat().GuildChannelId, fmt::format("guild-{}", larks));
    EXPECT_EQ(Model().Guild()->GuildMaster()->AccountId, bob);
    // Bob and the player; Cy went into the old guild and must not be counted here.
    EXPECT_EQ(Model().Guild()->MemberCount(), 2);
    EXPECT_THAT(Heard(), ElementsAre("Hello"));
}

TEST_F(GuildTest, APushedInvitationLastsThreeDaysAndAnUnreadableOneIsDropped) {
    const std::int64_t owls = NewGuild(Ann, {.Alias = "Night Owls"});
    StandIn::Notification invitation{{"feature", "guild"},
                                     {"action", "1"},
                                     {"guildId", std::to_string(owls)},
                                     {"accountIdSender", std::to_string(Ann)},
                                     {"timestamp", "soon"}};
    // "soon" is no number, so this push has to vanish without leaving an invitation.
    Push(invitation);
    const std::int64_t now = StartOfTime + 3'600'000;
    invitation["timestamp"] = std::to_string(now);
    Push(invitation);
    // The same invitation twice must still give a single entry.
    Push(invitation);
    Finish(Guilds().FindGuild(owls));
    ASSERT_EQ(Model().Invitations().size(), 1u);
    // Three days of 86'400'000 ms make 259'200'000, counted from the time in the push.
    EXPECT_EQ(Model().Invitations()[0].ExpirationDateInMillis, now + 259'200'000);
    // The invitation exists only as a push, so the server does not know it. The client has to drop
    // it on that answer, or it would be offered again and again.
    EXPECT_EQ(Result(Guilds().AcceptGuildInvite(Model().Invitations()[0])),
              AcceptGuildInviteResponse::FailureReasonCode::InvitationNotFound);
    EXPECT_TRUE(Model().Invitations().empty());
}

TEST_F(GuildTest, AChatThatDropsAgainAndAgainComesBackWithoutRepeats) {
    JoinOwls();
    auto& chat = Social().GetManager<ChatManager>();
    std::vector<std::string> said;
    for (int drop = 0; drop < 4; ++drop) {
        const auto subscriptions = Server.Journal.Count("c.fsc");
        // Even rounds are cut by the server and odd ones by the client, so both ways back are
        // taken twice.
        drop % 2 == 0 ? Server.HangUp(StandIn::ServerKind::Chat) : chat.Disconnect();
        Play().WaitUntil("it is back", [&] {
            // A connection alone is not enough: the new subscription and the channel must be there
            // as well before a message can be sent.
            return Server.Journal.Count("c.fsc") > subscriptions && chat.IsConnected() &&
                   Chat().GuildChannel();
        });
        EXPECT_TRUE(Result(chat.SendMessage(Chat().GuildChannel(), said.emplace_back(std::to_string(drop)))));
    }
    EXPECT_EQ(Heard(), said);
}

TEST_F(GuildTest, WhoeverComesBackReadsWhatWasWrittenMeanwhile) {
    const std::int64_t owls = JoinOwls();
    Say(Ann, "Don't go");
    Play().WaitUntil("he hears her", [&] { return Heard().size() == 1; });
    Finish(Guilds().QuitGuild());
    Say(Ann, "Why did he leave?");
    PutIntoGuild(AccountId(), owls);
    EnterGuild();
    // Two, not three: the first line is read again with the history but not repeated, and the one
    // written in his absence is added.
    Play().WaitUntil("he has read all", [&] { return Heard().size() == 2; });
}

TEST_F(GuildTest, WhatWasWrittenWhileHeWasCutOffFollows) {
    JoinOwls();
    auto& chat = Social().GetManager<ChatManager>();
    std::vector<std::string> said;
    // Compares the whole list in order. The channel is looked for first, as it may be missing
    // while the chat is cut off.
    const auto hasHeardAll = [&] { return Chat().GuildChannel() && Heard() == said; };
    for (const bool byServer : {true, false}) {
        // Both rounds use the same words, so repeats cannot be told by their text. In the end
        // there must be 2 times 46, or 92, messages.
        Say(Ann, said.emplace_back("Still there?"));
        Play().WaitUntil("he hears her", hasHeardAll);
        Play().Wait(1);
        byServer ? Server.HangUp(StandIn::ServerKind::Chat) : chat.Disconnect();
        // More than a page.
        for (int line = 0; line < 45; ++line)
            Say(Ann, said.emplace_back(fmt::format("Line {}", line)));
        Play().WaitUntil("he has caught up", hasHeardAll);
        Play().Wait(1);
    }
}

TEST_F(GuildTest, WhoIsThrownOutWhileHeIsCutOffIsOut) {
    JoinOwls();
    Play().Wait(11);
    Server.HangUp(StandIn::ServerKind::Chat);
    // The chat is down at this moment, so the news has to reach him by another way or when it
    // returns.
    Kick(Ann, AccountId());
    Play().WaitUntil("he knows", [&] { return !Model().IsGuilded(); });
    EXPECT_EQ(Model().TakeNews().size(), 0u) << "The town has told him.";
}

TEST_F(GuildTest, TheChatOutlastsTheSessionThatItBeganIn) {
    JoinOwls();
    const auto subscriptions = Server.Journal.Count("c.fsc");
    // Without a kind, this ends the game's session and not the chat's connection.
    Server.HangUp();
    Play().WaitUntil("he is told", [&] { return !Popups.Modals.empty(); });
    Popups.Confirm();
    Play().Wait(90);
    EXPECT_TRUE(Social().GetManager<ChatManager>().IsConnected());
    // An unchanged count proves that the chat was never set up anew, not just that it is connected
    // again.
    EXPECT_EQ(Server.Journal.Count("c.fsc"), subscriptions);
}

TEST_F(GuildTest, OldNewsChangesNothing) {
    const std::int64_t owls = JoinOwls();
    const std::int64_t bob = NewPlayer("Bob");
    PutIntoGuild(bob, owls);
    Play().WaitUntil("Bob is in", [&] { return Model().Guild()->MemberCount() == 3; });
    Kick(Ann, bob);
    Play().WaitUntil("Bob is out", [&] { return Model().Guild()->MemberCount() == 2; });
    const auto tell = [&](const char* action, std::int64_t sent) {
        Push({{"feature", "guild"},
              {"action", action},
              {"guildId", std::to_string(owls)},
              {"newMemberAccountId", std::to_string(bob)},
              {"timestamp", std::to_string(sent)}});
    };
    // Dated before he joined. The same action does put him out in the test of the kick that
    // overtakes an answer.
    tell("2", StartOfTime);
    EXPECT_TRUE(Model().IsGuilded());
    // Announces Bob as a new member although he has been put out again. The wait leaves time for a
    // wrong count to show.
    tell("5", StartOfTime + 3'600'000);
    Play().Wait(11);
    EXPECT_EQ(Model().Guild()->MemberCount(), 2);
}

TEST_F(GuildTest, OthersAreAskedForAgainAfterSomeMinutes) {
    JoinOwls();
    // Fills the client's memory with the name "Ann" before the server changes it.
    Finish(Guilds().RefreshMembers(Model().Guild(), false));
    Server.Run(0, [&](StandIn::Call& call) { StandIn::SetAlias(call, Ann, "Anna"); });
    const auto alias = [&] {
        Finish(Guilds().RefreshMembers(Model().Guild(), false));
        return Social().Players.GetPlayer(Ann)->Alias().AsWritten();
    };
    const auto questions = Server.Journal.Count("cachedAccountGamerIds");
    EXPECT_EQ(alias(), "Ann");
    // The old name was given from memory, without a question to the server; six minutes later it
    // is asked for again.
    EXPECT_EQ(Server.Journal.Count("cachedAccountGamerIds"), questions);
    PassTime(std::chrono::minutes(6));
    EXPECT_EQ(alias(), "Anna");
}

TEST_F(GuildTest, TheNamesOfALongHistoryComeInBatchesAndAMuteOutlastsARestart) {
    const std::int64_t owls = NewGuild(Ann, {.Alias = "Night Owls"});
    PutIntoGuild(AccountId(), owls);
    std::vector<std::int64_t> strangers(130);
    std::iota(strangers.begin(), strangers.end(), 500);
    // With 130 strangers, 500 to 629, Ann is the 131st. As the last in the list, she shows that
    // its end is fetched too.
    strangers.push_back(Ann);
    Finish(GamerIds().GetGamerIds(strangers));
    EXPECT_EQ(Server.Journal.Count("cachedAccountGamerIds"), 2u);
    // No player has this id, and such a one gets the default name.
    EXPECT_EQ(Social().Players.GetPlayer(500)->Alias().AsWritten(), "New Hero");
    EXPECT_EQ(Social().Players.GetPlayer(Ann)->GamerId().AsWritten(), "Ann#0001");
    EXPECT_GT(Social().Players.GetPlayer(Ann)->Power(*Get<IDatabaseService>()), 0);

    Play().Wait(1);
    Say(Ann, "Hoot");
    Chat().AddToMuteList(*Social().Players.GetPlayer(Ann));
    // Starts the game again, so the mute has to come from what was stored. The message itself is
    // still there and is only hidden.
    Start();
    WaitForChannel();
    ASSERT_THAT(Heard(), ElementsAre("Hoot"));
    EXPECT_FALSE(Chat().IsVisible(Chat().GuildChannel()->Messages().back()));
}

TEST_F(GuildTest, RaidPointsGoByRankAndOtherGuildsAreScoredByWhatTheyPublish) {
    const std::int64_t owls = JoinOwls();
    // Ann deals 3600 + 6000 + 50 = 9650 and the player 2400 + 6000 = 8400, yet both get 160
    // points: the damage itself does not count.
    HitBoss(Ann, 3600);
    HitBoss(AccountId(), 2400);
    HitBoss(Ann, 6000);
    Play().Wait(1);
    HitBoss(AccountId(), 6000);
    HitBoss(Ann, 50);

    const auto raids = Get<GuildService>();
    Finish(raids->GetGuildStorage(true));
    EXPECT_EQ(Social().LocalPlayer()->GuildPoints, 160);
    EXPECT_EQ(Social().Players.GetPlayer(Ann)->GuildPoints, 160);
    // The sum of its members' points, 160 + 160.
    EXPECT_EQ(Model().Guild()->GuildScore, 320);
    EXPECT_EQ(raids->RaidModel.History().size(), 1u);
    EXPECT_EQ(raids->GetRewardToClaim(), raids->GetActiveRaidBossEvent()->TrackingId);

    // Both guilds come from a search, so their scores cannot be taken from the player's own model.
    // The one that never fought must get 0.
    const GuildList guilds{Result(Guilds().FindGuild(NewGuild(NewPlayer("Bob"), {.Alias = "Never Fought"}))),
                           Result(Guilds().FindGuild(owls))};
    Finish(raids->UpdateScores(guilds));
    EXPECT_EQ(std::pair(guilds[0]->GuildScore, guilds[1]->GuildScore), std::pair(0L, 320L));
}

TEST_F(GuildTest, TheStorageIsFetchedAtMostEveryTenSeconds) {
    const auto raids = Get<GuildService>();
    const auto fetches = [&] { return Server.Journal.Count("hv.guild.getBossStorage"); };
    Finish(raids->GetGuildStorage(false));
    // One in all since the game began: if the start has already fetched the storage, this call
    // must not do so again.
    EXPECT_EQ(fetches(), 1u);
    // Just over the ten seconds, so the next call may ask again even though it is not forced.
    Play().Wait(11);
    Finish(raids->GetGuildStorage(false));
    EXPECT_EQ(fetches(), 2u);
}

}  // namespace
}  // namespace Havrel
