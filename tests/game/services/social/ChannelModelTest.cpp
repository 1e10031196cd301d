/*
 * Checks how a chat channel merges messages that come singly, in pages of history or as a
 * catch-up, all without a running game. Messages get a chosen time and a new identifier, so that
 * order and identity can be tested apart. Texts joins the channel's messages into one string, in
 * which a wrong order, a repeat or a gap shows at once.
 */
#include <array>
#include <gmock/gmock.h>

#include "game/services/social/chat/ChatModel.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

// Two calls never give the same message, even with equal time and text; to play a second copy,
// pass the same object again. The author is always account 7.
ChatMessage Message(std::int64_t milliseconds, std::string text) {
    return {Guid::New(), FromUnixTimestamp(milliseconds),
            std::make_shared<OvrinNet::UserContent>(7, std::move(text))};
}

class ChannelModelTest : public testing::Test {
protected:
    std::string Texts() const {
        std::string texts;
        for (const ChatMessage& message : Channel.Messages())
            texts += message.As<OvrinNet::UserContent>()->Text;
        return texts;
    }

    // Declared in this order because each is built from the one before.
    PlayerTable Players;
    ChatModel Chat{Players, [] { return true; }};
    ChannelModel Channel{"owls", Chat};
};

TEST_F(ChannelModelTest, EachMessageIsThereOnceAlsoWhenTwoShareAMillisecond) {
    const ChatMessage live = Message(5, "d");
    Channel.AddMessage(live, MessageState::Approved);
    Channel.AddMessage(Message(5, "e"), MessageState::Approved);
    // The page repeats `live`, which must not appear twice. Its "c" shares the millisecond of "d"
    // and "e" but comes before "d" in the page, and so it does in the channel.
    Channel.AddPage({{Message(1, "a"), Message(5, "c"), live, Message(9, "f")}, "older"});
    Channel.AddMessage(Message(2, "b"), MessageState::Approved);
    EXPECT_EQ(Texts(), "abcdef");
    EXPECT_TRUE(Channel.HasOlderHistory());
}

TEST_F(ChannelModelTest, TheServersCopyOnlyChangesTheStateWhicheverComesFirst) {
    std::vector<std::size_t> places;
    Channel.OnMessageAdded += [&](std::size_t index, const ChatMessage&) { places.push_back(index); };
    for (const auto& states : {std::array{MessageState::Received, MessageState::Approved},
                               std::array{MessageState::Approved, MessageState::Received}}) {
        // One identifier goes in with both states, in either order; Approved stays even when
        // Received comes after it.
        const ChatMessage own = Message(5, "a");
        for (const MessageState state : states)
            Channel.AddMessage(own, state);
        EXPECT_EQ(Channel.StateOf(own.Identifier), MessageState::Approved);
    }
    // A muted author's message is still kept, hence the "b" in the text, but it is not announced:
    // only places 0 and 1 were told.
    Chat.AddToMuteList(*Players.GetPlayer(7));
    Channel.AddMessage(Message(6, "b"), MessageState::Approved);
    EXPECT_EQ(Texts(), "aab");
    EXPECT_THAT(places, ElementsAre(0, 1));
}

TEST_F(ChannelModelTest, OnlyTheServersCopyOfAnUnsentMessageTakesItsPlace) {
    constexpr std::int64_t sent = 86'400'000;
    const ChatMessage draft = Message(sent, "gg");
    Channel.AddMessage(draft, MessageState::Unsent);
    // Same text, but almost a day older than the draft, so it is another message and the draft
    // stays.
    Channel.AddPage({{Message(5, "gg")}, ""});
    EXPECT_EQ(Channel.StateOf(draft.Identifier), MessageState::Unsent);
    // The device's idea of the server's time may be a little off.
    Channel.AddHistory({Message(sent - 500, "gg")});
    // The copy, half a second off, has replaced the draft, whose identifier is therefore unknown
    // now.
    EXPECT_EQ(Channel.StateOf(draft.Identifier), std::nullopt);
}

TEST_F(ChannelModelTest, AChannelKeepsItsMessagesUnderANewId) {
    for (const char* const id : {"owls", "larks"})
        Chat.AddChannel(std::make_unique<ChannelModel>(id, Chat));
    Chat.GuildChannelId = "owls";
    const ChatMessage message = Message(5, "a");
    Chat.GuildChannel()->AddMessage(message, MessageState::Approved);
    // "larks" is taken by another channel, so nothing is renamed and "owls" remains. The free
    // "crows" below does work, and the messages move along.
    Chat.SetChannelId(Chat.GuildChannelId, "larks");
    EXPECT_TRUE(Chat.GetChannel("owls"));
    Chat.SetChannelId(Chat.GuildChannelId, "crows");
    EXPECT_FALSE(Chat.GetChannel("owls"));
    EXPECT_EQ(Chat.GuildChannel()->Id, "crows");
    EXPECT_EQ(*Chat.GuildChannel()->FindMessage(message.Identifier), message);
    EXPECT_EQ(Chat.GuildChannel()->FindMessage(Guid::New()), nullptr);
}

}  // namespace
}  // namespace Havrel
