/*
 * Plays summoning from the banner through capsule, reveal and summary with taps and back presses,
 * then checks the pieces and gems, the requests and whether the banners are still usable.
 * StartWith comes first, since it prepares the server's account and starts the game, and Open then
 * leads to a banner. Several tests hold, refuse or delay something so that replies and views
 * arrive in an awkward order.
 */
#include "data/CharacterData.h"
#include "data/GachaState.h"
#include "data/ShopState.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "engine/application/Application.h"
#include "engine/ui/controls/Button.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/economy/summons/SummonService.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ShopModels.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/features/shop/kit/Customer.h"

namespace Havrel {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

// These names serve twice: Faults picks the request to hold or refuse by them, and Journal counts
// the ones that arrived.
constexpr auto Summon = "hv.gacha.summon";
constexpr auto Chest = "hv.gacha.chest";
constexpr auto Close = "BottomNavigationBarView/Close";

struct Summons : Customer {
    void Open(std::string banner) {
        Ways()->GoToGacha(std::move(banner));
        Play().WaitFor("GachaView");
        Settle();
    }
    // Called after a summon has been tapped; ends at the reveal. Settling first makes sure that
    // the two back presses reach the capsule and not a view that is still arriving.
    void SkipTheCapsule() {
        Play().WaitFor("GachaOpeningSequenceView/Open");
        Settle();
        Play().Back();
        Play().Back();
        Play().WaitFor("CharacterRevealView");
        Settle();
    }
    // The limit of 20 presses keeps a reveal that doesn't end from looping forever; the wait for
    // the summary then fails instead.
    void StepThroughTheReveal() {
        for (int press = 0; press < 20 && Play().Sees("CharacterRevealView"); ++press) {
            Play().Back();
            Settle();
        }
        Play().WaitFor("GachaSummaryView");
        Settle();
    }
    // Looks for what a broken-off summon could leave behind: a black cover, a missing top bar or a
    // dead button. It ends in the hub, so a test that goes on with the banners must open them
    // again.
    void ExpectTheBannersToWork() {
        Play().WaitFor(Close);
        Settle();
        EXPECT_FALSE(Play().Sees("GachaView/BlackCover"));
        EXPECT_TRUE(Play().Sees("TopBarView"));
        EXPECT_TRUE(Play().Get("GachaView/Summon10").GetComponent<Button>()->IsInteractable());
        Play().Tap(Close);
        Play().WaitUntilGone("GachaView");
        Settle();
        EXPECT_TRUE(Ways()->IsContextActive(ContextId::MainHub));
    }
};

TEST_F(Summons, TheFreePullComesFirstAndThenPiecesPay) {
    StartWith({{"basic-piece", 460}});
    Open({});
    Play().WaitUntilGone("GachaView/Spinner");
    Picture("summons/basic");
    EXPECT_EQ(Play().Count("GachaView/Dots/CarouselDot"), 3) << "not the banner of the battle pass";
    EXPECT_EQ(Play().TextOf("GachaView/Summon1/Cost"), "Free");
    // The badges share out the 460 pieces: two tens at 200 use up 400, and the remaining 60 pay
    // for three single pulls at 20, which together with the free one make 4.
    EXPECT_EQ(Play().TextOf("GachaView/Summon1/Badge"), "4");
    EXPECT_EQ(Play().TextOf("GachaView/Summon10/Badge"), "2");

    Play().Tap("GachaView/Summon1");
    Play().WaitFor("GachaOpeningSequenceView/Open");
    Picture("summons/capsule");
    Play().Tap("GachaOpeningSequenceView/Tap");
    Play().Wait(0.8);
    Picture("summons/opening");
    // The cover is checked at each look during the wait and not just at its end, as it must not
    // show even briefly between capsule and hero.
    Play().WaitUntil("the hero is revealed", [&] {
        EXPECT_FALSE(Play().Sees("GachaView/BlackCover")) << "it would flash";
        return Play().Sees("CharacterRevealView");
    });
    EXPECT_EQ(Amount("basic-piece"), 460);

    Play().Tap(Close);
    Settle();
    EXPECT_THAT(Play().TextOf("GachaView/Summon1/Cost"), EndsWith(" 20"));
    EXPECT_TRUE(Play().Sees("GachaView/FreeTimer"));
    Play().Tap("GachaView/Summon1");
    SkipTheCapsule();
    EXPECT_EQ(Amount("basic-piece"), 440);
    Play().Tap(Close);
    ExpectTheBannersToWork();
}

TEST_F(Summons, WhoeverTapsOnThroughOneBuysNoOther) {
    StartWith({{"basic-piece", 200}});
    Open({});
    Play().Tap("GachaView/Summon1");
    constexpr Vector2 WhereTheNextIsSold{540, 306};
    std::int64_t pieces = 200;
    // Four rhythms of tapping, each kept up on the spot where the next summon is sold. The first
    // summon is free, so 200 pieces must remain after it; the deliberate taps on Below/Summon then
    // leave 180, 160, 140 and 120.
    for (const double pause : {0.2, 0.6, 0.9, 1.3}) {
        for (double passed = 0; passed < 15; passed += pause) {
            Play().TapAt(WhereTheNextIsSold);
            Play().Wait(pause);
        }
        EXPECT_TRUE(Play().Sees("Details/Name"));
        EXPECT_EQ(Amount("basic-piece"), pieces) << pause;
        Play().WaitFor("Below/Summon");
        Picture("summons/again");
        Play().Tap("Below/Summon");
        WaitForAmount("basic-piece", pieces -= 20);
    }
}

TEST_F(Summons, TheFreePullComesBackWhileThePlayerLooksOn) {
    StartWith({});
    Open({});
    Play().Tap("GachaView/Summon1");
    SkipTheCapsule();
    Play().Tap(Close);
    Settle();
    constexpr auto Countdown = "GachaView/FreeTimer";
    const std::string before = Play().WaitFor(Countdown).GetComponentInChildren<Label>()->Text();
    Game.PassTime(std::chrono::minutes(61));
    Play().Wait(1.1);
    EXPECT_NE(Play().Get(Countdown).GetComponentInChildren<Label>()->Text(), before);
    // The free pull returns at a daily reset, so another 24 hours are sure to pass one, whatever
    // the time was at the start.
    Game.PassTime(std::chrono::hours(24));
    Play().WaitUntilGone(Countdown);
    EXPECT_EQ(Play().TextOf("GachaView/Summon1/Cost"), "Free");
}

TEST_F(Summons, TenAreShownAndSummonedAgainUntilThatFails) {
    // The pieces pay for exactly one ten, so the second must be paid in gems: 4000 less 1500
    // leaves 2500.
    StartWith({{"premium-piece", 200}, {"gems", 4000}});
    Open("premium");
    Play().WaitUntilGone("GachaView/Spinner");
    Picture("summons/premium");
    EXPECT_THAT(Play().TextOf("GachaView/premium/Guarantee"), HasSubstr("first ten"));
    Play().Tap("GachaView/Summon10");
    SkipTheCapsule();
    StepThroughTheReveal();
    Picture("summons/summary");
    EXPECT_EQ(Amount("premium-piece"), 0);
    Play().WaitFor("GachaSummaryView/Cost");
    EXPECT_THAT(Play().TextOf("GachaSummaryView/Cost"), EndsWith(" 1500"));

    Play().Tap("GachaSummaryView/Summon");
    SkipTheCapsule();
    StepThroughTheReveal();
    EXPECT_EQ(Amount("gems"), 2500);
    EXPECT_THAT(ToJson(Game.Server.Journal.Requests(Summon).back().Parameters),
                testing::ContainsRegex("isSubsequent[^,]*true"));
    // The two purchases differ by their source: the banner's screen with 200 pieces, then the
    // button of the summary with 1500 gems, which the request also marks as isSubsequent.
    EXPECT_THAT(TakeTracked(), testing::AllOf(Tells("premium_10", "\"recruitment_gacha_screen\"", "200"),
                                              Tells("premium_10", "screen_subsequent", "1500")));

    // The third ten is refused, which must lead back to the banners with the client's amounts
    // still equal to the server's.
    Game.Server.Faults.Refuse(Summon);
    Play().Tap("GachaSummaryView/Summon");
    ExpectTheBannersToWork();
    ExpectTheServersAmounts();
    Game.TakeErrors();
}

TEST_F(Summons, WhatCantBePaidLeadsToTheGemsAndBack) {
    StartWith({{"premium-piece", 0}, {"gems", 100}});
    Open("premium");
    Play().Tap("GachaView/Summon1");
    Play().Tap("InsufficientResourcesPopupView/Buy");
    Play().WaitFor("OfferShopView/daily-gems");
    Play().Tap(Close);
    Play().WaitUntilGone("OfferShopView");
    ExpectTheBannersToWork();
    EXPECT_EQ(Game.Server.Journal.Count(Summon), 0u);
}

TEST_F(Summons, AReplyArrivesWhereverThePlayerIsByThen) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Game.Server.Faults.Hold(Summon);
    Play().Tap("GachaView/Summon10");
    // The request has to be at the server before Back is tried and the hub is entered, so that its
    // reply finds the player elsewhere.
    WaitUntilSent(Summon);
    Play().Back();
    EXPECT_TRUE(Ways()->IsContextActive(ContextId::Gacha)) << "the back key does nothing meanwhile";
    Ways()->SwitchContext(ContextId::MainHub);
    Game.Server.Faults.ReleaseAll();
    WaitForAmount("premium-piece", 0);
    Play().WaitFor("BottomNavigationBarView/Shop");
    ExpectTheServersAmounts();

