/*
 * Plays what happens around a guild's membership: founding, searching, joining, inviting, roles,
 * renaming, kicking and disbanding. One program runs at a time, so other people act through AskAs,
 * Say, Kick or Server.Run, and what they do reaches the game by pushes, by a forced fetch or at
 * the next start. Many tests hold a server command, let something else happen and then release it,
 * to bring answers and events into an awkward order. The order of Hold, action and ReleaseAll
 * therefore carries the meaning of these tests.
 */
#include <functional>
#include <gmock/gmock.h>

#include "backend/services/guilds/members/AcceptJoinGuildRequest.h"
#include "backend/services/guilds/members/ChangeGuildRoleRequest.h"
#include "backend/services/guilds/members/RefuseJoinGuildRequest.h"
#include "backend/services/guilds/profile/DeleteGuildRequest.h"
#include "data/SocialConfig.h"
#include "game/features/guild/browser/FindGuildController.h"
#include "game/services/notifications/DeviceNotifications.h"
#include "game/services/notifications/device/PolledPushService.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/game/features/guild/kit/GuildScreen.h"

namespace Havrel {
namespace {

using namespace WebServices;
using testing::HasSubstr;

class Membership : public GuildScreen {
protected:
    /// One program runs at a time: the other player's files wait beside the device's.
    void SwapDevices() {
        // The program has to end before its files are moved. The three renames exchange the two
        // folders by way of "aside", which is free again afterwards. At the first call "other" is
        // created empty, so the next start is that of a new player; a second call brings the first
        // player back.
        Quit();
        const auto aside = Device().parent_path() / "aside", other = Device().parent_path() / "other";
        std::filesystem::create_directories(other);
        std::filesystem::rename(Device(), aside);
        std::filesystem::rename(other, Device());
        std::filesystem::rename(aside, other);
    }

