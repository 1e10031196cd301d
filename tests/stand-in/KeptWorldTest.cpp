// What becomes of a world over the weeks.

#include <gmock/gmock.h>

#include "data/EventsState.h"
#include "data/LivingWorldState.h"
#include "data/PlayerStateRequest.h"
#include "data/PublicPlayerState.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/live-events/screens/MainHubEvent.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "data/time/TimeUtil.h"
#include "stand-in/Features.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/pvp/Profiles.h"
#include "stand-in/social/Residents.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/stand-in/kit/TestWorld.h"

namespace StandIn {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;

// A world on a simulated clock, reached through World.Run without a client or a connection. Date
// is declared before World, so the clock is set before the world is built and is put back only
// after the world has gone.
struct KeptWorld : testing::Test {
    KeptWorld() { AddFeatures(World.Commands); }

    std::int64_t NewAccount() {
        return World.Run(0, [](Call& call) { return CreateAccount(call).Id; });
    }
    // Carries out the player state request as the account, straight through the command table.
    // Whatever the server does for a player who comes back happens in here.
    void LogIn(std::int64_t account) {
        PlayerStateRequest request;
        request.Version = "1";
        World.Run(account, [&](Call& call) { World.Commands.CarryOut(call, request); });
    }
    template <class Event>
    std::vector<std::string> Names() {
        // Runs as account 0, which stands for no player, and copies the names out, so that nothing
        // of the call is used after it has ended.
        return World.Run(0, [](Call& call) {
            std::vector<std::string> names;
            for (const auto& event : LiveEvents<Event>(call))
                names.push_back(event->Name);
            return names;
        });
    }

    SimulatedDate Date{TestWorld::Start};
    StandIn::World World{SampleWorld(&SampleContent())};
};

TEST_F(KeptWorld, HasSomethingOfEachKindOnEveryDay) {
    // The clock moves on after the checks, so the first round sees the starting day itself and the
    // last one sees day 99.
    for (int day = 0; day < 100; ++day, SimulatedDate::Advance(24h)) {
        SCOPED_TRACE(day);
        EXPECT_THAT(Names<GachaEvent>(), IsSupersetOf({"basic-summon", "premium-summon"}));
        EXPECT_THAT(Names<BaseShopTabEvent>(), IsSupersetOf({"supplies", "arena-shop", "guild-shop"}));
        EXPECT_THAT(Names<MainHubEvent>(), ElementsAre("hub"));
        EXPECT_GT(Names<QuestDefaultEvent>().size(), 10u);
        EXPECT_GE(Names<MissionEvent>().size(), 4u);
        EXPECT_EQ(Names<GuildRaidBossEvent>().size(), 1u);
        EXPECT_EQ(Names<BattlePassEvent>().size(), 2u) << "the trial and the season";
        EXPECT_EQ(Names<CalendarFimbrelEvent>().size(), 3u);
    }
}

TEST_F(KeptWorld, GivesWhatComesAgainAnotherId) {
    const auto passes = [&] {
        return World.Run(0, [](Call& call) {
            std::vector<std::string> ids;
            for (const auto& pass : LiveEvents<BattlePassEvent>(call))
                ids.push_back(pass->BattlePassId);
            return ids;
        });
    };
    EXPECT_THAT(passes(), ElementsAre("first-watch", "high-tide"));
    SimulatedDate::Advance(24h * 40);
    // After 40 days the first pass still has its id, while the season has come round again and
    // carries a suffix for its second run. Progress kept under the old id can't be taken for
    // progress in the new one.
    EXPECT_THAT(passes(), ElementsAre("first-watch", "high-tide-run-2"));
}

// The schedule of older worlds began at any hour.
TEST_F(KeptWorld, BeginsItsDaysAtMidnight) {
    World.Run(0, [](Call& call) {
        // The beginning is in milliseconds, so a remainder of 0 after division by a day's length
        // means midnight in UTC.
        for (const auto& calendar : LiveEvents<CalendarFimbrelEvent>(call))
            EXPECT_EQ(calendar->Actual.UtcBeginAt() % TimeUtil::DaysToMsLong, 0);
    });
}

TEST_F(KeptWorld, BringsAnOlderAccountUpToDate) {
    const std::int64_t account = NewAccount();
    World.Run(account, [](Call& call) {
        // Puts the account behind the content: one location where the login has to bring it to
        // two. The level index counts from zero, so 19 has to read as level 20 afterwards.
        call.Own<LivingWorldState>().LocationStates.resize(1);
        call.Own<PublicPlayerState>().LastClaimedLevelIndex = 19;
    });
    LogIn(account);
    World.Run(account, [](Call& call) {
        EXPECT_EQ(call.Own<LivingWorldState>().LocationStates.size(), 2u);
        EXPECT_EQ(PlayerLevel(call), 20);
    });
}

TEST_F(KeptWorld, PaysPlayersForTheirRanksOfADayAndOfASeason) {
    const std::int64_t first = NewAccount();
    const std::int64_t second = NewAccount();
    // Empties the mailbox after reading it, so each call returns only what has come since the last
    // one. Rank and amount are joined without a separator: a rank of 1 with an amount of 60 reads
    // "160".
    const auto ranks = [&](std::int64_t account) {
        return World.Run(account, [](Call& call) {
            std::vector<std::string> letters;
            for (const OvrinNet::InGameMessage& mail : call.Own<Mailbox>().Messages) {
                const LooseValue content = mail.Content;
                // Other mail may lie in the same box, and only letters about a rank have this
                // entry.
                if (!content["rank"].IsNull())
                    letters.push_back(ToJson(content["rank"]) + ToJson(content["amo1"]));
            }
            call.Own<Mailbox>().Messages.clear();
            return letters;
        });
    };
    World.Run(0, [&](Call& call) {
        StandingOf(call, first).Trophies = 630;
        StandingOf(call, second).Trophies = 640;
    });
    LogIn(first);
    // The first day isn't over yet, so there is nothing to pay.
    EXPECT_THAT(ranks(first), IsEmpty());

    SimulatedDate::Advance(24h);
    // Two logins on the same day must bring one letter, not two. The second account hasn't logged
    // in at all, and still finds its own.
    LogIn(first);
    LogIn(first);
    EXPECT_THAT(ranks(second), ElementsAre("160")) << "above the residents with as many trophies";
    EXPECT_THAT(ranks(first), ElementsAre("440")) << "below them";
    // Residents hold places in the ranking like players do, but get no letters for them.
    const std::int64_t resident =
        World.Run(0, [](Call& call) { return call.All<ResidentStanding>().front()->AccountId; });
    EXPECT_THAT(ranks(resident), IsEmpty());

    // The 28 days that pass here bring one letter for a day and one for the season, not a letter
    // for each day missed.
    SimulatedDate::Advance(24h * 28);
    LogIn(second);
    EXPECT_THAT(ranks(second), ElementsAre("160", "1900"));
}

}  // namespace
}  // namespace StandIn
