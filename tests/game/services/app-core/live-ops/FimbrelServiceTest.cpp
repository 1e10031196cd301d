/*
 * Follows the live events from their fetch to the moment they end, in a game that runs against a
 * scripted server. FimbrelService keeps the events and sorts them into past, present and future by
 * the server's date, so the tests shift that date, the device's clock or the passing of time and
 * look at the lists again. Failed fetches must not lose what is known, and followers are told when
 * the lists change.
 */
#include <gmock/gmock.h>

#include "backend/game-server/session/NetworkTimeManager.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

// Trackable because a test passes itself to Follow as the owner of its callback.
struct LiveEvents : testing::Test, Trackable {
    LiveEvents() { Game.Start(); }

    template <class T = HvFimbrelEvent>
    auto Known() {
        using enum Temporality;
        // Asks for the three temporalities together, so an event that merely moves from one to
        // another does not change which events are known.
        return Game.Get<FimbrelService>()->GetEvents<T>(Past | Present | Future);
    }

    TestGame Game;
};

TEST_F(LiveEvents, StayWhenAFetchFails) {
    const auto before = Known();
    Game.Server.Faults.Refuse("x.ef");
    Game.Ended(Game.Get<FimbrelService>()->GetEventsAndCache()).Wait();
    EXPECT_EQ(Known(), before);
    Game.TakeErrors();
}

TEST_F(LiveEvents, AreAskedForAgainSoonWhileNoneAreKnown) {
    // Refuses until ReleaseAll, so the fetch of the new start fails as well and the game begins
    // with no events.
    Game.Server.Faults.Refuse("x.ef", "UnsupportedFailure", StandIn::Faults::Always);
    Game.Start();
    EXPECT_TRUE(Known().empty());
    Game.Server.Faults.ReleaseAll();
    // Long enough for the next attempt. With an empty list it must come soon and not wait for the
    // daily fetch.
    Game.Play().Wait(7);
    EXPECT_FALSE(Known().empty());
    Game.TakeErrors();
}

TEST_F(LiveEvents, OfThisMomentCanBeAskedForAlone) {
    // This asks the server directly, past the service's list, and both have to agree on how many
    // events are running.
    const auto running =
        Game.Ended(ActiveEventFetcher::GetActiveEvents(Game.Get<ServerDispatcher>())).Result();
    EXPECT_EQ(running.size(),
              Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Temporality::Present).size());
    for (const auto& event : running)
        EXPECT_TRUE(event->Global.IsActive()) << event->Name;
}

TEST_F(LiveEvents, GoByTheServersDateWhateverThePlayersClockShows) {
    const auto running = Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Temporality::Present);
    // The event that ends first is the smallest step ahead that turns a running event into a past
    // one.
    const auto first =
        *std::ranges::min_element(running, {}, [](const auto& event) { return event->Actual.UtcEndAt(); });
    const auto isThere = [&](Temporality when) {
        return std::ranges::count(Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(when),
                                  first->TrackingId, &HvFimbrelEvent::TrackingId) > 0;
    };
    // Exactly the time left until that end. It is atomic because the server's answer reads it
    // while the test may change it.
    std::atomic<std::int64_t> ahead = first->Actual.UtcEndAt() - WallClock::NowMs();
    // With less time left the event could end by itself before the last check, which needs it to
    // be active again.
    ASSERT_GE(ahead, TimeUtil::HoursToMsLong);
    Game.Server.Answer([&](StandIn::Call& call, const OvrinNet::TimeRequest&,
                           OvrinNet::TimeResponse& response) { response.Time = call.Now + ahead; });
    // The new start takes its date from the shifted answer, now + ahead, which is the very end of
    // the event. An event counts as past from that moment on.
    Game.Start();
    EXPECT_FALSE(isThere(Temporality::Present));
    EXPECT_TRUE(isThere(Temporality::Past));
    EXPECT_FALSE(first->Actual.IsActive());

    // As if the player had put his clock right.
    ahead = 0;
    // Gives the game time to ask for the date again. The event then runs once more without another
    // start.
    Game.Play().Wait(20);
    EXPECT_TRUE(first->Actual.IsActive());
}