    void TakeName(std::string alias) {
        Write("ChangeGamerIdPopupView/Alias/Input", std::move(alias));
        Play().Tap("ChangeGamerIdPopupView/Confirm");
    }
};

// Ann founds a closed guild, Bob applies, Ann accepts and promotes him, both write, and Bob is
// thrown out. The players take turns on one machine, so each section begins with a swap and a
// start.
TEST_F(Membership, TwoPlayersFromTheFoundingToTheKick) {
    Start();
    const std::int64_t ann = AccountId();
    // The price and the funds are read before the founding, so that the end of this section can
    // tell whether it was paid exactly once.
    const auto price = Guilds().Purchase.CreationPrice();
    const std::int64_t funds = Amount(price.ResourceUid);
    OpenHall();
    Picture("unguilded");
    Play().Tap("Main/Find");
    Play().WaitFor("Browser/Guilds/GuildEntry");
    Picture("browser");
    Play().Tap("Browser/Create");
    TakeName("Ann");
    Play().Type("GuildEditView/Alias/Input", "Early Larks");
    Play().Type("GuildEditView/Description/Input", "Up before the sun.");
    // Makes the guild a closed one. Bob's attempt to join then becomes a request that Ann has to
    // accept.
    Play().Tap("GuildEditView/Closed");
    Play().Tap("GuildEditView/EditIcon");
    Play().Tap("ChangeGuildIconPopupView/Next");
    Picture("crest");
    Play().Tap("ChangeGuildIconPopupView/Confirm");
    Picture("editor");
    Server.Faults.Hold("createGuild");
    Play().Tap("GuildEditView/Confirm");
    // The founding is still held, so this second tap falls into the wait. It goes to a point on
    // the screen, and the journal must show a single createGuild afterwards.
    Play().TapAt(Play().CenterOf("GuildEditView/Confirm"));
    Play().Back();
    // Back during the wait asks whether the form should be given up. The guild's arrival settles
    // that question, so the popup must go without an answer.
    Play().WaitFor("ModalTwoChoicesPopupView");
    Server.Faults.ReleaseAll();
    EXPECT_EQ(Shown("GuildWelcomePopupView/Name"), "Early Larks");
    EXPECT_FALSE(Play().Sees("ModalTwoChoicesPopupView")) << "there is nothing to be discarded any more";
    Picture("welcome");
    Play().Tap("GuildWelcomePopupView/Confirm");
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Early Larks");
    EXPECT_EQ(Model().Guild()->IconId, 1);
    EXPECT_EQ(Server.Journal.Count("createGuild"), 1u);
    EXPECT_EQ(Amount(price.ResourceUid), funds - price.Cost);

    SwapDevices();
    Start();
    const std::int64_t bob = AccountId();
    // The rest needs two accounts. If the swap had left the same player in place, nothing below
    // would mean anything, so the test stops here.
    ASSERT_NE(bob, ann);
    OpenHall();
    Play().Tap("Main/Find");
    Play().Type("Browser/Name", "Early Larks");
    Play().Tap("Browser/Submit");
    ExpectShown("Browser/Guilds/Alias", {"Early Larks"});
    Play().Tap("Browser/Guilds/GuildEntry");
    ExpectShown("Profile/Members/Alias", {"Ann"});
    Picture("other-guild");
    Play().Tap("Profile/Join");
    TakeName("Bob");
    // Two popups follow one another: the question whether to join, and then the word on what has
    // become of it.
    Dismiss();
    Dismiss();
    // Declines the offer of notifications, which comes after a request to a guild.
    // WhoFirstAsksAGuildMayHearOfItsAnswerByPush takes it up instead.
    Play().Tap("LocalNotificationPopupView/Refuse");
    Play().WaitUntilGone("Profile/Join");
    Play().Back();
    ExpectShown("Browser/SentRequests/Alias", {"Early Larks"});

    SwapDevices();
    Start();
    OpenHall();
    Play().Tap("Main/Info");
    ExpectShown("Profile/JoinRequests/Alias", {"Bob"});
    Picture("request");
    Play().Tap("Profile/JoinRequests/Accept");
    ExpectShown("Profile/Members/Alias", {"Ann", "Bob"});
    Play().WaitUntilGone("Profile/JoinRequests");
    Choose("Bob", "Promote");
    EXPECT_THAT(Dismiss(), HasSubstr("Officer"));
    Play().Back();
    OpenChat();
    Send("Welcome!");
    ExpectShown("Chat/OwnBubble/Text", {"Welcome!"});

    SwapDevices();
    Start();
    // Bob was accepted while his program wasn't running, so the welcome awaits him at the start.
    Play().Tap("GuildWelcomePopupView/Confirm");
    OpenHall();
    Play().Tap("Main/Info");
    ExpectShown("Profile/Members/Alias", {"Ann", "Bob"});
    Play().Back();
    OpenChat();
    Send("Glad to be here. When do we go for the boss? I have energy for five fights.");
    // Ann's program is at rest, so the server speaks in her name.
    Say(ann, "Now.");
    ExpectShown("Chat/Bubble/Text", {"Welcome!", "Now."});
    Play().WaitFor("Chat/OwnBubble");
    EXPECT_THAT(AllShown("Chat/ChatSystemEntry/Text"),
                testing::ElementsAre("Bob has joined.", "Bob has been promoted to Officer."));
    Picture("chat");
    // Ann's message and Bob's own must be told apart: of the three in the chat, one bubble is his.
    EXPECT_EQ(Play().Count("Chat/OwnBubble"), 1);

    Kick(ann, bob);
    Play().WaitFor("ModalConfirmPopupView");
    // The popup is up already when the push brings the same news a second time. After it has been
    // dismissed, no second popup may follow.
    DeliverPushes();
    EXPECT_EQ(Dismiss(), "You are no longer a member of Early Larks.");
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    EXPECT_FALSE(Play().Sees("GuildView/Chat"));
    Play().WaitFor("Main/Find");
    // The kick has closed the chat and the profile beneath it as well, so a single Back must lead
    // from the hall to the hub.
    Play().Back();
    Play().WaitUntil("one step leads to the hub",
                     [&] { return Ways()->IsContextActive(ContextId::MainHub); });
}

// The offer of notifications comes with the first request to a guild. Once it is accepted, the
// second request must pass without it.
TEST_F(Membership, WhoFirstAsksAGuildMayHearOfItsAnswerByPush) {
    StartAs("Robin");
    OpenHall();
    Play().Tap("Main/Find");
    const auto ask = [&](const std::string& alias) {
        // The leader is named after the guild's second word. The first words have five letters, so
        // substr(6) skips word and blank: "Early Larks" gives "Larks", "Night Watch" gives
        // "Watch".
        NewGuild(NewPlayer(alias.substr(6)), {.Alias = alias, .Type = GuildType::Closed});
        Write("Browser/Name", alias);
        Play().Tap("Browser/Submit");
        ExpectShown("Browser/Guilds/Alias", {alias});
        Play().Tap("Browser/Guilds/GuildEntry");
        Play().Tap("Profile/Join");
        Dismiss();
        Dismiss();
    };
    ask("Early Larks");
    Play().WaitFor("LocalNotificationPopupView");
    Picture("notifications");
    Play().Tap("LocalNotificationPopupView/Accept");
    // Following a topic is the sign that the acceptance has taken effect, and not merely that the
    // popup has closed.
    Play().WaitUntil("it follows a topic", [&] { return !Get<PolledPushService>()->Topics.empty(); });
    Play().Back();
    ask("Night Watch");
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("LocalNotificationPopupView"));
}

// Another officer takes Dee in while the request still stands in Robin's list. His own acceptance
// then comes too late, and that must pass without a message.
TEST_F(Membership, TwoOfficersMayAcceptTheSameRequest) {
    StartInGuild(true);
    const std::int64_t dee = NewPlayer("Dee");
    // The guild is closed on the server first, as Dee's attempt would otherwise make her a member
    // at once and not leave a request.
    Server.Run(0, [&](StandIn::Call& call) { StandIn::FindGuild(call, Larks)->Type = GuildType::Closed; });
    AskAs<JoinGuildRequest>(dee, {Larks});
    DeliverPushes();
    OpenHall();
    Play().Tap("Main/Info");
    ExpectShown("Profile/JoinRequests/Alias", {"Dee"});
    // The acceptance is held and Dee is made a member first, so by the time it is answered there
    // is no request left to accept.
    Server.Faults.Hold("acceptJoinGuildRequest");
    PutIntoGuild(dee, Larks);
    Play().Tap("Profile/JoinRequests/Accept");
    Server.Faults.ReleaseAll();
    Play().WaitUntilGone("Profile/JoinRequests");
    // Gives an error popup the time to come up before its absence is checked.
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    EXPECT_THAT(AllShown("Profile/Members/Alias"), testing::Contains("Dee"));
}

// Keeps the guild's profile open throughout, while invitations go out, requests come in and the
// leadership changes hands. The lists must follow without being opened anew.
TEST_F(Membership, AnInvitationIsSentByNameAndARequestComesWhileTheListIsOpen) {
    StartInGuild(true);
    NewPlayer("Cyd");
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Invite");
    Play().Type("PlayerSearchPopupView/Tag", "0001");
    // "Nobody" isn't found, and "ann" is already a member. The latter also shows that upper and
    // lower case don't matter, since her name is Ann.
    for (const auto& [alias, warning] : {std::pair("Nobody", "No"), {"ann", "already"}}) {
        Write("PlayerSearchPopupView/Alias", alias);
        Play().Tap("PlayerSearchPopupView/Invite");
        EXPECT_THAT(Shown("PlayerSearchPopupView/Warning"), HasSubstr(warning));
    }
    Picture("invite");
    // Written in the wrong case on purpose; the popup must answer with the name as its owner
    // writes it.
    Write("PlayerSearchPopupView/Alias", "cYD");
    Play().Tap("PlayerSearchPopupView/Invite");
    EXPECT_EQ(Shown("ModalConfirmPopupView/Title"), "Cyd#0001");
    Dismiss();
    ExpectShown("Profile/Invited/Alias", {"Cyd"});

    AskAs<JoinGuildRequest>(NewPlayer("Dee"), {Larks});
    // The request was made on the server. The push is what tells the open screen of it.
    DeliverPushes();
    ExpectShown("Profile/JoinRequests/Alias", {"Dee"});
    Play().Tap("Profile/JoinRequests/Decline");
    Play().WaitUntilGone("Profile/JoinRequests");

    Play().Tap("Profile/Members/PlayerEntry[1]");
    Picture("menu");
    Play().Back();
    // Leaves the menu by Back and opens it again, to show that closing it this way doesn't block
    // the row.
    Play().WaitUntilGone("Menu/Profile");
    Play().Tap("Profile/Members/PlayerEntry[1]");
    Play().Tap("Menu/Profile");
    Play().WaitFor("GuildPlayerProfileView");
    Picture("player");
    // She is a member already, so her profile has no invitation to offer.
    EXPECT_FALSE(Play().Sees("GuildPlayerProfileView/Invite"));
    Play().Back();
    Play().WaitUntilGone("GuildPlayerProfileView");
    // Another request is put into the list on purpose: the handover must take it out of his sight
    // along with the Edit button.
    AskAs<JoinGuildRequest>(NewPlayer("Eve"), {Larks});
    DeliverPushes();
    ExpectShown("Profile/JoinRequests/Alias", {"Eve"});
    Choose("Ann", "Transfer");
    Dismiss();
    Play().WaitUntilGone("Profile/Edit");
    EXPECT_FALSE(Play().Sees("Profile/JoinRequests"));
    // He can quit now that Ann leads the guild.
    Play().Tap("Profile/Quit");
    Dismiss();
    Play().WaitFor("Main/Find");
}

// The browser stays open when the player turns out to have a guild, but it must no longer offer to
// found one.
TEST_F(Membership, WhoIsTakenInWhileHeLooksForAGuildIsNotOfferedToFoundOne) {
    StartAs("Robin");
    OpenHall();
    Play().Tap("Main/Find");
    Play().WaitFor("Browser/Create");
    PutIntoGuild(AccountId(), NewGuild(NewPlayer("Ann"), {.Alias = "Early Larks"}));
    // He was put into the guild on the server, and the game learns of it by this forced fetch.
    Finish(Guilds().GetCurrentGuild({.IsForced = true, .FromUserAction = true}));
    EXPECT_FALSE(Play().Sees("Browser/Create"));
    EXPECT_TRUE(Play().Sees("Browser"));
}

// A request that comes while the player is in the town must light the guild's badge there.
TEST_F(Membership, TheTownTellsOfARequest) {
    Server.Run(0, [](StandIn::Call& call) { StandIn::ScheduleOf(call).Remove("raid-korvash"); });
    StartInGuild(true);
    Server.Run(0, [&](StandIn::Call& call) { StandIn::FindGuild(call, Larks)->Type = GuildType::Closed; });
    // The visit to the hall and the chat clears what might light the badge for other reasons. The
    // raid was taken off the schedule for the same purpose.
    OpenHall();
    OpenChat();
    GoTo(ContextId::MainHub);
    DeliverPushes();
    Play().Wait(12);
    // An ASSERT, because a badge that is lit before the request would make the wait at the end
    // succeed for nothing.
    ASSERT_FALSE(Play().Sees("MainHubView/Guild/Badge"));
    AskAs<JoinGuildRequest>(NewPlayer("Dee"), {Larks});
    DeliverPushes();
    Play().WaitFor("MainHubView/Guild/Badge");
}

TEST_F(Membership, TheFirstPlayerFindsPeopleWhoPlay) {
    StartAs("Robin");
    OpenHall();
    Play().Tap("Main/Find");
    Play().WaitFor("Browser/Guilds/GuildEntry");
    // Suggested guilds must look lived in: none of those shown has a score of 0.
    EXPECT_THAT(AllShown("Browser/Guilds/Score"), testing::Not(testing::Contains("0")));
    Play().Type("Browser/Name", "Harbour Watch");
    Play().Enter();
    ExpectShown("Browser/Guilds/Alias", {"Harbour Watch"});
    Play().Tap("Browser/Guilds/GuildEntry");
    Play().WaitFor("Profile/Members/PlayerEntry");
    // The figures can come after the rows, so each kind is waited for. An empty list would count
    // no zeros either, which is why a PlayerEntry is awaited first.
    for (const char* const figure : {"Power", "Score"}) {
        Play().WaitUntil(fmt::format("the members have their {}", figure), [&] {
            return std::ranges::count(AllShown(fmt::format("Profile/Members/{}", figure)), "0") == 0;
        });
    }
    Picture("residents");
}

// Sets two closed doors side by side: a full guild without a Join button, and a closed one that an
// invitation opens.
TEST_F(Membership, AFullGuildTakesNobodyAndAnInvitationOpensAClosedOne) {
    StartAs("Robin");
    Ann = NewPlayer("Ann");
    NewGuild(Ann, {.Alias = "Early Larks", .Type = GuildType::Closed});
    AskAs<SendGuildInviteByGamerId>(Ann, {"Robin#0001"});
    HitBoss(Ann, 6000);
    // The invitation exists on the server, but the game has not fetched it yet. The badge comes
    // with the forced fetch that follows.
    EXPECT_FALSE(Play().Sees("MainHubView/Guild/Badge"));
    Finish(Guilds().GetCurrentGuild({.IsForced = true}));
    Play().WaitFor("MainHubView/Guild/Badge");
    OpenHall();
    EXPECT_EQ(Shown("Main/Find/Blip"), "1");
    Picture("invitation");
    Play().Tap("Main/Find");
    // Ann's 6000 against the boss appear as a score of 100.
    ExpectShown("Browser/Invitations/Score", {"100"});
    // A closed guild's type would mislead here, as the invited player can enter regardless; so the
    // row leaves it out.
    EXPECT_FALSE(Play().Sees("Browser/Invitations/Type"));
    Play().Type("Browser/Name", "Ember Court");
    Play().Enter();
    ExpectShown("Browser/Guilds/Alias", {"Ember Court"});
    Picture("invited");
    Play().Tap("Browser/Guilds/GuildEntry");
    // All 25 places are taken, so the profile offers no way to join.
    EXPECT_EQ(Shown("Profile/MemberCount"), "25/25");
    EXPECT_FALSE(Play().Sees("Profile/Join"));
    Play().WaitFor("Profile/Members/Title");
    EXPECT_THAT(AllShown("Profile/Members/Alias"), testing::Not(testing::Contains("New Hero")));
    Picture("full");

    Play().Back();
    // The invitation leads straight to the welcome, with no request in between, although the guild
    // is closed.
    Play().Tap("Browser/Invitations/Accept");
    Play().Tap("GuildWelcomePopupView/Confirm");
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Early Larks");
}

// Nothing is fetched by the player's own hand here: invitation, acceptance and promotion must each
// change the screen that is open.
TEST_F(Membership, WhatOthersDoComesThroughThePushServiceToTheOpenScreen) {
    StartAs("Robin");
    Finish(EnableDeviceNotifications(AppContext::Binder()));
    // The topic must be followed before the others act, or their news would have nowhere to go.
    Play().WaitUntil("it follows a topic", [&] { return !Get<PolledPushService>()->Topics.empty(); });
    Ann = NewPlayer("Ann");
    Larks = NewGuild(Ann, {.Alias = "Early Larks", .Type = GuildType::Closed});
    const std::int64_t cyd = NewPlayer("Cyd");
    NewGuild(cyd, {.Alias = "Old Crows"});
    OpenHall();
    Play().Tap("Main/Find");
    AskAs<SendGuildInviteByGamerId>(cyd, {"Robin#0001"});
    ExpectShown("Browser/Invitations/Alias", {"Old Crows"});
    Play().Tap("Browser/Invitations/Decline");
    Play().WaitUntilGone("Browser/Invitations");
    Play().Back();

    // Sends the player's request past the screen, directly to the server. Ann's acceptance then
    // names him by his account in accountIdSenders.
    AskAs<JoinGuildRequest>(AccountId(), {Larks});
    AcceptJoinGuildBody acceptance;
    acceptance.accountIdSenders.AddRange(std::vector{AccountId()});
    AskAs<AcceptJoinGuildRequest>(Ann, acceptance);
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Early Larks");

    Play().Tap("Main/Info");
    // A plain member can't invite. The button has to appear in the open profile as soon as Ann
    // makes him an officer.
    EXPECT_FALSE(Play().Sees("Profile/Invite"));
    AskAs<ChangeGuildRoleRequest>(Ann, {AccountId(), StandIn::Guild::OfficerRole});
    Play().WaitFor("Profile/Invite");
}

// The same closed guild can be reached by the list of invitations or by a search. On this second
// way too the invitation counts: Join leads to the welcome and not to a request.
TEST_F(Membership, AnInvitationAlsoCountsWhereTheGuildWasLookedUp) {
    StartAs("Robin");
    Ann = NewPlayer("Ann");
    NewGuild(Ann, {.Alias = "Early Larks", .Type = GuildType::Closed});
    AskAs<SendGuildInviteByGamerId>(Ann, {"Robin#0001"});
    Finish(Guilds().GetCurrentGuild({.IsForced = true}));
    OpenHall();
    Play().Tap("Main/Find");
    Play().Type("Browser/Name", "Early Larks");
    Play().Enter();
    ExpectShown("Browser/Guilds/Alias", {"Early Larks"});
    Play().Tap("Browser/Guilds/GuildEntry");
    Play().Tap("Profile/Join");
    Play().Tap("GuildWelcomePopupView/Confirm");
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Early Larks");
}

// The decision falls while the program isn't running, and the player must be told at the next
// start. A refusal and an acceptance are tried in turn, and the second request shows that a
// refusal doesn't bar another.
TEST_F(Membership, AnApplicantHearsWhatOthersHaveDecidedWhileHeWasAway) {
    StartAs("Robin");
    Ann = NewPlayer("Ann");
    Larks = NewGuild(Ann, {.Alias = "Early Larks", .Type = GuildType::Closed});
    const auto ask = [&] {
        Finish(Guilds().RequestJoinGuild(Result(Guilds().FindGuild(Larks))));
        // The account is read before Quit, because afterwards no program is there to ask.
        const std::int64_t robin = AccountId();
        Play().Wait(1);
        Quit();
        return robin;
    };
    RefuseJoinGuildBody refusal;
    // ask() is called while the list is filled, so the program has already ended when the refusal
    // is sent in the next step.
    refusal.accountIdSenders.AddRange(std::vector{ask()});
    AskAs<RefuseJoinGuildRequest>(Ann, refusal);
    Start();
    EXPECT_EQ(Dismiss(), "Early Larks has declined your request.");

    AcceptJoinGuildBody acceptance;
    acceptance.accountIdSenders.AddRange(std::vector{ask()});
    AskAs<AcceptJoinGuildRequest>(Ann, acceptance);
    Start();
    EXPECT_EQ(Shown("GuildWelcomePopupView/Name"), "Early Larks");
    Picture("accepted");
    Play().Tap("GuildWelcomePopupView/Confirm");
    // The welcome belongs to one start: having been confirmed, it must not return at the next.
    Start();
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("GuildWelcomePopupView"));
}

