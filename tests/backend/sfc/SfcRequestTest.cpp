#include <gmock/gmock.h>

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/game-server/RequestExtensions.h"
#include "backend/game-server/commands/CompositeCommand.h"
#include "backend/game-server/commands/OnlineOptionsCommands.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "backend/game-server/commands/TopicCommands.h"
#include "backend/sfc/SfcEndpoint.h"
#include "tests/backend/kit/Causes.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using StandIn::Faults;
using StandIn::TestClient;
using StandIn::TestWorld;
using testing::ElementsAre;

auto Option(std::string key = "key") {
    const auto request = std::make_shared<OnlineOptionsReadRequest>();
    request->Key = std::move(key);
    return request;
}

struct SfcRequestTest : testing::Test {
    void UntilAsked(std::string_view command, std::size_t times) {
        World.Until([&] { return World.Server.Journal.Count(command) >= times; });
    }
    void LimitNext(const char* command, std::chrono::milliseconds delay) {
        World.Server.Faults.Alter(
            command, [delay](LooseMap& answer) { answer.Set("nt", WallClock::NowMs() + delay.count()); });
    }

    TestWorld World;
};

TEST_F(SfcRequestTest, SendsOneOfACommandAtATime) {
    TestClient client(World);
    client.LogIn();
    const auto first = Option("1"), second = Option("2"), aborted = Option("3"), last = Option("4");
    std::vector<int> ahead;
    std::vector<Task<>> tasks;
    for (const auto& request : {first, second, aborted, last}) {
        request->OnQueuedEvent += [&](int count) { ahead.push_back(count); };
        tasks.push_back(client->SendAsync(request));
    }
    EXPECT_THAT(ahead, ElementsAre(0, 1, 2));
    client->Abort(aborted);
    EXPECT_TRUE(tasks[2].IsCanceled());

    World.Ended(tasks.back()).Wait();
    std::string keys;
    for (const auto& entry : World.Server.Journal.Requests("c.pr"))
        keys += *entry.Parameters["k"].If<std::string>();
    EXPECT_EQ(keys, "124");
    EXPECT_EQ(last->SendingState, SendingState::Done);
}

TEST_F(SfcRequestTest, HoldsOneCommandForAShortLimitAndAllForALongOne) {
    TestClient client(World);
    client.LogIn();
    for (const auto limit : {30s, 150s}) {
        LimitNext("c.pr", limit);
        World.Ended(client->SendAsync(Option())).Wait();

        const auto same = Option();
        const auto other = std::make_shared<OnlineStorageReadRequest>();
        TimeSpan told{};
        same->OnRateLimitedEvent += [&](TimeSpan delay) { told = delay; };
        const Task<> both = WhenAll({client->SendAsync(same), client->SendAsync(other)});
        EXPECT_EQ(told, limit);
        EXPECT_EQ(other->SendingState, limit == 30s ? SendingState::Sent : SendingState::RateLimited);
        World.Until([&] { return !client.Get<SfcEndpoint>()->IsBusy(); });

        World.Pass(limit - 1ms);
        EXPECT_EQ(same->SendingState, SendingState::RateLimited);
        World.Pass(1ms);
        World.Ended(both).Wait();
    }
}

TEST_F(SfcRequestTest, HeedsTheLimitsOfTheLoginUnlessTheyAreSwitchedOff) {
    struct Impatient : SfcRequest<OnlineOptionsReadResponse> {
        Impatient() : SfcRequest({.Id = "c.pr", .CancelInsteadOfQueue = true}) {}
    };
    World.Server.Faults.Alter("c.r", [](LooseMap& answer) {
        answer.Set("l", LooseList{LooseMap{{"k", "c.pr"}, {"nt", INT64_MAX}}});
    });
    TestClient limited(World), free(World, {}, TestClient::Files::InMemory);
    limited.LogIn();
    EXPECT_TRUE(limited->SendAsync(std::make_shared<Impatient>()).IsCanceled());

    free.Get<DisabledServices>()->Set({"OvrinNetRateLimitHandling"});
    free.LogIn();
    const auto first = Option(), second = Option();
    World.Ended(WhenAll({free->SendAsync(first), free->SendAsync(second)})).Wait();
    EXPECT_EQ(second->TimeSent, first->TimeSent);
    EXPECT_EQ(World.Server.Journal.Count("c.r"), 1u);
}