TEST_F(LiveEvents, StayWhenTheDevicesClockJumps) {
    const auto before = Known();
    const std::int64_t now = WallClock::NowMs();
    SimulatedDate::Set(now + TimeUtil::YearsToMsLong);
    Game.Play().Step();
    EXPECT_EQ(Known(), before);
    // The device leapt a year ahead, but the game's time may have moved by no more than a second.
    EXPECT_LE(TimeUtil::GetUtcUnixTimestampMs(), now + 1000);
    // Set back at the end, as the simulated date is not part of this fixture.
    SimulatedDate::Set(now);
}

TEST_F(LiveEvents, ComeBackAfterAMomentInAnotherYear) {
    const auto running = [&] {
        return Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Temporality::Present).size();
    };
    const std::size_t before = running();
    std::atomic<std::int64_t> error = 0;
    Game.Server.Answer([&](StandIn::Call& call, const OvrinNet::TimeRequest&,
                           OvrinNet::TimeResponse& response) { response.Time = call.Now + error; });
    // Wrong by a year ahead, then by a year back. Each round waits for the wrong date to arrive,
    // then for the right one, and the number of running events has to return to what it was.
    for (const std::int64_t wrong : {TimeUtil::YearsToMsLong, -TimeUtil::YearsToMsLong}) {
        error = wrong;
        Game.Play().Wait(20);
        EXPECT_NE(running(), before);
        error = 0;
        Game.Play().Wait(20);
        EXPECT_EQ(running(), before);
    }
}

TEST_F(LiveEvents, AreFollowedByWhatIsBuiltOfThem) {
    const auto events = Game.Get<FimbrelService>();
    std::vector<std::size_t> built;
    // Each call notes how many events run at that moment, so the size of built counts the calls
    // and its values show what a follower would have built.
    events->Follow(
        {this, [&] { built.push_back(events->GetEvents<HvFimbrelEvent>(Temporality::Present).size()); }});
    Game.Play().Wait(1);
    ASSERT_EQ(built.size(), 1u);

    Game.Ended(events->GetEventsAndCache()).Wait();
    Game.Play().Step(1);
    ASSERT_EQ(built.size(), 2u);

    std::int64_t firstEnd = std::numeric_limits<std::int64_t>::max();
    for (const auto& event : events->GetEvents<HvFimbrelEvent>(Temporality::Present))
        firstEnd = std::min(firstEnd, event->Actual.UtcEndAt());
    // Moves time exactly to the earliest end. The third call comes without a fetch, merely because
    // an event is over, and so it must see fewer events than the second.
    Game.PassTime(std::chrono::milliseconds(firstEnd - WallClock::NowMs()));
    Game.Play().Step(1);
    ASSERT_EQ(built.size(), 3u);
    EXPECT_LT(built[2], built[1]);
}

TEST_F(LiveEvents, AreFetchedAgainEachDay) {
    constexpr auto Fetch = "x.ef";
    const std::size_t fetches = Game.Server.Journal.Count(Fetch);
    const auto waitForFetch = [&](std::size_t number) {
        Game.Play().WaitUntil("they are fetched",
                              [&] { return Game.Server.Journal.Count(Fetch) == fetches + number; });
        // The journal already counts a request when it comes in. The answer has to be there too
        // before time is moved on, since the next fetch depends on how this one ended.
        Game.WaitForAnswers();
    };
    Game.PassTime(std::chrono::hours(23));
    Game.Play().Wait(1);
    EXPECT_EQ(Game.Server.Journal.Count(Fetch), fetches);

    Game.Server.Faults.Refuse(Fetch);
    // The 24th hour since the start: the fetch is due, and this one is refused.
    Game.PassTime(std::chrono::hours(1));
    waitForFetch(1);
    // A refused fetch is not repeated at once. The next attempt comes only after the five minutes
    // below.
    Game.Play().Wait(1);
    EXPECT_EQ(Game.Server.Journal.Count(Fetch), fetches + 1);
    Game.TakeErrors();
    Game.PassTime(std::chrono::minutes(5));
    waitForFetch(2);
    // The day begins anew with the fetch that succeeded, so 23 hours after it there is still no
    // third one.
    Game.PassTime(std::chrono::hours(23));
    Game.Play().Wait(1);
    EXPECT_EQ(Game.Server.Journal.Count(Fetch), fetches + 2);
}

}  // namespace
}  // namespace Havrel