// The player is filling in the form for a guild of his own when his earlier request is granted,
// and the game hasn't heard of it yet.
TEST_F(Membership, WhoFoundsAGuildJustAfterAnotherHasTakenHimInIsWelcomedThere) {
    StartAs("Robin");
    Larks = NewGuild(NewPlayer("Ann"), {.Alias = "Early Larks", .Type = GuildType::Closed});
    Finish(Guilds().RequestJoinGuild(Result(Guilds().FindGuild(Larks))));
    OpenHall();
    Play().Tap("Main/Find");
    Play().Tap("Browser/Create");
    Play().Type("GuildEditView/Alias/Input", "Late Larks");
    // Takes him in on the server after the form has been opened. Confirming it can't found a guild
    // any more and must lead to the welcome of the one that has him, without an error.
    PutIntoGuild(AccountId(), Larks);
    Play().Tap("GuildEditView/Confirm");
    EXPECT_EQ(Shown("GuildWelcomePopupView/Name"), "Early Larks");
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    Play().Tap("GuildWelcomePopupView/Confirm");
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Early Larks");
}

// Thrown out twice: first in the town, then in the hall with a popup of the raid open above it.
TEST_F(Membership, WhoIsThrownOutHearsItInTheTownAndNothingOfTheGuildStaysOpen) {
    StartInGuild(false);
    Kick(Ann, AccountId());
    EXPECT_EQ(Dismiss(), "You are no longer a member of Early Larks.");

    // Taken in again, so that the second kick finds him a member. EnterGuild comes before the hall
    // is opened.
    PutIntoGuild(AccountId(), Larks);
    EnterGuild();
    OpenHall();
    Play().Tap("Raid/RaidInfo");
    Play().WaitFor("RaidBossInfoPopupView");
    Kick(Ann, AccountId());
    EXPECT_EQ(Dismiss(), "You are no longer a member of Early Larks.");
    // The popup belongs to the guild's raid and must not outlast the membership.
    EXPECT_FALSE(Play().Sees("RaidBossInfoPopupView"));
}

