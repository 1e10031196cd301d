#include <gmock/gmock.h>

#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/session/ISfcConnectionService.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/game-server/session/SfcTokenController.h"
#include "backend/sfc/messages/FrameworkMessages.h"
#include "stand-in/accounts/Account.h"
#include "tests/backend/kit/Causes.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using StandIn::Faults;
using StandIn::TestClient;
using StandIn::TestLogin;
using testing::ElementsAre;

// The framework makes a new fixture for each test, so no account, fault or journal entry carries
// over.
struct SessionTest : testing::Test {
    // Runs the world until the command has been counted at least this often since the journal was
    // last cleared.
    void UntilAsked(std::string_view command, std::size_t times = 1) {
        World.Until([&] { return World.Server.Journal.Count(command) >= times; });
    }

    StandIn::TestWorld World;
};

// The inner block destroys the first client before another is made over the same world. The second
// never logs in, so its token can only come from what the first one left behind.
TEST_F(SessionTest, OpensWithTimeLoginAndLimitsAndKeepsItsToken) {
    std::string token;
    {
        TestClient client(World);
        const std::int64_t account = client.LogIn();
        // The match is exact: a further command, or another order, fails it.
        EXPECT_THAT(World.Server.Journal.Names(),
                    ElementsAre("SFC.handshake", "c.gt", TestLogin::Name, "c.r"));
        EXPECT_EQ(ToJson(World.Server.Journal.Requests(TestLogin::Name)[0].Parameters["v"]),
                  R"("1.0.0.pal")");
        EXPECT_TRUE(client.Get<Connectivity>()->IsConnected(Backend::Tirro1));
        EXPECT_EQ(client.Get<SessionInformation>()->Current().NewAccount, true);
        EXPECT_TRUE(std::filesystem::exists(World.Folder.Path() / "kept/OVNT" / std::to_string(account)));
        token = client.Get<SfcToken>()->Token();

        client->Disconnect();
        // A disconnection that was asked for is reported once and carries no failure.
        EXPECT_THAT(client.Disconnections, ElementsAre(nullptr));
        EXPECT_FALSE(client.Get<Connectivity>()->IsConnected(Backend::Tirro1));
    }
    EXPECT_EQ(TestClient(World).Get<SfcToken>()->Token(), token);
}

TEST_F(SessionTest, ChangesNothingWhenTheLoginFailsAndMayTryAgain) {
    // Makes a fault that overwrites one key of the login's answer. Both inner lambdas capture by
    // copy, since they run after this one has returned.
    const auto answers = [](const char* key, LooseValue value) {
        return [=](Faults& faults) {
            faults.Alter(TestLogin::Name, [=](LooseMap& answer) { answer.Set(key, value); });
        };
    };
    // The first eight cases alter the answer, the others break the exchange itself. An account id
    // of 0 counts as missing, just as a null salt does.
    const std::pair<std::function<void(Faults&)>, const char*> cases[] = {
        {answers("r", "V"), "Game version is invalid"},
        {answers("r", "P"), "Network protocol is invalid"},
        {answers("r", "C"), "The user credentials are invalid."},
        {answers("r", "G"), "The game key is invalid"},
        {answers("r", "B"), "The user is banned."},
        {answers("r", "M"), "Account merged"},
        {answers("a", 0), "Response missing Account Id"},
        {answers("sa", nullptr), "Response missing Salt"},
        {[](Faults& faults) { faults.Garble("SFC.handshake"); },
         "Attempted to deserialize a '238', which is not supported."},
        {[](Faults& faults) { faults.HangUpAt("SFC.handshake"); }, "The connection has been shut down."},
        {[](Faults& faults) { faults.HangUpAt(TestLogin::Name); }, "A task was canceled."},
    };
    // One client goes through all the cases, so each attempt also shows that the failure before it
    // left nothing in the way. Nothing clears the faults in between; each has to be used up by its
    // own attempt.
    TestClient client(World);
    for (const auto& [spoil, message] : cases) {
        spoil(World.Server.Faults);
        const auto login = client.NewLogin();
        const Task<> attempt =
            World.Ended(client->ConnectAsync(login, World.Server.AddressOf(StandIn::ServerKind::Game)));
        // The login's error is a general wrapper with the real cause at its bottom. The wrapper's
        // text depends on whether the attempt was cancelled or failed, the cause's text on the
        // case.
        EXPECT_EQ(InnermostMessage(login->Error()), message);
        EXPECT_EQ(MessageOf(login->Error()),
                  attempt.IsCanceled() ? "Connection process was cancelled." : "Connection task failed.");
        EXPECT_FALSE(client->IsConnected());
        EXPECT_EQ(client.Get<AccountInformation>()->Identifier(), std::nullopt);
    }
    // Each failed attempt is reported exactly once: eleven cases, eleven disconnections.
    EXPECT_EQ(client.Disconnections.size(), std::size(cases));
    client.LogIn();
}

