#include <gmock/gmock.h>

#include "backend/game-server/session/NetworkTimeManager.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

struct LiveEvents : testing::Test, Trackable {
    LiveEvents() { Game.Start(); }

    template <class T = HvFimbrelEvent>
    auto Known() {
        using enum Temporality;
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

TEST_F(LiveEvents, OfThisMomentCanBeAskedForAlone) {
    const auto running =
        Game.Ended(ActiveEventFetcher::GetActiveEvents(Game.Get<ServerDispatcher>())).Result();
    EXPECT_EQ(running.size(),
              Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Temporality::Present).size());
    for (const auto& event : running)
        EXPECT_TRUE(event->Global.IsActive()) << event->Name;
}

TEST_F(LiveEvents, GoByTheServersDateWhateverThePlayersClockShows) {
    const auto running = Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Temporality::Present);
    const auto first =
        *std::ranges::min_element(running, {}, [](const auto& event) { return event->Actual.UtcEndAt(); });
    const auto isThere = [&](Temporality when) {
        return std::ranges::count(Game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(when),
                                  first->TrackingId, &HvFimbrelEvent::TrackingId) > 0;
    };
    std::atomic<std::int64_t> ahead = first->Actual.UtcEndAt() - WallClock::NowMs();
    ASSERT_GE(ahead, TimeUtil::HoursToMsLong);
    Game.Server.Answer([&](StandIn::Call& call, const OvrinNet::TimeRequest&,
                           OvrinNet::TimeResponse& response) { response.Time = call.Now + ahead; });
    Game.Start();
    EXPECT_FALSE(isThere(Temporality::Present));
    EXPECT_TRUE(isThere(Temporality::Past));
    EXPECT_FALSE(first->Actual.IsActive());

    // As if the player had put his clock right.
    ahead = 0;
    Game.Play().Wait(20);
    EXPECT_TRUE(first->Actual.IsActive());
}

TEST_F(LiveEvents, ThatHaveEndedAreAnnouncedAndDroppedExceptForRaids) {
    const auto raids = Known<GuildRaidBossEvent>();
    ASSERT_FALSE(raids.empty());
    const std::size_t known = Known().size();
    std::size_t announced = 0;
    Game.Get<FimbrelService>()->RegisterEventExpireListener<HvFimbrelEvent>(
        {this, [&](const HvFimbrelEvent& event) {
             EXPECT_LT(event.Global.UtcEndAt(), TimeUtil::GetUtcUnixTimestampMs());
             ++announced;
         }});

    std::int64_t lastEnd = 0;
    for (const auto& event : Known())
        lastEnd = std::max(lastEnd, event->Global.UtcEndAt());
    Game.PassTime(std::chrono::milliseconds(lastEnd - TestGame::StartOfTime));
    Game.Frames().Step(5 * 60);
    EXPECT_EQ(announced, known - raids.size());
    EXPECT_EQ(Known().size(), raids.size());
    EXPECT_EQ(Known<GuildRaidBossEvent>(), raids);
}

}  // namespace
}  // namespace Havrel