// An officer loses his role while he is editing. The form must tell him and leave his words in the
// field.
TEST_F(Membership, WhoCanNoLongerSaveTheFormIsToldAndKeepsHisText) {
    StartInGuild(false);
    AskAs<ChangeGuildRoleRequest>(Ann, {AccountId(), StandIn::Guild::OfficerRole});
    // The role was changed on the server. Edit isn't offered before the game has heard of it.
    Play().WaitUntil("he may edit", [&] { return Model().Guild()->CanEdit(); });
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Edit");
    Write("GuildEditView/Description/Input", "Up late.");
    // Changes the role in the server's data alone, so the game still takes him for an officer and
    // lets him send the form.
    Server.Run(0, [&](StandIn::Call& call) {
        StandIn::FindGuild(call, Larks)->FindMember(AccountId())->RoleId = StandIn::Guild::MemberRole;
    });
    Play().Tap("GuildEditView/Confirm");
    Play().Wait(5);
    EXPECT_THAT(Dismiss(), HasSubstr("didn't work"));
    // The field is read after the message has been dismissed, to be sure that neither the failure
    // nor the popup has reset it.
    EXPECT_EQ(Play().Get("GuildEditView/Description/Input").GetComponent<InputField>()->Text(), "Up late.");
}

TEST_F(Membership, AChildWhoChangesTheCrestLeavesTheTextsThatHeIsNotShown) {
    // Set before Start, so that the game asks for the age with this answer in place.
    Popups.IsOfAge = false;
    Start();
    Ann = NewPlayer("Ann");
    Larks = NewGuild(Ann, {.Alias = "Early Larks", .Description = "Up before the sun."});
    PutIntoGuild(AccountId(), Larks);
    // The account is captured by value, so it is read from the game before the server runs the
    // lambda.
    Server.Run(0, [&, child = AccountId()](StandIn::Call& call) {
        StandIn::FindGuild(call, Larks)->FindMember(child)->RoleId = StandIn::Guild::OfficerRole;
    });
    Finish(Guilds().GetCurrentGuild({.IsForced = true}));
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Edit");
    Play().Tap("GuildEditView/EditIcon");
    Play().Tap("ChangeGuildIconPopupView/Next");
    Play().Tap("ChangeGuildIconPopupView/Confirm");
    Picture("child-edits");
    Play().Tap("GuildEditView/Confirm");
    Play().WaitUntilGone("GuildEditView");
    // The server's data has to be consulted, since the child's screen can't tell whether the real
    // texts are still there.
    Server.Run(0, [&](StandIn::Call& call) {
        const StandIn::Guild& guild = *StandIn::FindGuild(call, Larks);
        EXPECT_EQ(guild.IconId, 1);
        EXPECT_EQ(guild.Alias, "Early Larks");
        EXPECT_EQ(guild.Description, "Up before the sun.");
    });
    // The name on the child's screen remains the substitute, also after the edit.
    EXPECT_EQ(Shown("Profile/Header/Name"), "Nameless Guild");
}

