/*
 * Runs the two matchmaking services against a simulated server, and one web route against scripted
 * answers. A ranged search sends a c.km for an attempt and a c.kq when it gives that attempt up,
 * so the tests read the server's journal to tell how far a search has come. The journal's counts
 * run on through a whole test, so an expected number includes the searches before it. Tests move
 * the clock themselves where a search has to run out of time.
 */
#include <gmock/gmock.h>

#include "backend/core/errors/DisconnectionException.h"
#include "backend/matchmaking/GetMatchableProfileUnavailabilityTimeDelay.h"
#include "backend/matchmaking/GlobalMatchmaking.h"
#include "backend/matchmaking/OfflineMatchmaking.h"
#include "tests/backend/kit/Causes.h"
#include "tests/backend/kit/ScriptedWeb.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using StandIn::ServerKind;
using StandIn::TestClient;

struct MatchmakingTest : testing::Test {
    std::size_t Asked(std::string_view command) { return World.Server.Journal.Count(command); }
    // Moves the clock 10 ms before each check, the first included, for waits that end because time
    // has passed rather than because a message arrived.
    void PassUntil(const std::function<bool()>& holds) {
        World.Until([&] {
            World.Pass(10ms);
            return holds();
        });
    }

    // The order of these members matters: Client is built on World, Account logs Client in, and
    // the two references come out of Client. They are initialised from top to bottom and destroyed
    // in reverse, so World outlives its client.
    StandIn::TestWorld World;
    TestClient Client{World, {{"Timeout", nullptr}}};
    const std::int64_t Account = Client.LogIn();
    GlobalMatchmaking& Global = *Client.Get<GlobalMatchmaking>();
    OfflineMatchmaking& Offline = *Client.Get<OfflineMatchmaking>();
};

// The ranges are tried from narrow to wide, whatever their order in the list. Around 1000, a range
// of 50 reaches 1050 and misses the opponent at 1080; a range of 100 reaches 1100 and finds them,
// so 200 is not needed.
TEST_F(MatchmakingTest, WidensItsWindowUntilSomebodyIsInIt) {
    TestClient other(World, {{"Timeout", nullptr}}, TestClient::Files::InMemory);
    const std::int64_t opponent = other.LogIn();
    const auto waiting = other.Get<GlobalMatchmaking>()->BeginAsync(
        GlobalMatchmaking::GetRequestsForRange(1080, {500}), std::nullopt);
    // The opponent must be waiting first, so that the second c.km is surely the search's own.
    World.Until([&] { return Asked("c.km") == 1; });

    const auto search = Global.BeginAsync(GlobalMatchmaking::GetRequestsForRange(1000, {200, 50, 100}), 10s);
    World.Until([&] { return Asked("c.km") == 2; });
    World.Until([&] {
        // The clock stops once the first attempt is given up. If it ran on, the second attempt
        // could run out as well before its match is delivered.
        if (Asked("c.kq") == 0) World.Pass(10ms);
        return search.IsCompleted();
    });
    EXPECT_EQ(search.Result()->AccountIdOther, opponent);
    EXPECT_EQ(World.Ended(waiting).Result()->MatchPointsOther, 1000);
    // 1000 + 100; an attempt with the range of 200 would have shown 1200 here.
    EXPECT_EQ(World.Server.Journal.Requests("c.km").back().Parameters["u"].ToInteger(), 1100);
    EXPECT_EQ(Asked("c.kq"), 1u);
}