    // The first ten of this banner hold somebody with four stars.
    const auto offers = Game.Server.Run(Game.AccountId(), [](StandIn::Call& call) {
        return call.Own<ShopState>().UpgradeOfferStatesByCharacter;
    });
    ASSERT_TRUE(offers);
    EXPECT_EQ(Game.Get<ShopModels>()->OfferShopModel->UpgradeOffers().size(), offers->size());
    for (const auto& [uid, offer] : *offers)
        EXPECT_TRUE(Game.Get<RosterModel>()->GetCharacter(uid)->IsRecruited()) << uid;
}

TEST_F(Summons, OneThatIsRefusedBelowAnotherScreenLeavesTheBannersTheirBar) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Game.Server.Faults.Refuse(Summon);
    {
        // While this lock is held the server can't answer, so the refusal comes after
        // InventoryView has covered the banners. The braces end the lock before the views are left
        // to settle.
        const std::lock_guard noAnswerYet(Game.Server.Lock);
        Play().Tap("GachaView/Summon10");
        Ways()->GoTo(HomeScreen::Inventory);
        Play().WaitFor("InventoryView");
    }
    Settle();
    Play().Back();
    Play().WaitUntilGone("InventoryView");
    Play().Wait(1);
    EXPECT_TRUE(Play().Sees(Close));
    Game.TakeErrors();
}

