/*
 * Checks which popup greets a player in the hub, in what order they come and what stays behind
 * when one is dismissed. The fixture switches the shell's popups on, and each test sets up the
 * server's schedule and the player's state before it starts the game. Level-ups, calendars, sales
 * and upgrade packs then follow one another, so tests unschedule whatever would come before the
 * one they are about. Purchases and claims are checked by waiting for amounts, and by counting
 * requests in the server's journal.
 */
#include <gmock/gmock.h>

#include "data/CalendarEventState.h"
#include "data/CharacterUpgradeOfferState.h"
#include "data/EventsState.h"
#include "data/ShopState.h"
#include "data/time/TimeUtil.h"
#include "game/services/economy/spending/Spending.h"
#include "game/shell/home/daily-login/DailyLoginPopupView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/daily-login/Calendars.h"
#include "support/time/WallClock.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

struct Notices : Resident {
    // Set in the constructor, because the tests start the game themselves and it has to be known
    // by then.
    Notices() { Game.ShowsShellPopups = true; }

    /// As a battle's reward does.
    void Earn(std::int64_t xp) {
        // Here xp is the new total, not a gain: Earn(261) after Earn(260) adds one point. The
        // server gets the same total as the client, so the level that the client claims is one the
        // server also knows.
        OnServer([&](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set(Xp, xp); });
        AmountsByUid amounts;
        amounts.Add(std::string(Xp), xp);
        Game.Get<ResourceModel>()->ApplyResourceChanges(amounts, ClientContext::Battle, nullptr, nullptr,
                                                        std::nullopt);
    }
    /// Before the start.
    void Schedule(const std::string& event, const std::string& data) {
        Game.Server.Run(0, [&](StandIn::Call& call) {
            // The event already runs when the game starts, as it begins one millisecond earlier,
            // and it ends a day later. The id is the same for each call, so schedule one event in
            // a test.
            StandIn::ScheduleOf(call).Add(LooseMap{{"event", event},
                                                   {"id", "added"},
                                                   {"start", TestGame::StartOfTime - 1},
                                                   {"end", TestGame::StartOfTime + TimeUtil::DaysToMsLong},
                                                   {"data", ParseJson(data)}});
        });
    }
    /// Of two heroes, without the daily calendar.
    void StartWithUpgradePacks() {
        // The weekly calendar would come first and cover the packs.
        Unschedule({"first-week"});
        StartAtLevel(4, [](StandIn::Call& call) {
            call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), "gems"), 1000);
            // Replaces whatever offers the account had. Both run from the moment of the start, on
            // which the 24 hours of the badge test rest.
            auto& offers = call.Own<ShopState>().UpgradeOfferStatesByCharacter.emplace();
            for (const char* name : {"tessmor", "nimmet"}) {
                const auto offer = std::make_shared<CharacterUpgradeOfferState>();
                offer->TriggerTimestamp = call.Now;
                offers.Set(name, offer);
            }
        });
    }
    void Raise() { Game.Get<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::MainHub); }
    void ExpectNoPopup() {
        // Three seconds leave a late popup time to open, so a popup that is merely slow is found
        // too.
        Play().Wait(3);
        EXPECT_FALSE(Game.Get<NavigationManager>()->Model().CurrentPopup());
    }
};

TEST_F(Notices, AfterTheIntroComeTheCalendarAndThenTheInterstitialAndNeitherAgainAfterARestart) {
    StartAtLevel(4);
    // Asked right after the start and without a wait, while the intro still runs.
    EXPECT_FALSE(Play().Sees("DailyLoginPopupView")) << "before the intro has ended";
    Play().WaitFor("DailyLoginPopupView");
    Picture("home/daily-login");
    const std::int64_t credits = Amount("credits");
    Play().Tap("DailyLoginPopupView/Claim");
    WaitForAmount("credits", credits + 2000);
    EXPECT_EQ(Play().TextOf("TopBarView/Slot2/Amount"), std::to_string(credits + 2000));
    // The interstitial must hold back until the calendar has gone, and then come by itself.
    EXPECT_FALSE(Play().Sees("InterstitialPopupView"));

    Play().WaitFor("InterstitialPopupView/Action");
    EXPECT_FALSE(Play().Sees("DailyLoginPopupView"));
    Picture("home/interstitial");
    Play().Tap("InterstitialPopupView/Close");
    Play().WaitUntilGone("InterstitialPopupView");
    ExpectNoPopup();
    // The same player starts again. Neither popup may return, and the unchanged credits show that
    // the day was not collected twice.
    Game.Start();
    ExpectNoPopup();
    EXPECT_EQ(Amount("credits"), credits + 2000);
}