// "Ann" and "ann" differ in case alone and count as the same name, so both get their number, in
// the list and in the chat. Robin has no namesake and goes without.
TEST_F(Membership, TwoOfOneNameAreToldApart) {
    StartInGuild(false);
    const std::int64_t impostor = NewPlayer("ann");
    PutIntoGuild(impostor, Larks);
    OpenHall();
    Play().Tap("Main/Info");
    ExpectShown("Profile/Members/Alias", {"Ann#0001", "Robin", "ann#0002"});
    Picture("namesakes");
    Play().Back();
    OpenChat();
    Say(impostor, "Give me your gems.");
    ExpectShown("Chat/Bubble/Alias", {"ann#0002"});
}

// The guild is open, so joining needs no one's consent. Further taps while the answer is awaited
// must neither ask again nor join again.
TEST_F(Membership, AnOpenGuildIsJoinedOnceHoweverOftenHeTaps) {
    StartAs("Robin");
    Ann = NewPlayer("Ann");
    NewGuild(Ann, {.Alias = "Early Larks"});
    HitBoss(Ann, 6000);
    OpenHall();
    Play().Tap("Main/Find");
    Play().Type("Browser/Name", "Early Larks");
    Play().Enter();
    ExpectShown("Browser/Guilds/Alias", {"Early Larks"});
    ExpectShown("Browser/Guilds/Score", {"100"});
    Play().Tap("Browser/Guilds/GuildEntry");
    Play().Tap("Profile/Join");
    // Held before the question is confirmed, so that the request is under way when Join is tapped
    // again.
    Server.Faults.Hold("quitJoinGuild");
    EXPECT_EQ(Dismiss(), "Join this guild?");
    Play().Tap("Profile/Join");
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    // Emptied here, so that "long call" can only have come from the two seconds of waiting that
    // follow.
    Popups.Shown.clear();
    Play().Wait(2);
    EXPECT_THAT(Popups.Shown, testing::Contains("long call"));
    Server.Faults.ReleaseAll();

    Play().Tap("GuildWelcomePopupView/Confirm");
    EXPECT_EQ(Shown("Main/Guilded/Name"), "Early Larks");
    // ElementsAre wants the list complete: a second join_guild from the extra tap would fail it.
    EXPECT_THAT(TakeGuildInteractions(), testing::ElementsAre("guild_menu", "search_guild", "join_guild"));
}

// Whatever is still on its way shows a spinner, and what has failed offers a Retry. Neither may
// remain once the rows are there.
TEST_F(Membership, WhatHasYetToComeShowsARingAndWhatCannotBeHadAnotherTry) {
    StartAs("Robin");
    Ann = NewPlayer("Ann");
    Larks = NewGuild(Ann, {.Alias = "Early Larks"});
    OpenHall();
    // Holds the command, taps what asks for it and finds the spinner without the rows; after the
    // release the rows must come and the spinner go. For a refresh this also means that the old
    // rows leave the screen meanwhile.
    const auto failOnce = [&](const char* command, const char* open, const char* row) {
        Server.Faults.Hold(command);
        Play().Tap(open);
        Play().WaitFor("AwaitedContent/Spinner");
        EXPECT_FALSE(Play().Sees(row));
        Server.Faults.ReleaseAll();
        Play().WaitFor(row);
        EXPECT_FALSE(Play().Sees("AwaitedContent"));
    };
    Server.Faults.Refuse("browseRandomGuild");
    Play().Tap("Main/Find");
    Play().WaitFor("AwaitedContent/Retry");
    Picture("out-of-reach");
    failOnce("browseRandomGuild", "AwaitedContent/Retry", "Browser/Guilds/GuildEntry");
    failOnce("browseRandomGuild", "Browser/Refresh", "Browser/Guilds/GuildEntry");
    // In a profile it is the members' names that are waited for, so another command is held.
    failOnce("cachedAccountGamerIds", "Browser/Guilds/GuildEntry", "Profile/Members/PlayerEntry");
}

// Back is pressed while the hall still waits for its guild. The player must reach the hub and stay
// there.
TEST_F(Membership, TheHallCanBeLeftBeforeItsGuildHasBeenFetched) {
    StartInGuild(false);
    PassTime(std::chrono::minutes(1));
    Server.Faults.Hold("accountGuildInfo");
    Play().Tap("MainHubView/Guild");
    Play().WaitFor("GuildView/Main");
    Play().Back();
    Play().Wait(1);
    EXPECT_TRUE(Play().Sees("MainHubView"));
}

// With navigation delayed, both taps fall before the form appears. The form that comes must still
// take text and save it.
TEST_F(Membership, TheFormWorksWhenItsButtonIsTappedTwiceWhileItIsSlowToCome) {
    StartInGuild(true);
    OpenHall();
    Play().Tap("Main/Info");
    Play().WaitFor("Profile/Edit");
    // The point is taken beforehand, so the taps don't depend on finding the button again once the
    // first has been made.
    const Vector2 edit = Play().CenterOf("Profile/Edit");
    DelayNavigation();
    Play().TapAt(edit);
    Play().TapAt(edit);
    Play().Wait(1);
    Write("GuildEditView/Description/Input", "Up late.");
    Play().Tap("GuildEditView/Confirm");
    Play().WaitUntilGone("GuildEditView");
    EXPECT_EQ(Model().Guild()->Description().AsWritten(), "Up late.");
}

// The form puts its Delete button where Edit was. A hasty second tap must not count for it, while
// a later one at the same place must.
TEST_F(Membership, ASecondTapOnEditDoesNotReachDisbandWhichComesUpThere) {
    StartInGuild(true);
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Edit");
    const Vector2 edit = Play().CenterOf("Profile/Edit");
    // HoldsTime answers true until the form is there, so that the 0.3 seconds below are counted
    // from its appearance. std::exchange hands back the former function, which is restored
    // afterwards.
    const auto holdsTime = std::exchange(Play().HoldsTime, [] { return true; });
    Play().WaitFor("GuildEditView/Delete");
    Play().HoldsTime = holdsTime;
    Play().Wait(0.3);
    Play().TapAt(edit);
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    // The same point, half a second later, brings up the question about disbanding. That proves
    // that Delete does lie there and that the first tap was ignored for being early.
    Play().TapAt(edit);
    EXPECT_THAT(Dismiss(), HasSubstr("disbanded"));
}