TEST_F(Summons, ALinkLeadsFromTheMiddleOfOneToAnotherBanner) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Play().Tap("GachaView/Summon10");
    SkipTheCapsule();
    Open("basic");
    ExpectTheBannersToWork();
}

TEST_F(Summons, ALinkLeadsOutOfTheMiddleOfOneToAScreenWithAWayBack) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Play().Tap("GachaView/Summon10");
    SkipTheCapsule();
    Application::DeepLinkActivated()("mirovantis://Quests");
    Play().WaitFor("QuestsView");
    // The way back must lead to the hub and not into the summon that the link broke off.
    Play().Tap(Close);
    Play().WaitFor("MainHubView");
}

TEST_F(Summons, TheTutorialGetsTheCharacterThatItCountsOn) {
    StartWith({});
    // Changes the server's state after the start, when there is an account to change. With the
    // tutorial's sections under way, the single recruit must be quillet.
    Game.Server.Run(Game.AccountId(), [](StandIn::Call& call) {
        for (const auto& section : call.Own<TutorialState>().SectionStates)
            section->Status = TutorialActiveStatus::Started;
    });
    const auto banner = GachaUtil::GetGachaEventById(*AppContext::Binder(), "basic");
    EXPECT_THAT(Game.Ended(Game.Get<SummonService>()->Summon(*banner, 1, false)).Result().Recruits,
                testing::ElementsAre("quillet"));
}

TEST_F(Summons, ABannerLeavesWithItsEvent) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Game.Server.Run(Game.AccountId(),
                    [](StandIn::Call& call) { StandIn::ScheduleOf(call).Remove("premium-summon"); });
    // Counted before the client fetches the events again, since until then it still shows the
    // banner that the server has dropped.
    const int banners = Play().Count("GachaView/Dots/CarouselDot");
    std::ignore = Game.Ended(Game.Get<FimbrelService>()->GetEventsAndCache());
    Play().Wait(1);
    EXPECT_EQ(Play().Count("GachaView/Dots/CarouselDot"), banners - 1);
    ExpectTheBannersToWork();
    EXPECT_EQ(Game.Server.Journal.Count(Summon), 0u);
}