TEST_F(Notices, ClosingTheCalendarCollectsItsDayAndACompletedOneOpensTheNext) {
    StartAtLevel(2, [](StandIn::Call& call) {
        // The first calendar is completed and the second has four days collected. The popup
        // therefore opens on "Ten Tides", and its fifth day pays the 50 gems.
        const auto done = std::make_shared<CalendarEventState>();
        done->Completed = true;
        const auto begun = std::make_shared<CalendarEventState>();
        begun->RewardsClaimed = 4;
        call.Own<EventsState>().CalendarEventStates = {{"first-week", done}, {"ten-tides", begun}};
    });
    const std::int64_t gems = Amount("gems");
    Play().WaitFor("DailyLoginPopupView/DayRow");
    EXPECT_EQ(Play().TextOf("DailyLoginPopupView/Name"), "Ten Tides");
    Picture("home/daily-login-row");
    // The back key closes the popup and collects the day, just as the button would.
    Play().Back();
    WaitForAmount("gems", gems + 50);
    ExpectTheServersAmounts();
}

TEST_F(Notices, ACollectedCalendarTurnsToTheNextAndTheLastOneCloses) {
    // Doubled braces become single ones in the JSON; the lone pair takes the uid of the gems. The
    // picture does not exist, so the popup must get past its spinner without it, and the errors
    // about it are expected at the end.
    Schedule(
        "CalendarFimbrelEvent",
        fmt::format(R"({{"token": {{"tokenid": "other"}}, "name": "IDS_CALENDAR_TEN_TIDES", "priority": 2,
                              "calendarImage": "Pictures/gone.pvr",
                              "dailyRewards": [{{"reward": {{"resource": "{}", "amount": 7}}}}]}})",
                    UidOf(SampleContent().Design(), "gems")));
    StartAtLevel(2);
    const std::int64_t gems = Amount("gems");
    // Turns to the added calendar and back, so the first claim is for the one that was shown at
    // the start. After it the popup has to turn to "Ten Tides" by itself, and close after the
    // second claim.
    Play().Tap("DailyLoginPopupView/Next");
    Play().WaitUntilGone("DailyLoginPopupView/Spinner");
    Play().Tap("DailyLoginPopupView/Previous");
    Play().Tap("DailyLoginPopupView/Claim");
    Play().WaitUntil("the other one shows",
                     [&] { return Play().TextOf("DailyLoginPopupView/Name") == "Ten Tides"; });
    Play().Tap("DailyLoginPopupView/Claim");
    WaitForAmount("gems", gems + 7);
    Play().WaitUntilGone("DailyLoginPopupView");
    EXPECT_THAT(Game.TakeErrors(), testing::Each(testing::HasSubstr("Pictures/gone.pvr")));
    ExpectTheServersAmounts();
}

TEST(Calendars, TheNextDayOpensInTheHourBeforeTheResetAtTheMinuteOfTheClaim) {
    constexpr std::int64_t halfPastMidnight = 1767573000000;
    struct Case {
        int ClaimHour;
        int ResetHour;
        int HoursUntilNext;
    };
    // Each claim is made at half past the hour. At 10:30 with a reset at 0:00 the next day opens
    // at 23:30, 13 hours on. At 23:30 that hour has already begun, so it takes 24. With a reset at
    // 10:00, a claim at 8:30 waits one hour and one at 9:30 a whole day.
    for (const auto& [hour, reset, wait] : {Case{10, 0, 13}, {23, 0, 24}, {8, 10, 1}, {9, 10, 24}}) {
        const std::int64_t claim = halfPastMidnight + hour * TimeUtil::HoursToMsLong;
        const std::int64_t next = claim + wait * TimeUtil::HoursToMsLong;
        // One millisecond before the moment the claim is still closed; exactly on it, it is open.
        SimulatedDate clock(next - 1);
        EXPECT_FALSE(Calendars::IsClaimAvailable(claim, reset)) << hour;
        SimulatedDate::Set(next);
        EXPECT_TRUE(Calendars::IsClaimAvailable(claim, reset)) << hour;
    }
    // The first of six days scrolls to the start and the last to the end. Index 3 gives 0.5, not
    // the 0.6 of a plain 3 / 5. The extra parentheses keep the commas in the braces from splitting
    // the macro's arguments.
    EXPECT_THAT(
        (std::array{DailyLoginPopupView::ScrollPositionOf(0, 6), DailyLoginPopupView::ScrollPositionOf(3, 6),
                    DailyLoginPopupView::ScrollPositionOf(5, 6)}),
        ElementsAre(0, 0.5f, 1));
}

