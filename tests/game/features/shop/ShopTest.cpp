#include "data/FeatureData.h"
#include "data/ShopState.h"
#include "data/ShopTabState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/text/RichText.h"
#include "game/features/shop/offers/ShopBundleOfferView.h"
#include "game/features/shop/popups/RedeemablePopup.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/ui/widgets/texts/IStorePrices.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ShopTabModel.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/game/features/shop/kit/Customer.h"

namespace Havrel {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

// Names of server calls, used both to hold or refuse them in Faults and to count them in the
// Journal.
constexpr auto Buy = "hv.shop.buyoffer";
constexpr auto Refresh = "hv.shop.refreshtab";
constexpr auto RefreshButton = "ItemShopView/Countdown/Refresh";

struct Shop : Customer {
    // Waits for an offer of the supplies tab, so it returns only when the shop opens on that tab
    // with its offers shown.
    void OpenItemShop() {
        Play().Tap("BottomNavigationBarView/Shop");
        Play().WaitFor("ItemShopView/small-tonics");
    }
    void OpenOfferShop(std::string tab) {
        Game.Get<ShopService>()->OpenOfferShop("Test", std::move(tab));
        Play().WaitFor("OfferShopView/Buy");
    }

    /// A tab of the item shop beside those of the content.
    void Schedule(const std::string& tab) {
        // Adds the tab as a live event on the server. Its window opens one millisecond before the
        // game's start of time and closes a day after it, so it is already running when a test
        // starts. The id is fixed, which suits one added tab per test.
        Game.Server.Run(0, [&](StandIn::Call& call) {
            StandIn::ScheduleOf(call).Add(LooseMap{{"event", "ItemShopTabEvent"},
                                                   {"id", "added"},
                                                   {"start", TestGame::StartOfTime - 1},
                                                   {"end", TestGame::StartOfTime + TimeUtil::DaysToMsLong},
                                                   {"data", ParseJson(tab)}});
        });
    }
    // The content refers to resources by uid, so the readable name is looked up in the sample
    // design. The amount is fixed at 2.
    static std::string Item(std::string_view name) {
        return fmt::format(R"({{"resource": "{}", "amount": 2}})", UidOf(SampleContent().Design(), name));
    }
    // Serves for offers and for a tab's refresh alike. With isConfirmed the player is asked before
    // paying.
    static std::string Price(int gems, bool isConfirmed = false) {
        return fmt::format(R"({{"confirmPurchase": {}, "costs": [{{"currency": "{}", "cost": {}}}]}})",
                           isConfirmed, UidOf(SampleContent().Design(), "gems"), gems);
    }
};

TEST_F(Shop, AwaitsItsOffersWhileNoLiveEventsAreKnown) {
    // Refused until ReleaseAll, so the shop has no live events to build its tabs from and must
    // show its spinner instead of an empty page.
    Game.Server.Faults.Refuse("x.ef", "UnsupportedFailure", StandIn::Faults::Always);
    StartWith({});
    Play().Tap("BottomNavigationBarView/Shop");
    Play().WaitFor("ItemShopView/Spinner");
    Game.Server.Faults.ReleaseAll();
    Play().WaitFor("ItemShopView/small-tonics");
    EXPECT_FALSE(Play().Sees("ItemShopView/Spinner"));
    Game.TakeErrors();
}

TEST_F(Shop, TooLittleEnergyLeadsThroughTheUpsellToTheGems) {
    StartWith({{"gems", 15}, {"energy", 3}});
    // Asking has a side effect: when the energy falls short of 500, the check returns false and
    // also brings up the upsell popup.
    const auto ask = [&] {
        return Game.Get<UpsellService>()->CheckHasEnough(UidOf("energy"), 500, ClientContext::Battle);
    };
    EXPECT_FALSE(ask());
    Play().WaitFor("UpsellPopupView/Refill");
    Picture("shop/upsell");
    EXPECT_THAT(Play().TextOf("UpsellPopupView/Buy"), EndsWith(" 10"));

    // The held answer keeps the first purchase under way while the second tap lands. The Journal
    // must then show one call, not two.
    Game.Server.Faults.Hold("hv.upsells.resource");
    Play().Tap("UpsellPopupView/Buy");
    Play().Tap("UpsellPopupView/Buy");
    WaitUntilSent("hv.upsells.resource");
    Game.Server.Faults.ReleaseAll();
    Play().WaitUntilGone("UpsellPopupView");
    EXPECT_EQ(Game.Server.Journal.Count("hv.upsells.resource"), 1u);
    // One refill was paid for: 15 - 10 = 5 gems, and 3 + 60 = 63 energy.
    EXPECT_EQ(Amount("gems"), 5);
    EXPECT_EQ(Amount("energy"), 63);

    ask();
    Play().Tap("UpsellPopupView/Buy");
    Play().WaitFor("InsufficientResourcesPopupView");
    Picture("shop/gems-missing");
    EXPECT_FALSE(Play().Sees("UpsellPopupView"));
    // With 5 gems left and 15 more needed, the second refill costs 20, twice the first.
    EXPECT_THAT(Play().TextOf("InsufficientResourcesPopupView/Message"), HasSubstr("15 more Gems"));

    Play().Tap("InsufficientResourcesPopupView/Buy");
    Play().Tap("OfferShopView/daily-gems/Buy");
    // The free daily offer adds 10 gems to the 5 that were left. It can then not be bought again
    // until its timer has run out.
    WaitForAmount("gems", 15);
    Picture("shop/gems");
    EXPECT_TRUE(Play().Sees("OfferShopView/daily-gems/FreeTimer"));
    EXPECT_FALSE(Play().Get("OfferShopView/daily-gems/Buy").GetComponent<Button>()->IsInteractable());
    EXPECT_EQ(Game.Popups.Modals.back().Description, "Gems x10\nIt's all yours.");

    Play().Back();
    Play().WaitUntilGone("OfferShopView");
    Play().WaitFor("BottomNavigationBarView/Shop");
}

TEST_F(Shop, AnUpsellThatIsLeftWhileItIsBoughtArrivesAndClosesNoOtherPopup) {
    StartWith({{"gems", 15}, {"energy", 3}});
    const auto upsells = Game.Get<UpsellService>();
    upsells->CheckHasEnough(UidOf("energy"), 500, ClientContext::Battle);
    Game.Server.Faults.Hold("hv.upsells.resource");
    Play().Tap("UpsellPopupView/Buy");
    WaitUntilSent("hv.upsells.resource");
    Play().Back();
    Play().WaitUntilGone("UpsellPopupView");

    // A second popup now stands where the upsell was. The late answer must still deliver the
    // energy, but must not close this one.
    upsells->CheckHasEnough(UidOf("gems"), 500, ClientContext::Battle);
    Play().WaitFor("InsufficientResourcesPopupView");
    Game.Server.Faults.ReleaseAll();
    WaitForAmount("energy", 63);
    // Gives a mistaken close time to show before the popup is checked.
    Play().Wait(1);
    EXPECT_TRUE(Play().Sees("InsufficientResourcesPopupView"));
}

TEST_F(Shop, ATabThatIsDueIsRefreshedOnceAndThenCostsWhatItShows) {
    StartWith({{"gems", 400}});
    OpenItemShop();
    Picture("shop/supplies");
    // The tab was due when it was opened, so it has refreshed once by itself, free of charge.
    ASSERT_EQ(Game.Server.Journal.Count(Refresh), 1u);
    EXPECT_EQ(Amount("gems"), 400);

    // Sells an offer out first, so that the end of the test can tell whether the paid refreshes
    // have restocked it.
    Play().Tap("ItemShopView/medium-tonics/Buy");
    Play().WaitFor("ItemShopView/medium-tonics/SoldOut");
    // The price climbs by 20 with each refresh and stays at 60. The gems go 400, 380, 340, 280,
    // 220, and each round compares the price on the button with what is really taken.
    for (std::int64_t gems = 400; const int price : {20, 40, 60, 60}) {
        EXPECT_THAT(Play().TextOf(RefreshButton), EndsWith(fmt::format(" {}", price)));
        Play().Tap(RefreshButton);
        Play().Tap("ConfirmPurchasePopupView/Confirm");
        WaitForAmount("gems", gems -= price);
        Play().Wait(1);
    }
    EXPECT_TRUE(Play().Sees("ItemShopView/medium-tonics"));
    EXPECT_FALSE(Play().Sees("ItemShopView/medium-tonics/SoldOut"));
}

TEST_F(Shop, EveryPriceIsShownInItsCurrencyAndWhatIsHeldOfThatAbove) {
    StartWith({{"basic-token", 11}, {"elite-token", 22}, {"recruitment-points", 150}, {"energy-refill", 4}});
    OpenItemShop();
    Play().Tap("ItemShopView/Tabs/tokens");
    Play().WaitFor("ItemShopView/cell-energy/Buy");
    Picture("shop/currencies");
    std::vector<std::string> held;
    for (const char* const slot : {"Slot0", "Slot1", "Slot2", "Slot3"})
        held.push_back(Play().TextOf(fmt::format("TopBarView/{}/Amount", slot)));
    EXPECT_THAT(held, testing::ElementsAre("150", "4", "11", "22"));
    // A price is rich text whose first run carries the icon of the currency. The at call throws if
    // the price has no runs at all.
    const auto iconOf = [&](const std::string& offer) {
        const RichText price = RichText::Parse(Play().TextOf("ItemShopView/" + offer + "/Buy"), 40);
        return price.Runs.at(0).Icon;
    };
    const std::set icons{iconOf("recruiters-thanks"), iconOf("cell-energy"), iconOf("token-wire"),
                         iconOf("token-large-tonics")};
    EXPECT_EQ(icons.size(), 4u);
    // A missing icon would count as one of the four different values in the set, so it has to be
    // ruled out separately.
    EXPECT_FALSE(icons.contains(std::nullopt));

    Play().Tap("ItemShopView/Tabs/supplies");
    Play().WaitFor("ItemShopView/small-tonics");
    // Supplies shows no amounts in the bar, so those of the tokens tab must be cleared on the way
    // back.
    EXPECT_FALSE(Play().Sees("TopBarView/Slot0"));
}

TEST_F(Shop, ATabWhoseRefreshFailsShowsItsOffersAllTheSame) {
    StartWith({});
    Game.Server.Faults.Refuse(Refresh);
    OpenItemShop();
    // Long enough for a retry to show up. A failed refresh must be sent once and not be repeated
    // while the tab stays open.
    Play().Wait(3);
    EXPECT_EQ(Game.Server.Journal.Count(Refresh), 1u);
    Game.TakeErrors();
}

TEST_F(Shop, TheCountdownMayEndWhileAPurchaseIsUnderWay) {
    StartWith({{"credits", 5000}}, [](StandIn::Call& call) {
        const auto tab = std::make_shared<ShopTabState>();
        tab->EventTrackingId = "market-week";
        tab->TabId = "supplies";
        // Puts the last refresh 7 hours and 59 minutes ago. With a refresh every eight hours, the
        // countdown has about one minute left.
        tab->LastRefreshUtcTimestampMillis =
            call.Now - 8 * TimeUtil::HoursToMsLong + TimeUtil::MinutesToMsLong;
        call.Own<ShopState>().TabStates.push_back(tab);
    });
    OpenItemShop();
    const auto& countdown = *Game.Get<ShopModels>()->ItemShopModel->AvailableTabs["supplies"]->TimerModel();
    // Stops half a second before the countdown ends. The remaining time is in milliseconds and
    // Wait takes seconds.
    Play().Wait(countdown.GetMsRemaining(TimeUtil::GetUtcUnixTimestampMs()) / 1000 - 0.5);
    ASSERT_EQ(Game.Server.Journal.Count(Refresh), 0u);
    Game.Server.Faults.Hold(Buy);
    Play().Tap("ItemShopView/small-tonics/Buy");
    Play().Tap("ItemShopView/scrap/Buy");
    WaitUntilSent(Buy);
    // Carries the clock past the end of the countdown while the purchase is still unanswered. The
    // refresh must go out all the same.
    Play().Wait(1.6);
    WaitUntilSent(Refresh);
    Game.Server.Faults.ReleaseAll();
    // Both purchases count: 600 credits for the tonics and 400 for the scrap make 1000, so neither
    // was lost to the refresh.
    WaitForAmount("credits", 4000);
    EXPECT_EQ(Game.Server.Journal.Count(Buy), 2u);
    ExpectTheServersAmounts();
}

TEST_F(Shop, APurchaseArrivesAfterTheShopHasClosed) {
    StartWith({{"credits", 5000}});
    OpenItemShop();
    Game.Server.Faults.Hold(Buy);
    Play().Tap("ItemShopView/small-tonics/Buy");
    WaitUntilSent(Buy);
    Play().Back();
    Play().WaitUntilGone("ItemShopView");
    // The answer comes when the view that asked for it is gone, and the 600 credits must still be
    // taken.
    Game.Server.Faults.ReleaseAll();
    WaitForAmount("credits", 4400);

    Settle();
    OpenItemShop();
    EXPECT_THAT(Play().TextOf("ItemShopView/small-tonics/Stock"), EndsWith("2"));
    // Opening the shop a second time must not leave a second copy of the tile beside the first.
    EXPECT_EQ(Play().Count("ItemShopView/small-tonics"), 1);
}

TEST_F(Shop, WhatHasChangedUnderItsConfirmationIsShownAgain) {
    StartWith({{"gems", 400}, {"elite-token", 10}});
    OpenOfferShop("offers");
    Picture("shop/offers");
    Play().Tap("OfferShopView/premium-pieces/Buy");
    Play().WaitFor("ConfirmPurchasePopupView");
    Picture("shop/confirm");
    EXPECT_THAT(Play().TextOf("ConfirmPurchasePopupView/Confirm"), EndsWith(" 10"));

    // Takes a token away under the open popup. Nine tokens no longer cover the price of 10, so
    // Confirm must not buy but show the other price of 120 instead. No purchase may have been sent
    // by then.
    Game.Get<ResourceModel>()->ChangeResourceCount(UidOf("elite-token"), -1);
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    Settle();
    EXPECT_THAT(Play().TextOf("ConfirmPurchasePopupView/Confirm"), EndsWith(" 120"));
    Play().Back();
    Settle();
    EXPECT_EQ(Game.Server.Journal.Count(Buy), 0u);

    Play().Tap("OfferShopView/recruit-kit/Buy");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    // The kit costs 200 of the 400 gems.
    WaitForAmount("gems", 200);
    EXPECT_EQ(Game.Popups.Modals.back().Title, "Purchased!");
}

TEST_F(Shop, BackFromTheGemsLeadsToTheKitThatNeedsThem) {
    StartWith({{"gems", 5}});
    OpenOfferShop("offers");
    // Runs into the missing gems and follows the popup to where gems are sold. The gems-20 offer
    // is the sign that this tab has opened.
    const auto goForGems = [&] {
        Play().Tap("OfferShopView/recruit-kit/Buy");
        Play().Tap("ConfirmPurchasePopupView/Confirm");
        Play().WaitFor("InsufficientResourcesPopupView");
        Picture("shop/too-dear");
        Play().Tap("InsufficientResourcesPopupView/Buy");
        Play().WaitFor("OfferShopView/gems-20");
        Settle();
    };
    goForGems();
    Play().Back();
    Play().WaitFor("OfferShopView/recruit-kit");
    goForGems();
    // This time the player picks the tab by hand. That ends the detour, so the next Back must
    // leave the shop rather than return to the kit again.
    Play().Tap("Tabs/offers");
    Play().WaitFor("OfferShopView/recruit-kit");
    Play().Back();
    Play().WaitUntilGone("OfferShopView");
    EXPECT_TRUE(Play().Sees("MainHubView"));
}

TEST_F(Shop, AnOfferThatNeedsAnotherNamesIt) {
    StartWith({{"gems", 500}});
    OpenOfferShop("offers");
    // Turns two pages in the given direction, with a pause after each so that the next tap does
    // not fall into the movement.
    const auto turnTwice = [&](const std::string& arrow) {
        for (int page = 0; page < 2; ++page) {
            Play().Tap("OfferShopView/Bundles/" + arrow);
            Play().Wait(0.5);
        }
    };
    turnTwice("Right");
    Play().Tap("OfferShopView/veterans-kit/Buy");
    // The tap must end in a message alone, with no confirmation to go through.
    ASSERT_EQ(Game.Popups.Modals.size(), 1u);
    EXPECT_EQ(Game.Popups.Modals.back().Description, "First buy Recruit's Kit");
    EXPECT_FALSE(Play().Sees("ConfirmPurchasePopupView"));

    turnTwice("Left");
    Play().Tap("OfferShopView/recruit-kit/Buy");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    // The first kit takes 200 of the 500 gems. The remaining 300 are exactly the price of the
    // second, which can now be bought.
    WaitForAmount("gems", 300);
    Settle();
    turnTwice("Right");
    Play().Tap("OfferShopView/veterans-kit/Buy");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    WaitForAmount("gems", 0);
}

TEST_F(Shop, ABundleThatRecruitsRevealsFirstAndThenSaysThatItIsBought) {
    StartWith({{"gems", 400}});
    OpenOfferShop("offers");
    Play().Tap("OfferShopView/Bundles/Right");
    Play().Wait(0.5);
    Play().Tap("OfferShopView/olvessa-pack/Buy");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    Play().WaitFor("CharacterRevealView");
    // The recruit already belongs to the roster while the reveal plays, but the message about the
    // purchase has to wait until the reveal is closed.
    EXPECT_TRUE(Game.Get<RosterModel>()->GetCharacter("olvessa")->IsRecruited());
    EXPECT_TRUE(Game.Popups.Modals.empty());

    Play().Tap("BottomNavigationBarView/Close");
    Play().WaitFor("OfferShopView/olvessa-pack/SoldOut");
    ASSERT_EQ(Game.Popups.Modals.size(), 1u);
    EXPECT_EQ(Game.Popups.Modals.back().Title, "Purchased!");

    EXPECT_THAT(TakeTracked(), testing::AllOf(Tells("bundles_olvessa-pack"), Tells("bundles_shop")));
}

TEST_F(Shop, ARecruitIsRevealedAlsoToWhoHasLeftTheShopMeanwhile) {
    StartWith({{"gems", 400}});
    OpenOfferShop("offers");
    Play().Tap("OfferShopView/Bundles/Right");
    Play().Wait(0.5);
    // Holding the purchase lets the player leave the shop before the answer. The reveal and the
    // message after it must then come without the shop's view.
    Game.Server.Faults.Hold(Buy);
    Play().Tap("OfferShopView/olvessa-pack/Buy");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    WaitUntilSent(Buy);
    Play().Back();
    Play().WaitUntilGone("OfferShopView");
    Game.Server.Faults.ReleaseAll();

    Play().WaitFor("CharacterRevealView");
    Settle();
    Play().Tap("BottomNavigationBarView/Close");
    Play().WaitUntilGone("CharacterRevealView");
    ASSERT_EQ(Game.Popups.Modals.size(), 1u);
    EXPECT_EQ(Game.Popups.Modals.back().Title, "Purchased!");
}

TEST_F(Shop, AnOfferForRealMoneyTellsThePriceOfTheStore) {
    // The cost names a store product instead of a currency, so the button must show the store's
    // own price text. Braces are doubled because the JSON passes through fmt::format.
    Schedule(fmt::format(
        R"({{"token": {{"tokenid": "dear"}}, "tab_type": "{}", "title": "IDS_SHOP_SUPPLIES_TAB", "priority": 9,
             "sections": [{{"token": {{"tokenid": "packs"}}, "title": "-", "saleobj": [
                 {{"token": {{"tokenid": "pack"}}, "stock": -1, "size": "small", "item": {},
                   "price": {{"costs": [{{"product": "pass_basic"}}]}}}}]}}]}})",
        PseudoEnumConverter::GetUid(PseudoEnums::ShopTab::Weekly), Item("flare")));
    StartWith({});
    OpenItemShop();
    Play().Tap("ItemShopView/Tabs/dear");
    Play().WaitFor("ItemShopView/pack/Buy");
    EXPECT_EQ(Play().TextOf("ItemShopView/pack/Buy"), "$4.99");
}