TEST_F(Summons, ChestsOpenOneByOneAndAfterTheLastThereIsNone) {
    // Index 3 makes the fourth chest due, and 99 pulls are one short of the goal after it, which
    // the bar shows as 19/20. A single pull therefore readies the last chest.
    StartWith({{"premium-piece", 0}}, [](StandIn::Call& call) {
        call.Own<GachaState>().NbTotalGachaOpened = 99;
        call.Own<GachaState>().NextStretchGoalIndex = 3;
    });
    const auto openChest = [&] {
        Play().Tap("GachaView/Chest");
        Play().WaitFor("RewardPopupView");
        Settle();
        Play().Back();
        Play().WaitUntilGone("RewardPopupView");
    };
    const auto pullOne = [&] {
        Play().Tap("GachaView/Summon1");
        SkipTheCapsule();
        Play().Tap(Close);
        Settle();
    };
    Open("premium");
    Game.Server.Faults.Refuse(Chest);
    Play().Tap("GachaView/Chest");
    Play().WaitUntil("the chest answers again",
                     [&] { return Play().Get("GachaView/Chest").GetComponent<Button>()->IsInteractable(); });
    Game.TakeErrors();
    openChest();
    EXPECT_EQ(Play().TextOf("GachaView/Goal/Bar"), "19/20");

    // With no chest ready, the same button opens the list of goals instead. Those at indices 0 to
    // 3 are claimed, which makes 4.
    Play().Tap("GachaView/Chest");
    Picture("summons/goals");
    EXPECT_EQ(Play().Count("GachaStretchGoalPopup/Head/Claimed"), 4);
    Play().Back();
    pullOne();
    openChest();
    EXPECT_EQ(Amount("premium-piece"), 40);
    // One was refused and two were opened; the tap that showed the goals sent nothing.
    EXPECT_EQ(Game.Server.Journal.Count(Chest), 3u);

    pullOne();
    ExpectTheBannersToWork();
    Open("premium");
    EXPECT_FALSE(Play().Sees("GachaView/Goal"));
}

TEST_F(Summons, TheBannersMayBeInSightForAWhileAfterTheyWereLeft) {
    StartWith({});
    Open({});
    // Slows navigation down so that the view outlives its context: after the tap on Close the
    // banners are still in sight although Gacha is no longer active.
    Game.DelayNavigation(400);
    Play().DragFrom(Play().CenterOf("GachaView/Banners"), {-250, 0});
    Play().Tap(Close);
    Play().Wait(1.1);
    EXPECT_TRUE(Play().Sees("GachaView"));
    EXPECT_FALSE(Ways()->IsContextActive(ContextId::Gacha));
    Play().WaitUntilGone("GachaView");
}

TEST_F(Summons, ATooltipThatComesTooLateDoesntTakeTheCapsuleAlong) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Game.DelayNavigation(400);
    // The hold asks for a tooltip, and with navigation delayed the tap on Summon10 follows before
    // that is dealt with. The capsule must come up and stay all the same.
    Play().Hold("GachaView/premium/GachaItemCharacter", 0.8);
    Play().Tap("GachaView/Summon10");
    SkipTheCapsule();
    StepThroughTheReveal();
    Play().Tap(Close);
    ExpectTheBannersToWork();
}

TEST_F(Summons, AShopThatIsLeftMeanwhileDoesntTakeTheCapsuleAlong) {
    StartWith({{"premium-piece", 200}});
    Open("premium");
    Game.DelayNavigation(400);
    Play().Tap("TopBarView/Slot3/Plus");
    Play().Tap("GachaView/Summon10");
    // Shows that the summon has been paid for before the back presses begin, so a capsule is sure
    // to be due.
    WaitForAmount("premium-piece", 0);
    // The first press leaves the shop, or opens the capsule if that is quicker.
    for (int press = 0; press < 20 && !Play().Sees("CharacterRevealView"); ++press) {
        Play().Wait(0.4);
        Play().Back();
    }
    Play().WaitFor("CharacterRevealView");
    StepThroughTheReveal();
    Play().Tap(Close);
    ExpectTheBannersToWork();
}

TEST_F(Summons, ASwipeBringsTheNextBannerAndItsOdds) {
    StartWith({});
    Open({});
    Play().DragFrom(Play().CenterOf("GachaView/Banners"), {-250, 0});
    Play().Wait(1.5);
    EXPECT_EQ(Play().TextOf("GachaView/Title"), "Premium Summon");
    Play().TapAt(Play().CenterOf("GachaView/Banners") + Vector2{0, 180});
    Play().WaitFor("GachaOddsInfoPopupView");
    Picture("summons/odds");
    // The popup has a portrait for each hero that a player can own, so the expected number is
    // taken from the design and follows changes to the sample content.
    const auto heroes = SampleContent().Design().GetAll<CharacterData>();
    EXPECT_EQ(Play().Count("GachaOddsInfoPopupView/CharacterPortraitGachaOdds"),
              std::ranges::count_if(heroes, [](const auto& hero) { return hero->IsPlayerOwnable; }));
    EXPECT_EQ(Play().Count("GachaOddsRarityListItem/Featured"), 2);

    // In front of the popup, not behind it.
    Play().Hold("CharacterPortraitGachaOdds", 0.8);
    Play().Tap("CharacterTooltipView/Stats");
    Picture("summons/odds-hero");
}

}  // namespace

}  // namespace Havrel