// The first login creates the account, which the server then marks as banned. The numbers are
// milliseconds: an end at Now + 1000 gives the one second expected below.
TEST_F(SessionTest, TellsABannedPlayerWhyAndForHowLong) {
    TestClient client(World);
    const std::int64_t account = client.LogIn();
    World.Server.Run(account, [](StandIn::Call& call) {
        call.Own<StandIn::Account>().Banned = {call.Now, call.Now + 1000, "Rude"};
    });
    const Task<> attempt = World.Ended(client.BeginLogIn(account));
    const auto* ban = FailureAs<LoginBannedException>(attempt.Failure());
    ASSERT_TRUE(ban);
    EXPECT_EQ(*ban->BanEnd - ban->BanStart, 1s);
    EXPECT_EQ(ban->BanReason, "Rude");
}

TEST_F(SessionTest, WaitsForNoStepForEver) {
    TestClient client(World);
    // Each step of the login goes unanswered in turn. The handshake has a message of its own; for
    // the others the innermost message is just the command's name.
    for (const auto& [silent, message] : {std::pair("SFC.handshake", "Handshake timed out"),
                                          {"c.gt", "c.gt"},
                                          {TestLogin::Name, TestLogin::Name},
                                          {"c.r", "c.r"}}) {
        // With the journal cleared, UntilAsked sees only what this attempt sends.
        World.Server.Journal.Clear();
        World.Server.Faults.Drop(silent);
        const Task<> attempt = client.BeginLogIn();
        // Time may pass only once the request has arrived; otherwise the 31 seconds would not be
        // spent waiting for this step.
        UntilAsked(silent);
        World.Pass(31s);
        ASSERT_TRUE(attempt.IsCompleted()) << silent;
        EXPECT_EQ(InnermostMessage(attempt.Failure()), message);
    }

    // The login succeeds without the token, so this wait is separate, and it ends as cancelled
    // rather than failed.
    World.Server.Faults.Drop("c.gtk");
    World.Ended(client.BeginLogIn()).Wait();
    const Task<> token = client.Get<SfcTokenController>()->WaitForTokenAsync();
    World.Pass(31s);
    EXPECT_TRUE(token.IsCanceled());
}

// The attempt given up never got past the handshake. The one login request in the journal
// therefore belongs to the two later attempts, which share it.
TEST_F(SessionTest, JoinsAnAttemptUnderWayButNotOneThatWasGivenUp) {
    TestClient client(World);
    World.Server.Faults.Drop("SFC.handshake");
    const Task<> givenUp = client.BeginLogIn();
    UntilAsked("SFC.handshake");
    client->Disconnect();
    EXPECT_TRUE(givenUp.IsCanceled());

    // What needs no login may be sent from the first moment.
    World
        .Ended(WhenAll({client.BeginLogIn(), client.BeginLogIn(),
                        client->SendAsync(std::make_shared<KeepAliveRequest>())}))
        .Wait();
    EXPECT_EQ(World.Server.Journal.Count(TestLogin::Name), 1u);
}