// Takes a leader through the invitation from a player's profile, both changes of role, the kick
// and the end of the guild.
TEST_F(Membership, AMasterInvitesFromAProfileDemotesAndDisbands) {
    StartInGuild(true);
    NewPlayer("Cyd");
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Invite");
    Write("PlayerSearchPopupView/Alias", "cYD");
    Play().Type("PlayerSearchPopupView/Tag", "0001");
    Play().Tap("PlayerSearchPopupView/Profile");
    Play().Tap("GuildPlayerProfileView/Invite");
    EXPECT_EQ(Shown("ModalConfirmPopupView/Title"), "Cyd");
    Dismiss();
    Play().Back();
    Play().WaitUntilGone("GuildPlayerProfileView");
    ExpectShown("Profile/Invited/Alias", {"Cyd"});

    for (const auto& [option, role] :
         {std::pair("Promote", StandIn::Guild::OfficerRole), {"Demote", StandIn::Guild::MemberRole}}) {
        Choose("Ann", option);
        Dismiss();
        // Waits for the role to arrive before the next choice, since Demote follows on Promote and
        // needs the new role in place.
        Play().WaitUntil("she has the role", [&, wanted = role] {
            return Model().Guild()->GetMember(Ann)->Membership()->Role.guildRoleId == wanted;
        });
    }
    // Ann has to go before the guild can be disbanded: with another member in it, Delete answers
    // with a message about members, as the test on renaming shows.
    Choose("Ann", "Kick");
    Dismiss();
    ExpectShown("Profile/Members/Alias", {"Robin"});
    Play().Tap("Profile/Edit");
    Play().Tap("GuildEditView/Delete");
    Dismiss();
    Play().WaitFor("Main/Find");
    Play().WaitUntilGone("GuildEditView");
    // The hall's return to Main/Find shows only the game's side. The server must have lost the
    // guild as well.
    EXPECT_FALSE(
        Server.Run(0, [&](StandIn::Call& call) { return StandIn::FindGuild(call, Larks) != nullptr; }));
}

// The reason depends on the player's place: a leader hears that he leads a guild, a plain member
// that he must leave his own first.
TEST_F(Membership, WhoCannotJoinIsToldWhyBeforeHeIsAsked) {
    StartInGuild(true);
    const std::int64_t cyd = NewPlayer("Cyd");
    NewGuild(cyd, {.Alias = "Old Crows"});
    NewGuild(NewPlayer("Dee"), {.Alias = "Night Owls", .Type = GuildType::Closed});
    // Starts from the hall and ends in the hub, so it can be repeated. Who has a guild reaches the
    // browser by Main/Search, not by Main/Find.
    const auto tryToJoin = [&](const char* guild) {
        OpenHall();
        Play().Tap("Main/Search");
        Write("Browser/Name", guild);
        Play().Tap("Browser/Submit");
        ExpectShown("Browser/Guilds/Alias", {guild});
        Play().Tap("Browser/Guilds/GuildEntry");
        Play().Tap("Profile/Join");
        const std::string answer = Dismiss();
        GoTo(ContextId::MainHub);
        return answer;
    };
    EXPECT_THAT(tryToJoin("Old Crows"), HasSubstr("You lead a guild."));
    // Handing the guild to Ann makes him a plain member, which is the second case.
    Finish(Guilds().PromoteToLeader(Ann));
    EXPECT_THAT(tryToJoin("Night Owls"), HasSubstr("leave your own guild"));
    // Neither joining nor a request may have reached the server: both refusals are given by the
    // game itself.
    EXPECT_EQ(Server.Journal.Count("quitJoinGuild") + Server.Journal.Count("sendJoinGuildRequest"), 0u);
}

// The suggestions are held back until the search has failed. They must still be shown when they
// come, though a search was made in between.
TEST_F(Membership, ASearchForNobodysNameLeavesTheSuggestions) {
    StartAs("Robin");
    NewGuild(NewPlayer("Ann"), {.Alias = "Early Larks"});
    OpenHall();
    Server.Faults.Hold("browseRandomGuild");
    Play().Tap("Main/Find");
    // The characters have a meaning in a query string, so the name also tests that it reaches the
    // server as a name.
    Play().Type("Browser/Name", "a&b=c");
    Play().Enter();
    Play().WaitUntil("he is told", [&] {
        return Play().Sees("FloatingNotificationObject") &&
               Play().TextOf("FloatingNotificationObject") == "Nothing was found by that name.";
    });
    Server.Faults.ReleaseAll();
    Play().WaitFor("Browser/Guilds/GuildEntry");

    // The blank at the end must not keep the guild from being found.
    Write("Browser/Name", "Early Larks ");
    Play().Tap("Browser/Name");
    Play().Enter();
    ExpectShown("Browser/Guilds/Alias", {"Early Larks"});
}

// The form corrects a text while it is typed and says what it has done. A corrected text may be
// sent; a missing name may not.
TEST_F(Membership, TheFormSaysWhatItHasTakenFromATextAndMayBeSentWithoutIt) {
    StartAs("Robin");
    OpenHall();
    Play().Tap("Main/Find");
    Play().Tap("Browser/Create");
    const auto mayBeSent = [&] {
        return Play().WaitFor("GuildEditView/Confirm").GetComponent<Button>()->IsInteractable();
    };
    // Typed in pieces: without the "&" the field holds "Cats ", the next piece begins with a
    // blank, and the two blanks become one. The warning gathers what was left out over all the
    // pieces, "&" and "<".
    Play().Type("GuildEditView/Description/Input", "Cats &");
    Play().Type("GuildEditView/Description/Input", " dogs");
    Play().Type("GuildEditView/Description/Input", "<");
    EXPECT_EQ(Play().Get("GuildEditView/Description/Input").GetComponent<InputField>()->Text(), "Cats dogs");
    EXPECT_EQ(Shown("Description/Warning"), "Some characters can't be used. Left out: & <");
    EXPECT_FALSE(mayBeSent()) << "without a name";
    // One letter more than the 25 allowed. It is cut off, and the rest makes a valid name, so the
    // warning doesn't keep the form from being sent.
    Play().Type("GuildEditView/Alias/Input", std::string(26, 'a'));
    EXPECT_EQ(Shown("Alias/Warning"), "A guild's name can have at most 25 characters.");
    EXPECT_TRUE(mayBeSent());
    Picture("corrected");
}

// If the second tap had opened another form beneath the first, one Back would not be enough.
TEST_F(Membership, BackLeavesTheFormAlsoWhenTwoQuickTapsHaveOpenedIt) {
    StartAs("Robin");
    OpenHall();
    Play().Tap("Main/Find");
    const Vector2 create = Play().CenterOf("Browser/Create");
    Play().TapAt(create);
    Play().TapAt(create);
    Play().WaitFor("GuildEditView");
    Settle();
    Play().Back();
    Play().WaitUntilGone("GuildEditView");
}

