#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/application/Screen.h"
#include "game/features/guild/chat/ChatMessageEntry.h"
#include "game/features/guild/chat/GuildChatController.h"
#include "models/notifications/IBadges.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/game/features/guild/kit/GuildScreen.h"

namespace Havrel {
namespace {

using ChatScreen = GuildScreen;
using testing::HasSubstr;

// The command by which a message is posted. Faults and the server's journal are both addressed by
// it.
const std::string PostMessage = "c.fpm";

// Thirty lines are said before the game starts, so they reach it as history that comes in pages.
// Reading back must not be disturbed by a page or by a message that arrives meanwhile.
TEST_F(ChatScreen, OlderPagesAndNewMessagesLeaveTheReaderWhereHeIs) {
    StartInGuild(false);
    Play().Wait(1);
    for (int number = 0; number < 30; ++number)
        Say(Ann, fmt::format("Line {}", number));
    Start();
    WaitForChannel();
    OpenHall();
    Play().Tap("Main/OpenChat");
    Picture("guidelines");
    // There is nothing to write in before the player has agreed to the guidelines.
    EXPECT_FALSE(Play().Sees("Chat/Input"));
    Play().Tap("Chat/Agree");
    EXPECT_EQ(AllShown("Chat/Bubble/Text").back(), "Line 29");

    // Drags towards older messages until the path shows, forty times at most, so that a missing
    // row fails the test and doesn't hang it. One more drag and two seconds bring the list to rest
    // at its end.
    const auto scrollUntil = [&](const char* path) {
        for (int drags = 0; drags < 40 && !Play().Sees(path); ++drags)
            Play().Drag("Chat/Messages", {0, -300});
        Play().Drag("Chat/Messages", {0, -300});
        Play().Wait(2);
    };
    scrollUntil("Chat/MoreLogs");
    // Remembers the topmost message before the page is fetched. It must still be on the screen
    // after the page has come in above it and a new message below.
    const std::string oldest = AllShown("Chat/Bubble/Text").front();
    Play().Tap("Chat/MoreLogs");
    Play().WaitUntil("the page has come", [&] { return Heard().size() == 30; });
    Say(Ann, "Anybody there?");
    Play().WaitUntil("it has come", [&] { return Heard().size() == 31; });
    Picture("history");
    EXPECT_THAT(AllShown("Chat/Bubble/Text"), testing::Contains(oldest));

    scrollUntil("Chat/ChatSystemEntry");
    EXPECT_EQ(AllShown("Chat/Bubble/Text").front(), "Line 0");
    EXPECT_FALSE(Play().Sees("Chat/MoreLogs"));
    Play().Tap("Chat/ScrollDown");
    Play().WaitUntil("the newest shows",
                     [&] { return AllShown("Chat/Bubble/Text").back() == "Anybody there?"; });
}

// Muting must hide what Bob has said before as well as what he says later, and must hold after a
// restart.
TEST_F(ChatScreen, AMutedPlayerIsNotShownAlsoInTheNextRunUntilHeIsUnmuted) {
    StartInGuild(false);
    const std::int64_t bob = NewPlayer("Bob");
    PutIntoGuild(bob, Larks);
    OpenHall();
    OpenChat();
    Say(bob, "Buy gold!");
    Play().Tap("Chat/Bubble");
    Play().Tap("Menu/Mute");
    Dismiss();
    Say(bob, "Cheap!");
    Say(Ann, "Hush.");
    ExpectShown("Chat/Bubble/Text", {"Hush."});
    EXPECT_THAT(TakeGuildInteractions(), testing::ElementsAre("guild_menu", "mute_player"));

    Start();
    WaitForChannel();
    OpenHall();
    OpenChat();
    ExpectShown("Chat/Bubble/Text", {"Hush."});

    Play().Back();
    Play().Tap("Main/Info");
    Choose("Bob", "Unmute");
    EXPECT_EQ(Dismiss(), "You will see their messages again.");
    Play().Back();
    OpenChat();
    // Unmuting brings back "Cheap!" too, which was said while he was muted: his messages are kept
    // and merely not shown, and they return in their old order.
    ExpectShown("Chat/Bubble/Text", {"Buy gold!", "Cheap!", "Hush."});
    EXPECT_THAT(TakeGuildInteractions(), testing::Contains("unmute_player"));
}

// Goes through three troubles in turn: a message sent too soon, a lost connection, and a burst
// that meets the limit. The warning must go once the trouble is over.
TEST_F(ChatScreen, AMessageThatWaitsOrFailsIsToldAndOneThatGoesThroughClearsTheWarning) {
    StartInGuild(false);
    OpenHall();
    OpenChat();
    // The answer to the first message sets "nt" three seconds ahead, and until then the game must
    // hold back the next one.
    Server.Faults.Alter(PostMessage, [](LooseMap& answer) { answer.Set("nt", WallClock::NowMs() + 3000); });
    Send("One");
    ExpectShown("Chat/OwnBubble/Text", {"One"});
    Send("Two");
    EXPECT_THAT(Shown("Chat/Warning"), HasSubstr("Not so fast"));
    // The second message has not gone out: the journal knows one post, though the screen shows
    // both bubbles. The waiting one has "…" in place of its time.
    EXPECT_EQ(Server.Journal.Count(PostMessage), 1u);
    EXPECT_EQ(AllShown("Chat/OwnBubble/Text"), (std::vector<std::string>{"One", "Two"}));
    EXPECT_EQ(AllShown("Chat/OwnBubble/Time").back(), "…");
    Picture("too-fast");
    Play().WaitUntilGone("Chat/Warning");
    EXPECT_EQ(AllShown("Chat/OwnBubble/Text"), (std::vector<std::string>{"One", "Two"}));
    EXPECT_NE(AllShown("Chat/OwnBubble/Time").back(), "…");

    // The way back is cut before the connection is dropped. In the opposite order the game could
    // reconnect in between, and the third message would go through.
    Server.Faults.HangUpAt("c.fsc", StandIn::Faults::Always);
    Server.HangUp(StandIn::ServerKind::Chat);
    Play().Wait(2);
    Send("Three");
    EXPECT_THAT(Shown("Chat/Warning"), HasSubstr("can't be reached"));
    Picture("unsent");
    Server.Faults.Release("c.fsc");
    Play().Tap("Chat/OwnBubble/Retry");
    Play().WaitUntilGone("Chat/OwnBubble/Retry");
    Play().WaitUntilGone("Chat/Warning");
    EXPECT_EQ(AllShown("Chat/OwnBubble/Text"), (std::vector<std::string>{"One", "Two", "Three"}));

    InHall<GuildChatController>()->TriggerRateLimit();
    // Three messages came before, so 35 means 32 more, numbered 0 to 31. Having been heard isn't
    // enough: none may still be marked as sending.
    Play().WaitUntil("the burst is through", [&] {
        return Heard().size() == 35 &&
               std::ranges::none_of(Chat().GuildChannel()->Messages(), [&](const ChatMessage& message) {
                   return Chat().GuildChannel()->StateOf(message.Identifier) == MessageState::Sending;
               });
    });
    EXPECT_EQ(Heard().back(), "Rate Limit 31");
    Play().WaitUntilGone("Chat/Warning");
}

TEST_F(ChatScreen, OpensByItselfOnceItsChannelIsThere) {
    StartInGuild(false);
    OpenHall();
    // As after a lost connection.
    Chat().GuildChannelId.clear();
    // With the channel's command held, the view first shows a spinner and later offers Retry with
    // a reason.
    Server.Faults.Hold("guildChatRoom");
    Play().Tap("Main/OpenChat");
    Play().WaitFor("Chat/Spinner");
    Picture("connecting");
    Play().WaitFor("Chat/Retry");
    EXPECT_THAT(Shown("Chat/Reason"), HasSubstr("can't be reached"));
    EXPECT_FALSE(Play().Sees("Chat/Input"));
    // Retry isn't tapped. Once the command is answered again, the chat has to open without the
    // player's help.
    Server.Faults.Release("guildChatRoom");
    ExpectShown("Chat/ChatSystemEntry/Text", {"Robin has joined."});
    EXPECT_TRUE(Play().Sees("Chat/Agree"));
    EXPECT_FALSE(Play().Sees("Chat/AwaitedContent"));
}

// After Enter the field must keep the focus, whether the text was sent or not, so that the player
// can go on writing.
TEST_F(ChatScreen, HeWritesOnAfterAMessageOfWordsAndOfReasonableLength) {
    StartInGuild(false);
    OpenHall();
    OpenChat();
    const auto write = [&](const std::string& text) {
        Play().Type("Chat/Input", text);
        Play().Enter();
        EXPECT_TRUE(Play().Get("Chat/Input").GetComponent<InputField>()->IsFocused());
    };
    // Blanks alone aren't sent. They stay in the field and count towards the 500 characters, which
    // leaves room for 497 of the 600 letters typed next.
    write("   ");
    write(std::string(600, 'a'));
    Play().WaitUntil("it is sent", [&] { return !Heard().empty(); });
    // The blanks still stood in the field.
    EXPECT_EQ(Heard(), std::vector{"   " + std::string(497, 'a')});

    Say(Ann, std::string(30'000, 'b'));
    // A longer message from another player is cut to 500 characters for display and ends in "…".
    ExpectShown("Chat/Bubble/Text", {std::string(500, 'b') + "…"});
    EXPECT_EQ(Shown("Chat/Bubble/Time"), "0s ago");
    // No new message arrives in between: the age of a message goes on counting by itself.
    ExpectShown("Chat/Bubble/Time", {"3s ago"});
    Picture("long-message");
}

// A wider window needs fewer lines for the same text, so the row becomes lower. Back at the first
// size it must have exactly the first height.
TEST_F(ChatScreen, ItsRowsFollowTheWindow) {
    StartInGuild(false);
    Say(Ann,
        "When do we go for the boss? I have energy for five fights, and a new team that I'd like to try.");
    OpenHall();
    OpenChat();
    const auto height = [&] {
        // The second gives the layout time to settle after a change of size, before the height is
        // read.
        Play().Wait(1);
        const auto* const row = Play().Get("Chat/Bubble").GetComponentInParent<ChatMessageEntry>();
        return row->GetRectTransform()->Size().Y;
    };
    const float before = height();
    Screen::SetSize(1920, 1080);
    EXPECT_LT(height(), before);
    Screen::SetSize(1080, 1920);
    EXPECT_EQ(height(), before);
}

TEST_F(ChatScreen, ANewMessageLightsTheButtonAndTheHubUntilItIsRead) {
    StartInGuild(false);
    OpenHall();
    OpenChat();
    Play().Back();
    Play().WaitFor("Main/OpenChat");
    EXPECT_FALSE(Play().Sees("OpenChat/Blip"));

    Play().Wait(1);
    Say(Ann, "Anybody there?");
    Play().WaitFor("OpenChat/Blip");
    const auto badges = AHomeContext::TryGet<IBadges>();
    // Other things may add to the guild's count, so it is remembered here and expected to fall by
    // one when the message is read.
    const auto dots = badges->Count(Badge::Guild).DefaultNotifications;
    Picture("unread");
    OpenChat();
    ExpectShown("Chat/Bubble/Text", {"Anybody there?"});
    Play().Back();
    Play().WaitFor("Main/OpenChat");
    EXPECT_FALSE(Play().Sees("OpenChat/Blip"));
    EXPECT_EQ(badges->Count(Badge::Guild).DefaultNotifications, dots - 1);
}

// Follows the badge in the town: an unread message lights it, and one from a muted player doesn't.
TEST_F(ChatScreen, TheTownTellsOfWhatHeMayReadAlsoAfterAVisitToTheHall) {
    constexpr auto TownBadge = "MainHubView/Guild/Badge";
    // Takes the raid off the schedule before the start, so that a lit badge can be put down to the
    // chat.
    Server.Run(0, [](StandIn::Call& call) { StandIn::ScheduleOf(call).Remove("raid-korvash"); });
    StartInGuild(false);
    // Opening the chat is what marks its messages as read; the way back to the hub makes the badge
    // visible again.
    const auto visit = [&] {
        OpenHall();
        OpenChat();
        Play().Back();
        GoTo(ContextId::MainHub);
    };
    visit();
    Play().WaitUntilGone(TownBadge);
    Say(Ann, "Anybody there?");
    Play().WaitFor(TownBadge);
    Play().Wait(1);

    // Mutes the sender of the last message, which is Ann's. The sender is dereferenced, so it must
    // be known to the chat by now.
    Chat().AddToMuteList(*Chat().GetSender(Chat().GuildChannel()->Messages().back()));
    visit();
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees(TownBadge));
    Say(Ann, "Hello?");
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees(TownBadge));
}

TEST_F(ChatScreen, AMessageAndAGuildAreReportedWithWhatThePlayerAdds) {
    StartInGuild(false);
    // Gives back the parameters of the first request of that command as text, so that the caller
    // can look for what was sent. That serves here because each command is sent once; at(0) throws
    // if none was.
    const auto report = [&](const std::string& command) {
        Write("ReportPopupView/Details", "Rude.");
        Play().Tap("ReportPopupView/Confirm");
        EXPECT_THAT(Dismiss(), HasSubstr("Thank you"));
        Play().WaitUntilGone("ReportPopupView");
        return ToJson(Server.Journal.Requests(command).at(0).Parameters);
    };
    OpenHall();
    OpenChat();
    Say(Ann, "You lot are useless.");
    ExpectShown("Chat/Bubble/Alias", {"Ann"});
    Play().Tap("Chat/Bubble");
    Play().Tap("Menu/Report");
    EXPECT_EQ(Shown("ReportPopupView/Summary"), "Ann");
    EXPECT_THAT(report("c.frm"), testing::AllOf(HasSubstr("Reason 1"), HasSubstr("Rude.")));

    Play().Back();
    Play().Tap("Main/Info");
    Play().Tap("Profile/Report");
    // The report of a guild carries its description along with what the player has added.
    EXPECT_THAT(report("reportGuild"), testing::AllOf(HasSubstr("Up before the sun."), HasSubstr("Rude.")));
}

}  // namespace
}  // namespace Havrel