TEST_F(SessionTest, EndsWhenTheServerSaysSo) {
    // The second client keeps its files in memory, apart from the folder of the world that both
    // belong to.
    TestClient first(World), second(World, {}, TestClient::Files::InMemory);
    const std::int64_t account = first.LogIn();
    // With this request unanswered the token stays awaited, so the pushed bump is what ends the
    // wait. It does not end the session: the second client's first disconnection is the kick.
    World.Server.Faults.Drop("c.gtk");
    World.Ended(second.BeginLogIn(account)).Wait();
    World.Server.Push(account, ThirdPartyBumpResponse());
    EXPECT_TRUE(World.Ended(second.Get<SfcTokenController>()->WaitForTokenAsync()).Result().ThirdPartyBumped);

    World.Server.Push(account, KickResponse());
    World.Until([&] { return !first->IsConnected() && !second->IsConnected(); });
    EXPECT_TRUE(FailureAs<DisconnectionBumpException>(first.Disconnections.at(0)));
    EXPECT_TRUE(FailureAs<DisconnectionKickException>(second.Disconnections.at(0)));
}

// Stands in for the service that is asked to reconnect, and keeps the task of each attempt so that
// they can be counted. Begin must be set before a connection is lost, as calling an empty function
// throws.
struct Reconnection : Trackable, ISfcConnectionService {
    Task<> ConnectAsync() override { return Attempts.emplace_back(Begin()); }

    std::function<Task<>()> Begin;
    std::vector<Task<>> Attempts;
};

TEST_F(SessionTest, TriesOnceToGetALostSessionBack) {
    // Registered under its own type too, so the test can reach the object that the client uses.
    TestClient client(World, {{"SfcErrorHandling", 2}}, TestClient::Files::OfTheWorld,
                      {Service<Reconnection>().As<ISfcConnectionService, Reconnection>().WithPriority(2)});
    const std::int64_t account = client.LogIn();
    Reconnection& service = *client.Get<Reconnection>();
    service.Begin = [&] { return client.BeginLogIn(account); };

    World.Server.HangUp();
    // A loss that is made good is not reported as a disconnection.
    World.Until([&] { return service.Attempts.size() == 1 && client->IsConnected(); });
    EXPECT_THAT(client.Disconnections, testing::IsEmpty());

    // Now the attempt to reconnect is cut off at its login, and the loss is reported.
    World.Server.Faults.HangUpAt(TestLogin::Name);
    World.Server.HangUp();
    World.Until([&] { return !client.Disconnections.empty(); });
    EXPECT_TRUE(FailureAs<DisconnectionSocketException>(client.Disconnections[0]));
    EXPECT_FALSE(client.Get<Connectivity>()->IsConnected(Backend::Tirro1));

    client.LogIn(account);
    client->Disconnect(std::make_exception_ptr(DisconnectionManualException()));
    EXPECT_EQ(client.Disconnections.size(), 2u);
    // One attempt for each of the two losses, none for the manual disconnection and none for the
    // login made directly.
    EXPECT_EQ(service.Attempts.size(), 2u);
}

TEST_F(SessionTest, AsksTheTimeNowAndThenAndAddsHalfTheRoundTrip) {
    TestClient client(World);
    client.LogIn();
    client.Get<NetworkTimeManager>()->SyncFrequency = 15s;
    World.Server.Answer(
        [](StandIn::Call&, const TimeRequest&, TimeResponse& response) { response.Time = 5'000'000; });
    // Set after the login, whose own time request is the one already counted. Holding the next
    // lets the test decide how long the round trip takes.
    World.Server.Faults.Hold("c.gt");

    World.Pass(14s);
    client.Settle();
    EXPECT_EQ(World.Server.Journal.Count("c.gt"), 1u);
    // At 14 seconds nothing was asked; this one completes the 15 of SyncFrequency.
    World.Pass(1s);
    client.Settle();
    World.Pass(200ms);
    World.Server.Faults.Release("c.gt");
    client.Settle();
    // The round trip took 200 ms, so half of it is added to the server's time: 5'000'000 + 100.
    EXPECT_EQ(client.Get<TirroTime>()->CurrentUnixTimestamp(), 5'000'100);
}

}  // namespace
}  // namespace OvrinNet