// Calls the controller directly and lets both callbacks write into one list, so that their order
// is checked as well.
TEST_F(Membership, AGuildIsFoundByItsWholeName) {
    Start();
    NewGuild(NewPlayer("Ann"), {.Alias = "Early Larks"});
    OpenHall();
    // The callbacks are bound to an object that can be tracked; this one stands for the dialog and
    // lives to the end of the test.
    struct : Trackable {
    } dialog;
    std::vector<std::string> told;
    const FindGuildBindings bindings{
        .ShowWarning = {&dialog, [&](std::string_view key) { told.emplace_back(key); }},
        .Close = {&dialog, [&] { told.emplace_back("closed"); }}};
    // "E" is too short to be looked up. "Early" is long enough but only part of a name, and finds
    // nothing. The whole name closes the dialog and opens the profile.
    for (const char* const alias : {"E", "Early", "Early Larks"})
        Finish(InHall<FindGuildController>()->Confirm(alias, bindings));
    EXPECT_THAT(told, testing::ElementsAre("IDS_GUILD_EDITGUILD_GUILDNAME_MIN_DESC",
                                           "IDS_GUILD_PROFILE_INVITE_ERROR_NULL_DESC", "closed"));
    EXPECT_EQ(Shown("Profile/Header/Name"), "Early Larks");
}

// The number follows from the renames that remain: with 2 of 3 left it is 3 - 2 + 1 = 2. With 5
// left, more than the 3 in the text, it stays at 1.
TEST_F(Membership, TheRenameConfirmationCountsUpFromOne) {
    Start();
    OpenHall();
    struct : Trackable {
    } editor;
    int agreed = 0;
    for (const auto& [remaining, number] : {std::pair(0, 4), {2, 2}, {5, 1}}) {
        InHall<GuildNavigation>()->ShowRenameConfirmation(remaining, {&editor, [&] { ++agreed; }});
        EXPECT_EQ(Dismiss(), fmt::format("This is rename {} of 3.", number));
    }
    EXPECT_EQ(agreed, 3);
}

// Follows the funds through a name that is taken, one that is refused and one that is accepted.
// One cost in all may come off.
TEST_F(Membership, OnlyARenameThatIsTakenIsPaidAndARefusedNameIsReplacedForNothing) {
    StartInGuild(true);
    const auto price = Guilds().Purchase.RenamePrice();
    const std::int64_t funds = Amount(price.ResourceUid);
    const auto rename = [&](std::string alias) {
        Write("GuildEditView/Alias/Input", std::move(alias));
        Play().Tap("GuildEditView/Confirm");
    };
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Edit");
    // Ann is still a member, so the guild can't be disbanded. The form stays open for the renames
    // below.
    Play().Tap("GuildEditView/Delete");
    EXPECT_THAT(Dismiss(), HasSubstr("member"));
    NewGuild(NewPlayer("Cyd"), {.Alias = "Old Crows"});
    rename("Old Crows");
    EXPECT_EQ(Dismiss(), "Another guild has that name.");
    // A name that another guild holds must cost nothing.
    EXPECT_EQ(Amount(price.ResourceUid), funds);

    rename("Refused Larks");
    Dismiss();
    rename("Late Larks");
    Play().WaitUntilGone("GuildEditView");
    EXPECT_EQ(Shown("Profile/Header/Name"), "Late Larks");
    EXPECT_EQ(Amount(price.ResourceUid), funds - price.Cost);

    // The game server hears of a rename also where the design asks nothing for it.
    std::const_pointer_cast<SocialConfig>(Get<IDatabaseService>()->GetConfig<SocialConfig>())
        ->GuildRenameCost = 0;
    // The next rename has to wait until this name has been approved.
    Play().WaitUntil("the name is approved",
                     [&] { return Model().Guild()->Texts()->Alias.State == AliasPendingStatus::Validated; });
    // Counted beforehand, as the paid renames above may be in the journal too. The free one must
    // add exactly one.
    const auto payments = Server.Journal.Count("hv.guild.editCreate");
    Play().Tap("Profile/Edit");
    rename("Free Larks");
    Play().WaitUntil("it is told",
                     [&] { return Server.Journal.Count("hv.guild.editCreate") == payments + 1; });
}

// The texts contain markup, a key of the localization and two kinds of placeholder. Wherever they
// are shown they must appear as written, with nothing interpreted or filled in.
TEST_F(Membership, WhatAPlayerHasWrittenIsShownLetterByLetter) {
    const std::string text = "<size=900>loc:IDS_GLOBAL_OK_BTN ${PlayerName} {0}";
    const std::string guild = "<b>${PlayerName} {0}";
    StartAs("Robin");
    const std::int64_t bob = NewPlayer(text);
    // Put in through the server, because the form would take characters such as "<" out of a name.
    PutIntoGuild(bob, NewGuild(AccountId(), {.Alias = guild, .Description = text}));
    Say(bob, text);
    EnterGuild();
    OpenHall();
    EXPECT_EQ(Shown("Main/Guilded/Name"), guild);
    OpenChat();
    ExpectShown("Chat/Bubble/Text", {text});
    ExpectShown("Chat/Bubble/Alias", {text});
    ExpectShown("Chat/ChatSystemEntry/Text", {text + " has joined."});

    Play().Back();
    Play().Tap("Main/Info");
    ExpectShown("Profile/Members/Alias", {"Robin", text});
    EXPECT_EQ(Shown("Profile/Description"), text);
    Picture("hostile");
    Choose(text, "Kick");
    // Here the name is set into a sentence of the game's own. Its "{0}" must survive that step
    // untouched.
    EXPECT_EQ(Dismiss(), text + " will have to leave.");
    ExpectShown("Profile/Members/Alias", {"Robin"});
}

// Tries three requests twice, six rounds in all: the answer comes once after the player has gone
// to the hub and once after he has been kicked. It must not open a screen again or give him back
// his guild.
TEST_F(Membership, AnswersMayComeAfterTheScreenHasClosedOrThePlayerHasBeenKicked) {
    // Returns a function that is called much later, in the loop, so it takes the path by value.
    const auto open = [&](const char* path) { return [this, path] { Play().Tap(path); }; };
    const std::pair<std::string, std::function<void()>> requests[] = {
        {"browseRandomGuild", open("Main/Search")},
        {"guildProfile",
         [&] {
             Play().Tap("Main/Search");
             Play().Type("Browser/Name", "Night Owls");
             Play().Enter();
         }},
        {"quitGuild",
         [&] {
             Play().Tap("Main/Info");
             Play().Tap("Profile/Quit");
             Dismiss();
         }},
    };
    StartInGuild(false);
    for (const bool isKicked : {false, true}) {
        for (const auto& [command, send] : requests) {
            SCOPED_TRACE(command);
            Start();
            // A round that ended without a guild leaves him outside. He is taken in again, so that
            // each begins as a member.
            if (!Model().IsGuilded()) PutIntoGuild(AccountId(), Larks);
            EnterGuild();
            OpenHall();
            // The journal runs on through the rounds, so a request shows as a rise over this count
            // and not as a fixed number.
            const auto before = Server.Journal.Count(command);
            Server.Faults.Hold(command);
            send();
            // The request must have reached the server before the screen is left, or there would
            // be no late answer to test.
            Play().WaitUntil("it is under way", [&] { return Server.Journal.Count(command) > before; });
            if (isKicked) {
                // The kick is told by a push alone, in the form in which the device receives it.
                Push({{"feature", "GUILD"}, {"action", "2"}, {"GuildId", std::to_string(Larks)}});
                Dismiss();
            } else {
                GoTo(ContextId::MainHub);
            }
            Server.Faults.ReleaseAll();
            // He keeps his guild in two rounds of the six: those in which he wasn't kicked and
            // didn't quit himself.
            Play().WaitUntil("he is out if he should be",
                             [&] { return Model().IsGuilded() == (!isKicked && command != "quitGuild"); });
            Play().Wait(0.5);
            EXPECT_FALSE(Play().Sees("GuildView/Browser") || Play().Sees("GuildView/Profile"));
        }
    }
}