TEST_F(Shop, AnOfferKeepsToItsTabWhoseRefreshAsksFirst) {
    // The new tab reuses the id coin-purse, which supplies sells too, so a mix-up between tabs
    // would show. Its refresh costs 7 gems and asks first, while the offer costs 30.
    Schedule(fmt::format(
        R"({{"token": {{"tokenid": "second"}}, "tab_type": "{}", "title": "IDS_SHOP_SUPPLIES_TAB", "priority": 9,
             "refresh": {{"timeinterval": 480, "priceMultiCap": 1, "cost": {}}},
             "sections": [{{"token": {{"tokenid": "training"}}, "title": "-", "saleobj": [
               {{"token": {{"tokenid": "coin-purse"}}, "stock": 1, "size": "large", "item": {}, "price": {}}}]}}]}})",
        PseudoEnumConverter::GetUid(PseudoEnums::ShopTab::Weekly), Price(7, true), Item("flare"), Price(30)));
    StartWith({{"gems", 100}});
    OpenItemShop();
    Play().Tap("ItemShopView/Tabs/second");
    Play().Tap("ItemShopView/Large/coin-purse/Buy");
    Play().WaitFor("ItemShopView/coin-purse/SoldOut");
    EXPECT_EQ(Amount("gems"), 70);

    Play().Tap("ItemShopView/Tabs/supplies");
    Play().WaitFor("ItemShopView/Small/coin-purse");
    // Buying the one of the other tab has sold out only that one. This stock is counted by tab,
    // not by the offer's id alone.
    EXPECT_THAT(Play().TextOf("ItemShopView/coin-purse/Stock"), EndsWith("3"));

    Play().Tap("ItemShopView/Tabs/second");
    Play().Tap(RefreshButton);
    Play().WaitFor("ConfirmPurchasePopupView");
    Picture("shop/confirm-refresh");
    // Opening the confirmation costs nothing. Only Confirm takes the 7 gems, from 70 to 63.
    EXPECT_EQ(Amount("gems"), 70);
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    WaitForAmount("gems", 63);
    Play().Wait(1);
    Picture("shop/large");
    EXPECT_TRUE(Play().Sees("ItemShopView/coin-purse"));
    EXPECT_FALSE(Play().Sees("ItemShopView/coin-purse/SoldOut"));

    // The tile is reached directly to turn on its info button, and the handler notes the id of the
    // offer that it reports.
    auto& tile = *Play().Get("ItemShopView/coin-purse").GetComponent<ShopBundleOfferView>();
    std::string asked;
    tile.InfoButtonPressed += [&](const BaseSaleModel* offer) { asked = offer->Id(); };
    tile.ShowInfoButton(true);
    Play().Tap("ItemShopView/coin-purse/Info");
    EXPECT_EQ(asked, "coin-purse");
}

