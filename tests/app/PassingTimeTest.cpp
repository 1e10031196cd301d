#include <gmock/gmock.h>

#include "data/EventsState.h"
#include "data/ResourceState.h"
#include "engine/application/Screen.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "models/objectives/QuestsModel.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/world/World.h"
#include "tests/app/Tourist.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;

/// A player who has the game open while live events begin and end.
struct PassingTime : testing::Test, Tourist {
    static constexpr const char* RecruitBadge = "BottomNavigationBarView/Recruit/InGameNotificationBlip";

    PassingTime() {
        Prepare({{"gems", 20'000}, {"credits", 500'000}}, 10);
        // The tests answer the popups themselves, by tapping their buttons.
        ScriptsPopups = false;
    }

    // Needs a started game, since it looks for the event among those the client holds as present.
    // It passes the time that is left and a minute more: an event that ends in 90 minutes is
    // outlasted by 91.
    void OutlastEvent(std::string_view name) {
        const auto events = Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Temporality::Present);
        const auto event = std::ranges::find(events, name, &HvFimbrelEvent::Name);
        ASSERT_NE(event, events.end()) << name;
        PassTime(std::chrono::milliseconds((*event)->Actual.UtcEndAt() - WallClock::NowMs()) + 1min);
        Play().Wait(1);
    }
    // The date leaps while no frame runs, so the game meets the new time all at once on waking.
    // Answers are awaited first, lest a request hang across the leap.
    void Sleep(std::chrono::hours time) {
        WaitForAnswers();
        Frames().SetPaused(true);
        Date.Advance(time);
        Frames().SetPaused(false);
    }
};

TEST_F(PassingTime, TheShopIsThatOfTheDay) {
    Start();
    GoHome();
    OpenTab("Shop");
    Play().WaitFor("ItemShopView/medium-tonics");
    OutlastEvent("market-week");
    Play().WaitFor("ItemShopView/small-tonics/Buy");
    // The offers change by themselves, without a popup to confirm it.
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    EXPECT_FALSE(Play().Sees("ItemShopView/medium-tonics"));

    // The purchase shows that the new offer isn't only drawn: the server sells it too.
    const std::int64_t credits = Amount("credits");
    Tap("ItemShopView/small-tonics/Buy");
    Tap("ModalConfirmPopupView/Confirm");
    EXPECT_LT(Amount("credits"), credits);
}

TEST_F(PassingTime, AQuestPromisesWhatItPaysToday) {
    Start();
    GoHome();
    // Reads the model afresh at each call, so the two values can differ without the quest being
    // opened.
    const auto promised = [&] {
        const auto quest = Get<QuestsModel>()->AllQuestModelsById().Find("daily-wins");
        return (*quest)->GetCurrentThreshold()->Rewards.at(0).Amount;
    };
    const auto doubled = promised();
    OutlastEvent("double-pay");
    // Doubling the later amount, instead of halving the earlier one, keeps the division's rounding
    // out of it: 100 now must have been 200 before, and 201 would fail.
    EXPECT_EQ(promised() * 2, doubled);
}

TEST_F(PassingTime, TheFreeSummonIsAnnouncedAgainOnTheNextDay) {
    Start();
    GoHome();
    OpenTab("Recruit");
    Tap("GachaView/Summon1");
    Tap("GachaOpeningSequenceView/Tap");
    Play().WaitFor("CharacterRevealView");
    Play().Wait(2);
    Tap("BottomNavigationBarView/Close");
    GoHome();
    // The badge has to be gone first, otherwise the wait at the end would be met by the old one.
    Play().WaitUntilGone(RecruitBadge);
    PassTime(25h);
    Play().WaitFor(RecruitBadge);
}

TEST_F(PassingTime, TheCalendarComesBackOnTheNextDay) {
    ShowsShellPopups = true;
    Start();
    Play().WaitFor("DailyLoginPopupView");
    GoHome();
    PassTime(25h);
    Play().Wait(1);
    // With the game awake, the calendar is looked for on coming back to the hub, so he leaves it
    // once. After the sleep below it has to come without that.
    OpenTab("Roster");
    Tap("BottomNavigationBarView/MainHub");
    Play().WaitFor("DailyLoginPopupView");
    GoHome();
    Sleep(24h);
    Play().WaitFor("DailyLoginPopupView");
}