TEST_F(Notices, ALevelIsCelebratedBeforeTheCalendarShows) {
    // At level 2 the last claimed index would be 1. With 0 there is one level left to celebrate.
    StartAtLevel(2, [](StandIn::Call& call) { call.Own<PublicPlayerState>().LastClaimedLevelIndex = 0; });
    Play().WaitFor("PlayerLevelUpPopupView");
    EXPECT_FALSE(Play().Sees("DailyLoginPopupView"));
    Play().Wait(3);
    Play().Tap("PlayerLevelUpPopupView/Ok");
    Play().WaitFor("DailyLoginPopupView");
}

TEST_F(Notices, TwoLevelsAreClaimedOneForEachPopupAlsoWhenTheBackKeyClosesIt) {
    Unschedule({"first-week"});
    StartAtLevel(1);
    const std::int64_t gems = Amount("gems");
    Earn(260);
    Play().WaitFor("PlayerLevelUpPopupView");
    // More experience arrives while the popup is open. It must neither change the level that is
    // shown nor send another claim, so the journal still holds one.
    Earn(261);
    Play().Wait(3);
    Play().SavePicture("home/level-up");
    EXPECT_EQ(Play().TextOf("PlayerLevelUpPopupView/Level"), "2");
    EXPECT_EQ(Play().TextOf("PlayerLevelUpPopupView/NewEnergy"), "52");
    EXPECT_EQ(Play().Count("PlayerLevelUpPopupView/Rewards/RewardComponent"), 3);
    EXPECT_EQ(Play().TextOf("PlayerLevelUpPopupView/Opened"), "Now open: Challenges, Events");
    EXPECT_EQ(Game.Server.Journal.Count("hv.player.levelUp"), 1u);

    // The back key has to do what Ok does: pay the reward and let the popup for level 3 follow,
    // with a claim of its own.
    Play().Back();
    WaitForAmount("gems", gems + 50);
    Settle();
    EXPECT_EQ(Play().TextOf("PlayerLevelUpPopupView/Level"), "3");
    EXPECT_EQ(Play().TextOf("PlayerLevelUpPopupView/Opened"), "Now open: Battle Pass, Scanner");
    Play().Tap("PlayerLevelUpPopupView/Ok");
    Play().WaitUntilGone("PlayerLevelUpPopupView");
    ExpectNoPopup();
    EXPECT_EQ(Game.Server.Journal.Count("hv.player.levelUp"), 2u);
    ExpectTheServersAmounts();
}

TEST_F(Notices, ALevelThatOpensNothingSaysNothingOfIt) {
    Unschedule({"first-week"});
    StartAtLevel(5);
    Earn(1160);
    Play().WaitFor("PlayerLevelUpPopupView");
    Play().Wait(3);
    Play().SavePicture("home/level-up-6");
    // The message is put together only if the check fails, so the text is not looked up while the
    // line is absent, as it should be.
    EXPECT_FALSE(Play().Sees("PlayerLevelUpPopupView/Opened"))
        << Play().TextOf("PlayerLevelUpPopupView/Opened");
}