TEST_F(Shop, AFreeBundleComesBackWhileThePlayerLooksOn) {
    // The free bundle holds one charge that comes back after five minutes, with a stock of 5.
    // Stacking places the paid one under it instead of to its right.
    Schedule(fmt::format(
        R"({{"token": {{"tokenid": "gifts"}}, "tab_type": "{}", "title": "IDS_SHOP_SUPPLIES_TAB", "priority": 9,
             "sections": [{{"token": {{"tokenid": "gifts"}}, "title": "-", "isstackedoffers": true,
                            "bundleobj": [
               {{"token": {{"tokenid": "free"}}, "stock": 5, "size": "large", "iconcount": 1, "items": [{}],
                 "price": {{"costs": [{{"isfree": true, "rechargeinminutes": 5, "maximumcharges": 1}}]}}}},
               {{"token": {{"tokenid": "paid"}}, "stock": 1, "size": "large", "iconcount": 1, "items": [{}],
                 "price": {}, "position": 1}}]}}]}})",
        PseudoEnumConverter::GetUid(PseudoEnums::ShopTab::Weekly), Item("flare"), Item("scrap"), Price(30)));
    StartWith({});
    OpenItemShop();
    Play().Tap("ItemShopView/Tabs/gifts");
    Play().Tap("ItemShopView/free/Buy");
    Play().WaitFor("ItemShopView/free/FreeTimer");
    Picture("shop/stacked");
    EXPECT_LT(Play().CenterOf("ItemShopView/paid").X - Play().CenterOf("ItemShopView/free").X, 1)
        << "stacked";
    EXPECT_EQ(Play().TextOf("ItemShopView/free/Title"), "") << "the event gives it none";
    // Stock is left, but the only charge is spent, so the tile counts as sold out for now. Once
    // five minutes have passed it shows the true rest, 5 - 1 = 4.
    EXPECT_EQ(Play().TextOf("ItemShopView/free/Stock"), "Sold out");

    Game.PassTime(std::chrono::minutes(5));
    Play().WaitUntilGone("ItemShopView/free/FreeTimer");
    EXPECT_THAT(Play().TextOf("ItemShopView/free/Stock"), EndsWith("4"));
}

