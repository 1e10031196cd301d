#include <gmock/gmock.h>

#include "backend/chat/ChatClient.h"
#include "backend/chat/messages/CoreSystemMessages.h"
#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/session/SfcToken.h"
#include "backend/core/tasks/PostLoginTasks.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "stand-in/chat/Chat.h"
#include "tests/backend/kit/Causes.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using StandIn::Call;
using StandIn::ServerKind;
using StandIn::TestClient;
using testing::ElementsAre;

// Members are initialised in the order they are declared: Client has to exist before Account logs
// it in, and the login comes before the chat client is fetched. The constructor's body runs after
// them, when Chat and Heard can be used.
struct Player {
    explicit Player(StandIn::TestWorld& world)
        : World(world), Client(world, {}, TestClient::Files::InMemory) {
        Chat.ChatMessageReceived +=
            [this](const std::string&, const ChatMessage& message) { Heard.push_back(message); };
        // The tasks are a routine that moves only when stepped. Each check by Until steps it once,
        // and the wait ends when MoveNext has nothing left to do.
        Routine afterLogin = ToRecursive(Client.Get<PostLoginTasks>()->Run());
        world.Until([&] { return !afterLogin.MoveNext(); });
    }

    // Gives a function rather than a token, since the client fetches again when it renews. Closed
    // is read at each call, so a test can set it after joining and make only the later fetches
    // fail. A fetch that fails still counts in Fetches.
    ChatTokenFetchFunction TokenFor(std::string channel, bool canWrite = true) {
        return [=, this]() -> Task<ChatToken> {
            ++Fetches;
            if (channel == Closed)
                return FromException<ChatToken>(std::make_exception_ptr(IOException("No longer a member")));
            return FromResult(World.Server.Run(
                Account, [&](Call& call) { return IssueChatToken(call, channel, canWrite); }));
        };
    }
    void Join(std::string channel, bool canWrite = true) {
        World.Ended(Chat.JoinChannel(TokenFor(channel, canWrite))).Wait();
    }

    StandIn::TestWorld& World;
    TestClient Client;
    const std::int64_t Account = Client.LogIn();
    ChatClient& Chat = *Client.Get<ChatClient>();
    std::vector<ChatMessage> Heard;
    int Fetches = 0;
    std::string Closed;
};

struct ChatTest : testing::Test {
    std::size_t Asked(std::string_view command) { return World.Server.Journal.Count(command); }

    StandIn::TestWorld World;
    // Declared after World because it keeps a reference to it, and so is destroyed first.
    Player Ann{World};
};

TEST_F(ChatTest, CarriesMessagesToThoseInTheChannelAndPagesItsHistory) {
    Player bob(World);
    Ann.Join("owls");
    Ann.Join("larks");
    bob.Join("owls");
    // Bob is not in larks. If this reached him, his list would differ from the history of owls
    // compared below.
    World.Ended(Ann.Chat.SendMessage("larks", "Not for Bob")).Wait();
    // Numbers 0 to 10 are Bob's messages 0 to 10, so the system message after them has index 11,
    // and the total is 21 + 1 = 22. The capitals must lead to the same channel as "owls". A second
    // passes after each post, so no two are sent at the same moment.
    for (int number = 0; number < 21; ++number) {
        World.Ended(Ann.Chat.SendMessage("OWLS", std::to_string(number))).Wait();
        World.Pass(1s);
        if (number == 10)
            World.Server.Run(0, [](Call& call) {
                PostSystemMessage(call, "owls", "CORE.GUILD.PROMOTE", {{"sa", 7}, {"sia", 9}, {"rid", 2}});
            });
        World.Pass(1s);
    }
    World.Until([&] { return bob.Heard.size() == 22; });
    EXPECT_EQ(bob.Heard[0].As<UserContent>()->Sender, Ann.Account);
    EXPECT_EQ(bob.Heard[11].As<UserPromoted>()->ChangedMemberId, 9);

    // Two at once, each with its own page.
    const auto owls = Ann.Chat.GetChatLog("owls"), larks = Ann.Chat.GetChatLog("larks");
    EXPECT_EQ(World.Ended(larks).Result().Messages.size(), 1u);
    const ChatLogPage latest = World.Ended(owls).Result();
    const ChatLogPage older = World.Ended(Ann.Chat.GetChatLog("owls", latest)).Result();
    // The second page is the earlier one, so it goes first to restore the order in which Bob heard
    // the messages.
    std::vector<ChatMessage> all = older.Messages;
    all.insert(all.end(), latest.Messages.begin(), latest.Messages.end());
    EXPECT_EQ(all, bob.Heard);
    // The older page already reached the beginning. Its successor is empty at once, without a
    // World.Ended, and the count below stays at three requests: one for larks and two for owls.
    EXPECT_THAT(Ann.Chat.GetChatLog("owls", older).Result().Messages, testing::IsEmpty());
    EXPECT_EQ(Asked("c.fmh"), 3u);
}