// The same for what a leader can send: six requests, each answered once after he has gone to the
// hub and once after the guild has been deleted, which makes twelve rounds.
TEST_F(Membership, AMastersRequestsMayBeAnsweredAfterTheirScreenHasGone) {
    // Makes a function that taps the paths in turn. The list is copied into it, since the function
    // outlives this call.
    const auto tapping = [&](std::vector<std::string> paths) {
        return [this, paths] {
            for (const std::string& path : paths)
                Play().Tap(path);
        };
    };
    const auto onAnn = [&](const char* option) {
        return [this, option] {
            Choose("Ann", option);
            Dismiss();
        };
    };
    const std::pair<std::string, std::function<void()>> requests[] = {
        {"changeRoleForPlayer", onAnn("Promote")},
        {"removeGuildMember", onAnn("Kick")},
        {"acceptJoinGuildRequest", tapping({"Profile/JoinRequests/Accept"})},
        {"editGuildSetting", tapping({"Profile/Edit", "GuildEditView/Closed", "GuildEditView/Confirm"})},
        {"sendGuildInviteByGamerId",
         [&] {
             Play().Tap("Profile/Invite");
             Write("PlayerSearchPopupView/Alias", "Nobody");
             Write("PlayerSearchPopupView/Tag", "0001");
             Play().Tap("PlayerSearchPopupView/Invite");
         }},
        {"c.fpm",
         [&] {
             // The rounds begin in the profile, so the way to the chat starts with a step back.
             Play().Back();
             OpenChat();
             Send("Hello?");
         }},
    };
    StartAs("Robin");
    Ann = NewPlayer("Ann");
    for (const bool isDeleted : {false, true}) {
        for (const auto& [command, send] : requests) {
            SCOPED_TRACE(command);
            // Each round has a guild of its own, because the one before was deleted, either during
            // the round or at its end.
            Larks = NewGuild(AccountId(), {.Alias = "Early Larks", .Type = GuildType::Closed});
            PutIntoGuild(Ann, Larks);
            AskAs<JoinGuildRequest>(NewPlayer("Dee"), {Larks});
            EnterGuild();
            OpenHall();
            Play().Tap("Main/Info");
            ExpectShown("Profile/Header/Name", {"Early Larks"});
            // The rows can be there before the names. Ann must be listed by name, as two of the
            // requests choose her by it.
            Play().WaitUntil("Ann is listed", [&] {
                return std::ranges::count(AllShown("Profile/Members/Alias"), "Ann") == 1;
            });

            const auto before = Server.Journal.Count(command);
            Server.Faults.Hold(command);
            send();
            Play().WaitUntil("it is under way", [&] { return Server.Journal.Count(command) > before; });
            if (isDeleted) {
                // The server deletes the guild first, and the push then tells the game, while the
                // held request is still unanswered.
                AskAs<DeleteGuildRequest>(AccountId(), {Larks});
                Push({{"feature", "GUILD"}, {"action", "3"}, {"GuildId", std::to_string(Larks)}});
            } else {
                GoTo(ContextId::MainHub);
            }
            Server.Faults.ReleaseAll();
            Play().Wait(1);
            EXPECT_EQ(Model().IsGuilded(), !isDeleted);
            // Depending on the request, a message may or may not have come up. It is closed first,
            // as it would lie over the popup that is closed next.
            if (Play().Sees("ModalConfirmPopupView")) Dismiss();
            // A popup is the player's to close, as long as he has the guild that it is about.
            if (!isDeleted && Play().Sees("PlayerSearchPopupView")) Play().Tap("PlayerSearchPopupView/Close");
            Play().WaitUntilGone("PlayerSearchPopupView");
            Play().WaitUntilGone("GuildEditView");
            GoTo(ContextId::MainHub);
            // Clears the guild away where the round hasn't done so, since its founder could not
            // found the next one otherwise.
            if (!isDeleted) AskAs<DeleteGuildRequest>(AccountId(), {Larks});
        }
    }
}

// A child may look at guilds and belong to one, but gets neither the founding nor the search, and
// the chat button doesn't open the chat.
TEST_F(Membership, AChildCanNeitherFoundNorSearchNorChat) {
    Popups.IsOfAge = false;
    Start();
    OpenHall();
    Play().Tap("Main/Find");
    Play().WaitFor("Browser/Guilds/GuildEntry");
    EXPECT_FALSE(Play().Sees("Browser/Create") || Play().Sees("Browser/Name"));

    PutIntoGuild(AccountId(), NewGuild(NewPlayer("Ann"), {.Alias = "Early Larks"}));
    Finish(Guilds().GetCurrentGuild({.IsForced = true}));
    Play().WaitFor("Main/OpenChat");
    // Taps the place where the button is, so the check holds whether the button is barred or its
    // tap is ignored.
    Play().TapAt(Play().CenterOf("Main/OpenChat"));
    Play().Wait(0.3);
    EXPECT_FALSE(Play().Sees("GuildView/Chat"));
}

using GuildHall = SocialGame;

// Runs on SocialGame and not on GuildScreen, and switches to the guild's context directly. A new
// player must find the locked view, which names the level 5.
TEST_F(GuildHall, BelowItsLevelItSaysWhatItTakes) {
    Start();
    AHomeContext::TryGet<IHomeNavigationController>()->SwitchContext(ContextId::Guild);
    EXPECT_THAT(Shown("GuildLockedView/Message"), HasSubstr("5"));
}

// Names and descriptions of 10,000 letters must not push the buttons out of reach.
TEST_F(Membership, AGuildWithEndlessTextsCanBeLeft) {
    StartAs("Robin");
    const std::string endless(10'000, 'W');
    PutIntoGuild(AccountId(), NewGuild(NewPlayer("Ann"), {.Alias = endless, .Description = endless}));
    EnterGuild();
    OpenHall();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Quit");
    // Taps Confirm itself, because the question may contain the endless name and its button still
    // has to be on the screen.
    Play().Tap("ModalConfirmPopupView/Confirm");
    Play().WaitFor("Main/Find");
}

}  // namespace
}  // namespace Havrel