TEST_F(Shop, TheArenasTabOnlyAdvertisesWhileTheArenaIsSwitchedOff) {
    Schedule(fmt::format(
        R"({{"token": {{"tokenid": "early"}}, "tab_type": "{}", "title": "IDS_SHOP_SUPPLIES_TAB", "priority": 9,
             "sections": [{{"token": {{"tokenid": "prizes"}}, "title": "-", "saleobj": [
               {{"token": {{"tokenid": "prize"}}, "stock": 1, "size": "small", "item": {}, "price": {}}}]}}]}})",
        PseudoEnumConverter::GetUid(PseudoEnums::ShopTab::PvP), Item("flare"), Price(30)));
    StartWith({});
    // The flag belongs to the running game's data, so it can be changed only after StartWith, and
    // before the shop reads it. The cast is needed because the data is handed out as const.
    const_cast<FeatureData&>(*FeatureOf(*AHomeContext::Current(), PseudoEnums::Feature::Pvp)).IsEnabled =
        false;
    OpenItemShop();
    Play().Tap("ItemShopView/Tabs/early");
    Play().WaitFor("PvpPromotePopupView");
    EXPECT_FALSE(Play().Sees("ItemShopView/prize"));
}

TEST_F(Shop, TokensHaveATabOfTheirOwn) {
    StartWith({{"basic-token", 25}});
    OpenItemShop();
    Play().Tap("ItemShopView/Tabs/tokens");
    Play().Tap("ItemShopView/token-tonics/Buy");
    // The offer costs 10 basic tokens, from 25 to 15.
    WaitForAmount("basic-token", 15);
    Picture("shop/tokens");
    EXPECT_FALSE(Play().Sees(RefreshButton)) << "that of the tab before";
}