TEST_F(ChatTest, FailsWhatIsNotAllowed) {
    Ann.Join("news", false);
    const auto report = std::make_shared<ReportMessageRequest>();
    // None of these is given time to run: the client itself refuses writing or reporting without
    // the right to write, and any use of a channel it has not joined.
    for (const Task<>& task :
         std::vector<Task<>>{Ann.Chat.SendMessage("news", "Hi"), Ann.Chat.ReportMessage("news", report),
                             Ann.Chat.SendMessage("unknown", "Hi"), Ann.Chat.GetChatLog("unknown")})
        EXPECT_TRUE(FailureAs<InvalidChatChannelAccessException>(task.Failure()));

    // A request built by hand with the channel's own key gets past the client's check, so here it
    // is the server that refuses.
    const auto cheeky = std::make_shared<PostMessageRequest>();
    cheeky->ChannelToken = Ann.Chat.FindChannelToken("news").AccessKey;
    EXPECT_EQ(InnermostMessage(World.Ended(Ann.Chat.SendMessage(cheeky)).Failure()),
              "Request failed, received error code MissingRights");

    Ann.Chat.Disconnect();
    EXPECT_TRUE(FailureAs<ChatOfflineException>(Ann.Chat.GetChatLog("news").Failure()));
    EXPECT_TRUE(Ann.Chat.FindChannelToken("news").IsEmpty());
}

TEST_F(ChatTest, JoinsNoChannelWithATokenThatIsNoGood) {
    const auto join = [&](DateTime expiry) {
        return World
            .Ended(Ann.Chat.JoinChannel([=] {
                return FromResult(ChatToken{"owls", "forged", true, expiry});
            }))
            .Failure();
    };
    // A token that ends at this very moment is already too late. The next one has no such problem,
    // so what fails there is its forged key, and the error lies deeper, as a cause.
    EXPECT_TRUE(FailureAs<ArgumentException>(join(WallClock::Now())));
    EXPECT_TRUE(CauseOf<ChatRequestInvalidException>(join(LatestDateTime)));
    EXPECT_FALSE(Ann.Chat.IsActive("owls"));
    // A failed join must not spoil the connection for the next one.
    Ann.Join("larks");
}

TEST_F(ChatTest, DoesNotWaitForEverForAPage) {
    Ann.Join("owls");
    World.Server.Faults.Drop("c.fhm", 2);
    const auto lost = Ann.Chat.GetChatLog("owls");
    World.Ended(Ann.Chat.SendMessage("owls", "Answered after it")).Wait();
    World.Pass(31s);
    EXPECT_TRUE(FailureAs<TaskTimeoutException>(lost.Failure()));

    const auto cutOff = Ann.Chat.GetChatLog("owls");
    World.Ended(Ann.Chat.SendMessage("owls", "Answered after it")).Wait();
    Ann.Chat.Disconnect();
    EXPECT_TRUE(FailureAs<ChatOfflineException>(cutOff.Failure()));
}