TEST_F(SfcRequestTest, TriesThreeTimesUnderNewIdsAndThenHangsUp) {
    TestClient client(World, {{"SfcNbRetries", 2}, {"Timeout", 10'000}});
    client.LogIn();
    World.Server.Faults.Drop("c.pr", Faults::Always);
    const auto result = client->SendWithIErrorAsync(Option());
    for (std::size_t attempt = 1; attempt <= 3; ++attempt) {
        UntilAsked("c.pr", attempt);
        World.Pass(10s);
        EXPECT_FALSE(result.IsCompleted());
        World.Pass(1ms);
    }

    std::vector<std::int64_t> ids;
    for (const auto& entry : World.Server.Journal.Requests("c.pr"))
        ids.push_back(*entry.Parameters["s"].ToInteger());
    EXPECT_THAT(ids, ElementsAre(4, 5, 6));
    EXPECT_TRUE(FailureAs<TimeoutException>(result.Result().Error->Exception));
    ASSERT_EQ(client.Disconnections.size(), 1u);
    EXPECT_EQ(InnermostMessage(client.Disconnections[0]), "c.pr");
}

TEST_F(SfcRequestTest, LosesTheConnectionOverAFailureUnlessItMayRecover) {
    for (const int retries : {0, 1}) {
        TestClient client(World, {{"SfcNbRetries", retries}});
        client.LogIn();
        const Task<> tooLong = client->SendAsync(Option(std::string(70'000, 'x')));
        EXPECT_TRUE(CauseOf<ArgumentOutOfRangeException>(tooLong.Failure()));
        EXPECT_EQ(client->IsConnected(), retries > 0);
        if (retries > 0) World.Ended(client->SendAsync(Option())).Wait();
    }
}

TEST_F(SfcRequestTest, AsksAgainOrFailsAtOnceWhenItCannotReadTheAnswer) {
    for (const int retries : {1, 0}) {
        TestClient client(World, {{"SfcNbRetries", retries}, {"SfcErrorHandling", 1}});
        client.LogIn();
        const std::size_t before = World.Server.Journal.Count("c.pr");
        World.Server.Faults.Alter("c.pr", [](LooseMap& answer) { answer.Set("v", LooseList{}); });
        const auto request = Option();
        std::ignore = World.Ended(client->SendAsync(request));
        EXPECT_EQ(request->Continue(), retries == 1);
        EXPECT_EQ(World.Server.Journal.Count("c.pr"), before + 1 + retries);
        EXPECT_EQ(client->IsConnected(), retries == 1);
    }
}

TEST_F(SfcRequestTest, EndsAtOnceWhenItsCallerCancelsAndIsNeverSentAgain) {
    TestClient client(World, {{"SfcNbRetries", 2}});
    client.LogIn();
    World.Server.Faults.Drop("c.pr");
    CancellationTokenSource source;
    const Task<> sent = client->SendAsync(Option(), source.Token());
    const Task<> queued = client->SendAsync(Option(), source.Token());
    source.Cancel();
    EXPECT_TRUE(sent.IsCanceled() && queued.IsCanceled());

    World.Ended(client->SendAsync(Option())).Wait();
    EXPECT_EQ(World.Server.Journal.Count("c.pr"), 2u);
}

TEST_F(SfcRequestTest, IsRefusedOfflineOrWaitsForTheSameAccount) {
    const auto refused = Option();
    bool hasHeard = false;
    TestClient(World)->Send(refused, [&](const auto& response) { hasHeard = !response; });
    EXPECT_TRUE(hasHeard);
    EXPECT_TRUE(FailureAs<RequestNotConnectedException>(refused->Error()));

    // Without limits, too, what was parked is released.
    TestClient client(World, {{"SfcOfflineQueueing", 1}});
    client.Get<DisabledServices>()->Set({"OVRINNETRATELIMITHANDLING"});
    const auto aborted = Option();
    const Task<> parked = client->SendAsync(Option()), taken = client->SendAsync(aborted);
    client->Abort(aborted);
    client.LogIn();
    World.Ended(parked).Wait();
    EXPECT_TRUE(taken.IsCanceled());

    client->Disconnect();
    const Task<> ofTheFirst = client->SendAsync(Option());
    client.LogIn();
    EXPECT_TRUE(World.Ended(ofTheFirst).IsCanceled());
    EXPECT_EQ(World.Server.Journal.Count("c.pr"), 1u);
}

TEST_F(SfcRequestTest, OutlastsTheConnectionWhenTheSettingsSaySo) {
    TestClient client(World, {{"SfcOfflineQueueing", 1}, {"SfcDisconnectionBehavior", 1}});
    const std::int64_t account = client.LogIn();
    LimitNext("c.pr", 30s);
    World.Ended(client->SendAsync(Option())).Wait();
    const Task<> held = client->SendAsync(Option());
    client->Disconnect();

    World.Server.Faults.HangUpAt(StandIn::TestLogin::Name);
    EXPECT_NE(World.Ended(client.BeginLogIn(account)).Status(), TaskStatus::RanToCompletion);
    client.LogIn(account);
    World.Ended(held).Wait();
}

struct KeptResponse : OnlineOptionsReadResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnThrottled};
};

TEST_F(SfcRequestTest, IsAnsweredFromTheCacheWhileItWouldHaveToWait) {
    struct Kept : SfcRequest<KeptResponse> {
        Kept() : SfcRequest({"c.pr"}) {}
        FieldTable Parameters() override { return {{"k", Key}}; }
        std::string Key = "motd";
    };
    TestClient client(World);
    client.LogIn();
    LimitNext("c.pr", 30s);
    World.Ended(client->SendAsync(std::make_shared<Kept>())).Wait();

    const auto again = std::make_shared<Kept>();
    ASSERT_TRUE(client->SendAsync(again).IsCompleted());
    EXPECT_EQ(again->SendingState, SendingState::Cached);
    EXPECT_EQ(again->Response()->Key, "motd");
}

TEST_F(SfcRequestTest, KeepsAQuietConnectionAliveAndNoticesADeadOne) {
    TestClient client(World, {{"SfcKeepAliveFrequency", 5}, {"SfcKeepAliveTimeout", 1000}});
    client.LogIn();
    UntilAsked("c.zv", 2);
    World.Server.Faults.Hold("c.zv");
    World.Until([&] {
        World.Pass(1001ms);
        return !client->IsConnected();
    });
    EXPECT_EQ(InnermostMessage(client.Disconnections.at(0)), "c.zv");
}

TEST_F(SfcRequestTest, CanBeWatchedFromOutside) {
    TestClient client(World, {{"SfcKeepAliveFrequency", 5}});
    SfcEndpoint& endpoint = *client.Get<SfcEndpoint>();
    int pauses = 0;
    endpoint.SetIdleStrategy([&] { ++pauses; });
    std::vector<std::string> seen;
    endpoint.StateChanged() +=
        [&](SfcProtocolState state, const std::exception_ptr&) { seen.push_back(EnumName(state)); };
    endpoint.ServerEventReceived() += [&](const SfcServerEvent& event) {
        if (const auto* deleted = event.If<TopicDeleted>()) seen.push_back("no more " + deleted->TopicKey);
    };
    endpoint.RegisterEventCallback<TopicDeleted>(
        [&](const TopicDeleted& event) { seen.push_back(event.TopicKey); });
    const std::int64_t account = client.LogIn();
    endpoint.ResponseReceived() += [&](const PendingRequestPtr& pending, const SfcResponsePtr&) {
        seen.push_back(pending->Request->Id());
    };
    World.Server.Push(account, TopicDeleted{"news"});
    World.Ended(client->SendAsync(Option())).Wait();

    World.Until([&] { return pauses > 1; });
    EXPECT_EQ(World.Server.Journal.Count("c.zv"), 0u);
    client->Disconnect();
    EXPECT_THAT(seen, ElementsAre("Connecting", "AwaitingSalt", "Connected", "news", "no more news", "c.pr",
                                  "Disconnected"));
}

TEST_F(SfcRequestTest, HasEachPartOfACompositeAnswerInItsOwnType) {
    TestClient client(World);
    CompositeCommand composite;
    composite.Add(Option());
    composite.Add(std::make_shared<OnlineStorageReadRequest>());
    EXPECT_EQ(ToJson(WriteFields(composite.Parameters(), Dialect::Wire, typeid(composite))),
              R"({"c":[{"co":"c.pr","k":"key","re":"O","s":1},{"co":"c.or","k":"","re":"O","s":2}]})");

    const auto read = [&](LooseMap part) {
        LooseMap answer{{"c", LooseList{std::move(part)}}};
        return std::static_pointer_cast<CompositeCommandResponse>(composite.ReadResponse(answer))
            ->CommandsResponses.at(0);
    };
    EXPECT_EQ(dynamic_cast<OnlineStorageReadResponse&>(*read({{"co", "c.or"}, {"v", 3}})).Version, 3);
    EXPECT_THROW(read({}), KeyNotFoundException);
    EXPECT_THROW(read({{"co", "c.gt"}}), KeyNotFoundException);
}

TEST_F(SfcRequestTest, IsNotStartedTwiceByRoutines) {
    TestClient client(World);
    client.LogIn();
    World.Server.Faults.Refuse("c.pr", "E7");
    const auto request = Option();
    Routine sending = RequestExtensions::Send(request);
    sending.MoveNext();
    EXPECT_THROW(RequestExtensions::Send(request).MoveNext(), InvalidOperationException);

    World.Until([&] { return !request->IsRunning(); });
    EXPECT_TRUE(FailureAs<RequestInvalidResponseException>(request->Error()));
    EXPECT_EQ(InnermostMessage(request->Error()), "Error returned from server\n Error UUid: E7");
}

TEST_F(SfcRequestTest, CancelsAllThatWaitsWhenTheBackendGoesWhereverItIs) {
    for (const char* held : {"SFC.handshake", "c.gt", StandIn::TestLogin::Name, "c.r", "c.pr"}) {
        World.Server.Journal.Clear();
        World.Server.Faults.Hold(held);
        std::vector<Task<>> tasks;
        {
            TestClient client(World, {{"SfcOfflineQueueing", 1}});
            tasks = {client->SendAsync(Option()), client->SendAsync(Option()), client.BeginLogIn()};
            UntilAsked(held, 1);
            World.Server.Faults.Release(held);  // the answer is on its way
        }
        EXPECT_TRUE(World.Ended(WhenAll(tasks)).IsCanceled()) << held;
    }
    EXPECT_THAT(World.Log.Messages, testing::IsEmpty());
}

}  // namespace
}  // namespace OvrinNet
