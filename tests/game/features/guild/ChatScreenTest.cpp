#include <fmt/format.h>
#include <gmock/gmock.h>

#include "tests/game/features/guild/kit/GuildScreen.h"

namespace Havrel {
namespace {

using ChatScreen = GuildScreen;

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
    EXPECT_FALSE(Play().Sees("Chat/Input"));
    Play().Tap("Chat/Agree");
    EXPECT_EQ(AllShown("Chat/Bubble/Text").back(), "Line 29");

    const auto scrollUntil = [&](const char* path) {
        for (int drags = 0; drags < 40 && !Play().Sees(path); ++drags)
            Play().Drag("Chat/Messages", {0, -300});
        Play().Drag("Chat/Messages", {0, -300});
        Play().Wait(2);
    };
    scrollUntil("Chat/MoreLogs");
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

TEST_F(ChatScreen, AMutedPlayerIsNotShownAlsoInTheNextRun) {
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

    Start();
    WaitForChannel();
    OpenHall();
    OpenChat();
    ExpectShown("Chat/Bubble/Text", {"Hush."});
}

}  // namespace
}  // namespace Havrel