// The running season is replaced by one that ends in twenty minutes, and a second follows at that
// very moment, with the same data but for the id of its pass.
TEST_F(PassingTime, ANewSeasonBeginsWithNothing) {
    Server.Run(AccountId(), [](StandIn::Call& call) {
        StandIn::Schedule& schedule = StandIn::ScheduleOf(call);
        const auto pass = std::ranges::find(schedule.Entries, "high-tide",
                                            [](const auto& entry) { return entry.Scheduled.Name; });
        // Taken out before the entry is removed, since the iterator is no longer valid after that.
        const LooseValue data = pass->Scheduled.Data;
        LooseMap next = *data.If<LooseMap>();
        next.Set("battlepassid", "low-tide");
        const std::int64_t change = call.Now + 1'200'000;
        schedule.Remove("high-tide");
        schedule.Add(LooseMap{{"event", "BattlePassEvent"},
                              {"id", "high-tide"},
                              {"start", call.Now - 1},
                              {"end", change},
                              {"data", data}});
        schedule.Add(LooseMap{{"event", "BattlePassEvent"},
                              {"id", "low-tide"},
                              {"start", change},
                              {"end", change + 100'000'000},
                              {"data", next}});
        call.Own<EventsState>().HasCompletedTrialBattlePass = true;
    });
    Start();
    Server.Run(AccountId(), [](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.Set(BattlePassUtil::PointsUid, 350);
    });
    Start();
    GoHome();
    Play().WaitFor("MainHubView/BattlePass/Badge");
    // The change lies 1,200,000 ms, or 20 minutes, after the setup, so this goes just beyond it.
    PassTime(21min);
    Play().WaitUntilGone("MainHubView/BattlePass/Badge");
    Enter("BattlePass");
    // The 350 points belonged to the old season and must not open a tier of the new one.
    EXPECT_FALSE(Play().Sees("Tier1/Claim"));
}

TEST_F(PassingTime, ThePassClosesWithItsSeasonWhenNoneFollows) {
    Server.Run(AccountId(),
               [](StandIn::Call& call) { call.Own<EventsState>().HasCompletedTrialBattlePass = true; });
    Start();
    GoHome();
    Enter("BattlePass");
    OutlastEvent("high-tide");
    // Nobody presses Back: the view has to close by itself.
    Play().WaitUntilGone("BattlePassView");
    Play().WaitFor("MainHubView/BattlePass");
}

TEST_F(PassingTime, AnOpenListOfEventsKeepsUpWithTheSchedule) {
    constexpr auto Entry = "ChallengeEventView/drill-yard";
    Start();
    GoHome();
    Enter("Challenges");
    Play().WaitFor(Entry);
    std::vector<StandIn::Schedule::Entry> before;
    // Changes the schedule on the server, then has the client fetch it and waits for the answer,
    // so the open list is tested at once and not at the client's next own request.
    const auto reschedule = [&](const std::function<void(StandIn::Schedule&)>& change) {
        Server.Run(0, [&](StandIn::Call& call) { change(StandIn::ScheduleOf(call)); });
        Ended(Get<FimbrelService>()->GetEventsAndCache()).Wait();
    };
    reschedule([&](StandIn::Schedule& schedule) {
        before = schedule.Entries;
        schedule.Remove("drill-yard");
    });
    Play().WaitUntilGone(Entry);
    // The saved entries are put back whole, and the list, open all the while, must show the
    // challenge again.
    reschedule([&](StandIn::Schedule& schedule) { schedule.Entries = before; });
    Play().WaitFor(Entry);
}

// A fresh start serves as the measure: whatever the woken game shows differently was out of date.
// He walks around before he sleeps, so that the screens have already been filled with the
// evening's state.
TEST_F(PassingTime, ANightOfSleepLeavesNothingOutdated) {
    Start();
    GoHome();
    WalkAround();
    Sleep(14h);
    GoHome();
    const std::string awake = WhatIsShown();
    Start();
    GoHome();
    EXPECT_EQ(awake, WhatIsShown());
}

}  // namespace
}  // namespace Havrel