TEST_F(ChatTest, RenewsTokensFiveMinutesAheadAndLeavesWhereItCannot) {
    std::vector<std::string> deactivated;
    Ann.Chat.ChannelDeactivated += [&](const std::string& channel) { deactivated.push_back(channel); };
    Ann.Join("owls");
    Ann.Join("larks");
    Ann.Closed = "owls";
    // Five minutes ahead of a token's end is 55 minutes after it was issued, as it lasts an hour.
    // One second earlier there are still just the two fetches made by joining.
    World.Pass(55min - 1s);
    EXPECT_EQ(Ann.Fetches, 2);
    World.Pass(1s);
    World.Until([&] { return Asked("c.fsc") == 4; });
    EXPECT_THAT(deactivated, ElementsAre("owls"));
    // The last request names the current token of larks alone, so owls is no longer asked for.
    EXPECT_EQ(World.Server.Journal.Requests("c.fsc").back().Parameters["cr"],
              LooseValue(LooseList{Ann.Chat.FindChannelToken("larks").AccessKey}));
}

TEST_F(ChatTest, GetsALostConnectionBackWithItsChannelsOrGivesUpAfterThreeAttempts) {
    Ann.Join("owls");
    // Two hang-ups use up two of the three attempts, and the third brings the channel back without
    // a new join.
    World.Server.Faults.HangUpAt("c.lz", 2);
    World.Server.HangUp(ServerKind::Chat);
    World.Until([&] { return Asked("c.fsc") == 3; });
    World.Ended(Ann.Chat.SendMessage("owls", "Back")).Wait();

    std::exception_ptr failure;
    Ann.Chat.ConnectionAttemptFailed += [&](const std::exception_ptr& why) { failure = why; };
    // Now each login is refused. The journal is cleared so that the count below holds nothing but
    // the attempts of this second loss.
    Ann.Client.Get<SfcToken>()->Set("forged");
    World.Server.Journal.Clear();
    World.Server.HangUp(ServerKind::Chat);
    World.Until([&] { return failure != nullptr; });
    EXPECT_EQ(InnermostMessage(failure), "Login with token failed: InvalidToken");
    EXPECT_EQ(Asked("c.lz"), 3u);
}

TEST_F(ChatTest, GivesUpOnAServerThatKeepsHangingUp) {
    for (const char* command : {"c.lz", "c.r"}) {
        SCOPED_TRACE(command);
        Ann.Chat.Disconnect();
        // There are as many faults as attempts, so the first connection uses them up and its
        // outcome does not matter. The second finds none left and has to succeed.
        World.Server.Faults.HangUpAt(command, ChatClient::MaxReconnectionAttempts);
        std::ignore = World.Ended(Ann.Chat.ConnectAsync());
        const Task<> next = Ann.Chat.ConnectAsync();
        EXPECT_FALSE(next.IsCompleted()) << "It had begun again by itself.";
        World.Ended(next).Wait();
    }
}

TEST_F(ChatTest, OutlastsTheSessionByAMinuteAndForgetsAnotherAccountsChannels) {
    Ann.Join("owls");
    Ann.Client->Disconnect();
    // The session has ended but the chat stays for 60 seconds. When it closes by itself it keeps
    // its channels, which are dropped only once another account connects.
    World.Pass(59s);
    EXPECT_TRUE(Ann.Chat.IsConnected());
    World.Pass(1s);
    EXPECT_FALSE(Ann.Chat.IsConnected());
    EXPECT_TRUE(Ann.Chat.IsActive("owls"));

    Ann.Client.LogIn();
    World.Ended(Ann.Chat.ConnectAsync()).Wait();
    EXPECT_FALSE(Ann.Chat.IsActive("owls"));

    // Switching the service off closes the open connection as well, and a new attempt is cancelled
    // rather than failed.
    Ann.Client.Get<DisabledServices>()->Set({"chat"});
    EXPECT_TRUE(Ann.Chat.ConnectAsync().IsCanceled());
    EXPECT_FALSE(Ann.Chat.IsConnected());
}

TEST(SystemMessageParser, HandsOnWhatItCannotRead) {
    const SystemMessageParser parser;
    // The sender is text where a number belongs, and the second type is unknown. In both cases
    // type and fields come back as they were.
    const GameServerMap fields{{"sa", "nobody"}};
    for (const char* type : {"core.guild.join", "game.unknown"}) {
        const auto raw =
            std::dynamic_pointer_cast<const RawSystemContent>(parser.ParseNetworkMessage(type, fields));
        ASSERT_TRUE(raw);
        EXPECT_EQ(raw->Type, type);
        EXPECT_EQ(raw->Fields, fields);
    }
}

}  // namespace
}  // namespace OvrinNet