TEST_F(Notices, ASaleThatWasDismissedStaysAsABadgeUntilItIsBought) {
    Unschedule({"first-week"});
    StartAtLevel(3, [](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), "gems"), 500);
    });
    // No badge before the sale has been shown and dismissed.
    EXPECT_FALSE(Play().Sees("MainHubView/Offer1"));
    // Raises by hand the trigger that the sale waits for.
    Game.Get<NavigationTrackingService>()->UpdateOrAddTrigger(
        BaseNavigationTrigger::ForShop(ShopSubTrigger::NoPurchase));
    Play().WaitFor("InterstitialPopupView/Action");
    Picture("home/sale");
    Play().Back();
    Play().WaitFor("MainHubView/Offer1");
    EXPECT_FALSE(Play().Sees("Offer1/TimerComponent")) << "it stays for years";
    Play().Tap("MainHubView/Offer1");
    // Taken before both purchases, so the two waits below count from the same amount: 10000 for
    // the first kit, then 20000 more for the second.
    const std::int64_t credits = Amount("credits");
    Play().Tap("InterstitialPopupView/tab_button_veteran's_kit");
    // The second kit is locked until the first is bought, and the text names the one that is
    // missing.
    Play().Tap("InterstitialPopupView/Locked");
    EXPECT_EQ(Play().TextOf("InterstitialPopupView/Unlock"), "First buy Recruit's Kit");
    Picture("home/sale-locked");
    Play().Tap("InterstitialPopupView/tab_button_recruit's_kit");
    Play().Tap("InterstitialPopupView/Action");
    WaitForAmount("credits", credits + 10000);

    Play().WaitUntilGone("InterstitialPopupView");
    // The first kit is sold, so the badge now leads straight to the second, and Action buys it.
    // With both sold the badge has to go.
    Play().Tap("MainHubView/Offer1");
    Play().Tap("InterstitialPopupView/Action");
    WaitForAmount("credits", credits + 30000);
    Play().WaitUntilGone("MainHubView/Offer1");
    // Opening the sale again from its badge is not reported as another showing.
    EXPECT_EQ(Game.Server.Journal.Count("hv.interstitials.seen"), 1u);
}

TEST_F(Notices, APackThatIsTooDearMakesRoomForTheShop) {
    Unschedule({"first-week"});
    StartAtLevel(3, [](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), "gems"), 100);
    });
    Game.Get<NavigationTrackingService>()->UpdateOrAddTrigger(
        BaseNavigationTrigger::ForShop(ShopSubTrigger::NoPurchase));
    Play().Tap("InterstitialPopupView/Action");
    Play().Tap("InsufficientResourcesPopupView/Buy");
    Play().WaitFor("OfferShopView/daily-gems");
    // Time for the dismissed sale to come back, which it must not do on top of the shop.
    Play().Wait(2);
    Picture("home/too-dear");
    EXPECT_EQ(Game.Get<NavigationManager>()->Model().CurrentPopup(), nullptr);
    Play().Back();
    Play().WaitUntilGone("OfferShopView");
}

TEST_F(Notices, ASaleGoesOnOnceTheBackKeyHasLeftTheHeroWhoWasBought) {
    // Leaves the sale added below as the one interstitial of this test.
    Unschedule({"first-week", "high-tide-ad"});
    Schedule("InterstitialEvent",
             R"({"displayname": "Two", "impressions": 1, "trigger": "startup", "content": {
        "interstitialtype": "sale", "actiontype": "purchase", "title": "IDS_OFFER_RECRUIT_KIT",
        "sale": [{"tokenid": "recruit-kit"}, {"tokenid": "olvessa-pack"}]}})");
    StartAtLevel(4, [](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), "gems"), 1000);
    });
    constexpr auto Stars = "InterstitialPopupView/Rewards/Stars";
    Play().Tap("InterstitialPopupView/tab_button_olvessa_joins");
    EXPECT_TRUE(Play().Sees(Stars));
    Play().Tap("InterstitialPopupView/Action");
    const auto isRevealing = [&] { return Ways()->FindScreen(HomeScreen::CharacterReveal) != nullptr; };
    Play().WaitUntil("the hero is revealed", isRevealing);
    // One press need not be enough to leave the reveal, so the key is pressed about once a second
    // until the screen is gone.
    Play().WaitUntil("the reveal has been left", [&] {
        Play().Wait(1);
        Play().Back();
        return !isRevealing();
    });
    Play().WaitFor("InterstitialPopupView/Action");
    // The remaining offer is no hero, so nothing of the sold one's stars may be left in the
    // rewards.
    EXPECT_FALSE(Play().Sees(Stars)) << "of the hero, on another offer";
    const std::int64_t credits = Amount("credits");
    Settle();
    // Closes what the purchase has put over the sale. The sale itself is the last on the stack and
    // has to stay open for the second purchase.
    while (Game.Get<NavigationManager>()->Model().PopupStack.size() > 1) {
        Play().Back();
        Settle();
    }
    Play().Tap("InterstitialPopupView/Action");
    WaitForAmount("credits", credits + 10000);
    Play().WaitUntilGone("InterstitialPopupView");
}