TEST_F(MatchmakingTest, MaySearchAgainHoweverASearchHasEnded) {
    const auto attempts = [] { return GlobalMatchmaking::GetRequestsForRange(1000, {1, 2}); };
    const auto timedOut = Global.BeginAsync(attempts(), 20ms);
    // A second search is refused while the first still runs, and it adds nothing to the journal:
    // the counts below fit the first search alone.
    EXPECT_EQ(MessageOf(Global.BeginAsync(attempts(), 20ms).Failure()), "Client is already connected.");
    PassUntil([&] { return timedOut.IsCompleted(); });
    EXPECT_TRUE(FailureAs<GlobalMatchmakingTimeOutException>(timedOut.Failure()));
    // Two ranges make two attempts, and each is withdrawn when its time is up.
    EXPECT_EQ(Asked("c.kq"), 2u);

    const auto cancelled = Global.BeginAsync(attempts(), std::nullopt);
    World.Until([&] { return Asked("c.km") == 3; });
    World.Ended(Global.CancelAsync()).Wait();
    // A cancelled search ends normally with an empty result, unlike a timeout, which fails, and a
    // lost connection, which cancels the task.
    EXPECT_FALSE(World.Ended(cancelled).Result());

    // The callback says whether to go on waiting. It turns false as soon as this search's own
    // c.km, the fourth, is in the journal, so the search gives up and sends the fourth c.kq.
    const auto bored = Global.BeginAsync(attempts(), std::nullopt, [&] { return Asked("c.km") < 4; });
    EXPECT_FALSE(World.Ended(bored).Result());
    EXPECT_EQ(Asked("c.kq"), 4u);

    const auto cutOff = Global.BeginAsync(attempts(), std::nullopt);
    World.Until([&] { return Asked("c.km") == 5; });
    World.Server.HangUp(ServerKind::Matchmaking);
    EXPECT_TRUE(World.Ended(cutOff).IsCanceled());

    // A match size of 7 is turned down before anything is sent, so c.km stays at 5. The task only
    // shows as cancelled; the reason has to be read from the request itself.
    const auto tooMany = GlobalMatchmaking::GetRequestsForRange(1000, {1}, "pool", 7);
    EXPECT_TRUE(World.Ended(Global.BeginAsync(tooMany, 1s)).IsCanceled());
    EXPECT_EQ(InnermostMessage(tooMany[0]->Error()), "Match size 7 must be within range (2 - 6 inclusive)");
    EXPECT_EQ(Asked("c.km"), 5u);
}

TEST_F(MatchmakingTest, ListensForOfflineOpponentsUntilTheConnectionBreaks) {
    // The refusal hits one c.kn only, so the second ConnectAsync shows that a failed attempt
    // doesn't block a later one.
    World.Server.Faults.Refuse("c.kn");
    EXPECT_EQ(MessageOf(World.Ended(Offline.ConnectAsync()).Failure()),
              "Couldn't create the message queues.");
    World.Ended(Offline.ConnectAsync()).Wait();

    std::vector<std::optional<std::string>> profiles;
    std::vector<std::exception_ptr> losses;
    Offline.AnswerReceived +=
        [&](const OfflineMatchmaking::Answer& answer) { profiles.push_back(answer.MatchableProfileData); };
    Offline.Disconnected += [&](const std::exception_ptr& why) { losses.push_back(why); };
    World.Server.Push(Account, OfflineMatchmaking::Answer{.MatchableProfileData = "team"},
                      ServerKind::Matchmaking);
    // An answer without a profile still reaches the handler, as nullopt and not as an empty
    // string.
    World.Server.Push(Account, OfflineMatchmaking::Answer{}, ServerKind::Matchmaking);
    World.Server.HangUp(ServerKind::Matchmaking);
    // Waiting for the loss is enough for both answers too, since they were pushed before the
    // connection was cut.
    World.Until([&] { return !losses.empty(); });
    EXPECT_THAT(profiles, testing::ElementsAre("team", std::nullopt));
    EXPECT_TRUE(FailureAs<DisconnectionTimeOutException>(losses[0]));
}

TEST(MatchmakingRoute, LeadsToItsOwnService) {
    ScriptedWeb web;
    web.Connect();
    WebServices::GetMatchableProfileUnavailabilityTimeDelay request({"arena"});
    // Nothing completes until the scripted answer is given, so the URL can be examined while the
    // request is still open.
    const Task<> sending = request.SendAsync();
    EXPECT_THAT(
        web.Next().Url,
        testing::HasSubstr("/matchmaking/command/matchableProfileUnavailabilityTimeDelay?poolName=arena"));
    web.AnswerWith(R"({"unavailabilityTimeDelayMillis":500})");
    ASSERT_TRUE(sending.IsCompleted());
    EXPECT_EQ(request.Payload->data->unavailabilityTimeDelayMillis, 500);
}

}  // namespace
}  // namespace OvrinNet