TEST_F(Shop, ARedeemedLinkIsASuccessOnlyByItsStatusOrItsGifts) {
    StartWith({});
    const auto gifts = Game.Get<Spending>()->ToRewards({{UidOf("gems"), 50}});
    // Gifts decide before the status does: an unknown status with gifts is a success, and without
    // them it reads as too late. R and C have titles of their own.
    const struct {
        const char* Status;
        bool HasGifts;
        const char* Title;
    } cases[] = {{"S", true, "A gift!"},   {"R", false, "Already claimed"}, {"L", false, "Too late"},
                 {"C", false, "All gone"}, {"?", false, "Too late"},        {"", false, "Too late"},
                 {"?", true, "A gift!"}};
    for (const auto& [status, hasGifts, title] : cases) {
        ShowRedeemablePopup(*Game.Get<NavigationManager>(), hasGifts ? gifts : std::vector<Reward>(), status);
        Play().WaitFor("RedeemablePopupView");
        // The status is added to the message so that a failure names its case.
        EXPECT_EQ(Play().TextOf("RedeemablePopupView/Title"), title) << status;
        if (hasGifts) Picture("shop/redeemed");
        Play().Tap(hasGifts ? "RedeemablePopupView/Collect" : "RedeemablePopupView/Ok");
        Play().WaitUntilGone("RedeemablePopupView");
    }
}

TEST_F(Shop, KnowsThePricesOfTheListedProductsOnly) {
    StartWith({});
    EXPECT_EQ(Game.Get<IStorePrices>()->FindPrice("pass_basic").value().Text, "$4.99");
    // A product that is not listed yields no price, even if its id is the beginning of a listed
    // one.
    EXPECT_FALSE(Game.Get<IStorePrices>()->FindPrice("pass"));
}

}  // namespace

}  // namespace Havrel