TEST_F(Notices, AnInterstitialThatTheServerHasNotCountedDoesNotComeBack) {
    Unschedule({"first-week"});
    // Refused from before the start, so the server does not learn that the interstitial was seen.
    // The client has to remember it by itself; the errors of the refusal are taken at the end.
    Game.Server.Faults.Refuse("hv.interstitials.seen");
    StartAtLevel(4);
    Play().Tap("InterstitialPopupView/Close");
    Play().WaitUntilGone("InterstitialPopupView");
    ExpectNoPopup();
    Game.TakeErrors();
}

TEST_F(Notices, TheRecruitTabCountsASaleDown) {
    // Makes room for an event whose timer is short enough to wait for.
    Unschedule({"premium-summon-button"});
    Schedule("ShopButtonEvent",
             R"({"eventobject": {"text": "IDS_SUMMON_BUTTON_LEGENDS", "timer": {"timeinterval": 1}}})");
    Game.Start();
    const std::string tab = "BottomNavigationBarView/Recruit/";
    Play().WaitFor(tab + "Message");
    EXPECT_THAT(Play().TextOf(tab + "TimerComponent"), testing::EndsWith("s"));
    // The interval of 1 is a minute: after 61 seconds both the timer and the message have to be
    // gone, although the event itself lasts a day.
    Play().Wait(61);
    EXPECT_FALSE(Play().Sees(tab + "TimerComponent"));
    EXPECT_FALSE(Play().Sees(tab + "Message"));
}

TEST_F(Notices, AnUpgradePackThatWasDismissedStaysAsABadgeUntilItsTimeIsOver) {
    // Without the advertisement no other notice follows the pack when it is closed, and the first
    // badge is the pack's.
    Unschedule({"high-tide-ad"});
    StartWithUpgradePacks();
    Play().Tap("CharacterUpgradeInterstitialPopupView/Close");
    Play().Tap("MainHubView/Offer1");
    Play().Tap("CharacterUpgradeInterstitialPopupView/Close");
    Play().WaitUntilGone("CharacterUpgradeInterstitialPopupView");
    Picture("home/upgrade-badge");
    // The packs were triggered at the start, so a day later their time is over and the badge goes
    // without a tap.
    Game.PassTime(std::chrono::hours(24));
    Play().WaitUntilGone("MainHubView/Offer1");
}

TEST_F(Notices, UpgradePacksAreSoldAtTheirOwnPricesAndTheNextNoticeFollowsTheLast) {
    // The advertisement stays scheduled here, unlike in the test before, as it is the notice that
    // has to follow the last pack.
    StartWithUpgradePacks();
    constexpr auto Buy = "CharacterUpgradeInterstitialPopupView/Action";
    Play().Tap("CharacterUpgradeInterstitialPopupView/Right");
    Picture("home/upgrade-offer");
    Play().Tap(Buy);
    // The player starts with 1000 gems. The pack to the right costs 600, which leaves 400, and the
    // other one 300, which leaves 100. A price taken from the wrong pack would miss these amounts.
    WaitForAmount("gems", 400);
    Settle();
    // Removes what the first purchase has opened until just the offer is left, now with the second
    // pack.
    while (Game.Get<NavigationManager>()->Model().PopupStack.size() > 1) {
        Play().Back();
        Settle();
    }
    Play().Tap(Buy);
    WaitForAmount("gems", 100);
    Play().WaitUntilGone(Buy);
    Play().WaitFor("InterstitialPopupView/Action");
}

TEST_F(Notices, AnUpgradePackThatIsTooDearLeadsToTheShop) {
    StartWithUpgradePacks();
    // Adds the difference, so the client is left with 10 gems while the server still counts 1000.
    // The client has to stop the purchase itself, and the journal below shows that it did not even
    // ask.
    Game.Get<ResourceModel>()->ChangeResourceCount(UidOf("gems"), 10 - Amount("gems"));
    Play().Tap("CharacterUpgradeInterstitialPopupView/Action");
    Play().Tap("InsufficientResourcesPopupView/Buy");
    Play().WaitFor("OfferShopView/daily-gems");
    EXPECT_EQ(Game.Server.Journal.Count("hv.shop.preparecharacterupgradeoffer"), 0u);
    EXPECT_FALSE(Play().Sees("CharacterUpgradeInterstitialPopupView"));
}

}  // namespace
}  // namespace Havrel
