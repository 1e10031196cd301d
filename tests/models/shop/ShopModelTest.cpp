/*
 * Checks the shop from event JSON to what a player can buy, at what price, and what is advertised.
 * The fixture's Open turns a base tab and an optional override into a shop model, and Bought adds
 * purchase state and applies it. Offers, tabs, interstitials and upsells then combine that state
 * with the player's holdings and a simulated clock that stands at hour 100. Interstitials reach
 * the shop through Shops, so they follow a shop that is built after them.
 */
#include <cstdint>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/CharacterUpgradeOfferState.h"
#include "data/CurrencyRessource.h"
#include "data/DataReference.h"
#include "data/ElementResource.h"
#include "data/InterstitialState.h"
#include "data/InterstitialsState.h"
#include "data/PoolItemData.h"
#include "data/PoolItemEntry.h"
#include "data/SaleType.h"
#include "data/ShopOfferState.h"
#include "data/ShopState.h"
#include "data/ShopTabState.h"
#include "data/UpsellConversion.h"
#include "data/UpsellData.h"
#include "data/UpsellState.h"
#include "data/UpsellsState.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimeUtil.h"
#include "models/notifications/InGameNotification.h"
#include "models/shop/CharacterUpgradeOfferModel.h"
#include "models/shop/ShopModel.h"
#include "models/shop/ShopModels.h"
#include "models/shop/UpsellsModel.h"
#include "models/shop/catalog/ShopCatalog.h"
#include "models/shop/interstitials/InterstitialsModel.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/EventOf.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;
using testing::ElementsAre;
constexpr auto Hour = TimeUtil::HoursToMsLong;

const std::string Credits(PseudoEnumConverter::GetUid(CurrencyType::SC_Credits));
const std::string Gems(PseudoEnumConverter::GetUid(CurrencyType::HC_Gems));
const std::string Tokens(PseudoEnumConverter::GetUid(CurrencyType::SC_BasicToken));

/// Of what stands twice, the later holds.
std::string Sale(std::string_view id, std::string_view more = R"("position": 0)") {
    // The extra members go last so that they can replace the stock, item or price given before
    // them. They follow a comma, so the text must not be empty. Doubled braces are literal ones to
    // fmt.
    return fmt::format(
        R"({{"token": {{"tokenid": "{}"}}, "stock": 2, "item": {{"resource": "ore", "amount": 1}},
                           "price": {{"costs": [{{"currency": "{}", "cost": 10}}]}}, {}}})",
        id, Gems, more);
}

std::string Tab(const std::vector<std::string>& sales, std::string_view more = R"("title": "Daily")") {
    // Passing other members also removes the default title, which leaves a tab without one.
    return fmt::format(R"({{"token": {{"tokenid": "daily"}}, "tab_type": "{}", {},
                           "sections": [{{"token": {{"tokenid": "gear"}}, "type": "gear", "title": "Gear", "saleobj": [{}]}}]}})",
                       PseudoEnumConverter::GetUid(PseudoEnums::ShopTab::ItemDaily), more,
                       fmt::join(sales, ","));
}

class ShopModelTest : public testing::Test, protected SmallPlayer {
protected:
    // Currencies and resources must be known before offers that name them are built. The uid
    // "gone" is left out on purpose, for the tests of missing data.
    ShopModelTest() {
        for (const std::string& uid : {Credits, Gems, Tokens})
            Database.Add<CurrencyRessource>(uid);
        Database.Add<ElementResource>("ore");
        Database.Add<ElementResource>("dust");
        Start();
    }

    /// Builds the offer shop anew, with everything available.
    ShopModel& Open(const std::string& tab, const std::string& tabOverride = "") {
        // The middle part of the id, "base" here and "sale" for the override, is the event id that
        // purchase state has to name.
        const std::shared_ptr<const BaseShopTabEvent> tabs[] = {EventOf<OfferShopTabEvent>(tab, "c/base/e")};
        std::vector<std::shared_ptr<const ShopOverrideTabEvent>> overrides;
        if (!tabOverride.empty()) overrides = {EventOf<ShopOverrideTabEvent>(tabOverride, "c/sale/e")};

        Shops.OfferShopModel = std::make_shared<ShopModel>(
            CreateTabDataFromFimbrel(tabs, overrides, &State, Database), &Resources, &Database, State);
        auto& shop = *Shops.OfferShopModel;
        // The exchange empties the unfiltered list and keeps the old one alive for the loop.
        // Marking offers as verified and filing them by hand takes the place of the checks that
        // would otherwise decide what is available.
        for (const auto& offer : std::exchange(shop.UnfilteredOffers, {})) {
            offer->Verified = true;
            shop.AvailableOffers.Set(offer->Id(), offer);
        }
        // Needs the JSON to have produced at least one tab, since front of an empty list is
        // undefined.
        shop.AvailableTabs.Set("daily", shop.UnfilteredTabs.front());
        // The reference holds only until the next call, which replaces the model.
        return shop;
    }

    // The returned state stays owned by State, so a caller may go on editing it, but must apply
    // State again where the shop has to take notice. It may be called before Open, which builds
    // the shop from the same State.
    ShopOfferState& Bought(const char* event, const char* offer, int times) {
        const auto state = std::make_shared<ShopOfferState>();
        state->EventTrackingId = event;
        state->TabId = "daily";
        state->OfferId = offer;
        state->TimesPurchased = times;
        State.OfferStates.insert(State.OfferStates.begin(), state);
        Shops.ApplyStateData(State);
        return *state;
    }

    SimulatedDate Clock{100 * Hour};
    ShopState State;
    ShopModels Shops;
};

TEST_F(ShopModelTest, FilesTheStateOfAnOverriddenOfferUnderTheOverride) {
    const auto& shop =
        Open(Tab({Sale("late", R"("position": 2)"), Sale("early"), Sale("early", R"("stock": 9)")}),
             Tab({Sale("late", R"("stock": 5, "position": 2)"), Sale("extra", R"("position": 1)")},
                 R"("isdefault": true)"));
    const auto& offers = shop.AvailableOffers;
    using testing::Key;
    EXPECT_THAT(offers, ElementsAre(Key("early"), Key("extra"), Key("late")));
    EXPECT_TRUE(offers["late"]->Data().IsOverride);
    EXPECT_TRUE(shop.IsValidOfferModel(*offers["extra"]));
    // The override brings no title, so the base tab's title remains, while its default flag is
    // taken over.
    EXPECT_EQ(shop.AvailableTabs["daily"]->Data().TitleLocId, "Daily");
    EXPECT_EQ(shop.DefaultTabId(), "daily");
    EXPECT_EQ(shop.GetNavigationIds(SaleType::Gear), (ShopNavigationIds{"daily", "gear"}));
    // No section sells shards, so the ids come back empty.
    EXPECT_EQ(shop.GetNavigationIds(SaleType::Shards), ShopNavigationIds());

    // The offer now belongs to the "sale" event, so a purchase recorded under "base" leaves its
    // stock of 5 untouched. The two purchases under "sale" bring it to 3.
    Bought("base", "late", 1);
    EXPECT_EQ(offers["late"]->RemainingStock(), 5);
    Bought("sale", "late", 2);
    EXPECT_EQ(offers["late"]->RemainingStock(), 3);

    // The first "early" is the one kept: 3 purchases exceed its stock of 2, whereas a stock of 9
    // would leave 6. Going below zero counts as sold out and not as unlimited.
    Bought("base", "early", 3);
    EXPECT_TRUE(offers["early"]->IsSoldOut());
    EXPECT_FALSE(offers["early"]->IsUnlimited());
}

TEST_F(ShopModelTest, RaisesThePriceOfARefreshUpToItsCap) {
    const auto refresh = fmt::format(
        R"("refresh": {{"timeinterval": 60, "priceMultiCap": 3, "cost": {{"costs": [{{"currency": "{}", "cost": 50}}]}}}})",
        Gems);
    const auto& tab = *Open(Tab({Sale("ore")}, refresh)).AvailableTabs["daily"];
    const auto state = std::make_shared<ShopTabState>();
    state->EventTrackingId = "base";
    state->TabId = "daily";
    state->LastRefreshUtcTimestampMillis = 99 * Hour;
    State.TabStates = {state};

    // The price is 50 times one more than the number of manual refreshes, with the factor capped
    // at 3. The count goes up after each check, so the state has to be applied at the start of
    // every round.
    for (const int price : {50, 100, 150, 150}) {
        Shops.ApplyStateData(State);
        EXPECT_EQ(tab.GetRefreshCost().second, price);
        ++state->TimesManuallyRefreshed;
    }
    // The interval is in minutes: a refresh at hour 99 plus 60 minutes ends at hour 100.
    EXPECT_EQ(tab.TimerModel()->EndTimestamp(), 100 * Hour);
}

TEST_F(ShopModelTest, SpendsSpecialCurrenciesBeforeCreditsAndCreditsBeforeGems) {
    // The costs are listed in the reverse of the order in which they should be spent, so the
    // position in the list cannot produce the expected result.
    const auto price = fmt::format(
        R"("price": {{"costs": [{{"currency": "{}", "cost": 100}}, {{"currency": "{}", "cost": 500}}, {{"currency": "{}", "cost": 10}}]}})",
        Gems, Credits, Tokens);
    const auto& offer = *Open(Tab({Sale("ore", price)})).AvailableOffers["ore"];

    EXPECT_EQ(offer.GetCost()->Cost, 100) << "nothing is affordable";
    // Holdings are changed directly and nothing is applied, because the cost is chosen anew at
    // each call.
    Held->Resources = {{Gems, 100}, {Credits, 500}};
    EXPECT_EQ(offer.GetCost()->Cost, 500);
    Held->Resources.Set(Tokens, 10);
    EXPECT_EQ(offer.GetCost()->Cost, 10);
}

TEST_F(ShopModelTest, HasABadgeForAFreeOfferOnceItHasRecharged) {
    const auto& offer =
        *Open(
             Tab({Sale(
                 "gift",
                 R"("price": {"costs": [{"isfree": true, "rechargeinminutes": 60, "maximumcharges": 1}]})")}))
             .AvailableOffers["gift"];
    auto& state = Bought("base", "gift", 1);
    // Bought 20 minutes ago with a recharge of 60, so 40 minutes remain, which is 2,400,000 ms.
    // One of the two in stock is left, so the offer is not sold out when the badge is due.
    state.LastPurchaseUtcTimestampMillis = 100 * Hour - Hour / 3;
    EXPECT_EQ(offer.GetCost()->CalculateTimerForFreeCostInMs(&state), 2'400'000);

    InGameNotification badge;
    offer.UpdateNotificationCount(badge, &state);
    EXPECT_FALSE(badge.HasNotifications());
    // Exactly one hour after the purchase the charge is back; the limit itself counts as
    // recharged.
    Clock.Set(state.LastPurchaseUtcTimestampMillis + Hour);
    offer.UpdateNotificationCount(badge, &state);
    EXPECT_TRUE(badge.HasNotifications());
}

TEST_F(ShopModelTest, SellsWhatTheServerHasDrawnFromAPool) {
    auto& pool = Database.Add<PoolItemData>("pool");
    for (const auto& [uid, quantity] : {std::pair("ore", 3), {"dust", 40}}) {
        pool.ResourcePool.push_back(Make<PoolItemEntry>([&](auto& entry) {
            entry.Resource = DataReference(uid);
            entry.Quantity = quantity;
        }));
    }
    // Recorded before the shop is opened, so that the draw is already known when the offer is
    // built.
    auto& state = Bought("base", "lucky", 0);
    state.PooledResourceUid = "ore";
    const auto& offer = *Open(Tab({Sale("lucky", R"("item": {"pool": "pool"})")})).AvailableOffers["lucky"];
    EXPECT_EQ(offer.GetItem("ore")->Amount, 3);

    // A draw that the pool does not contain leaves the reward at the 40 of the draw before it.
    for (const char* drawn : {"dust", "not in it"}) {
        state.PooledResourceUid = drawn;
        Shops.ApplyStateData(State);
        EXPECT_EQ(offer.GetPotentialRewards().front().Amount, 40);
    }
}

TEST_F(ShopModelTest, SellsAnOfferOnlyAfterThoseItDependsOn) {
    const auto& shop =
        Open(Tab({Sale("first"),
                  Sale("second", R"("saledependencies": [{"tokenid": "gone"}, {"tokenid": "first"}])")}));
    const auto& second = *shop.AvailableOffers["second"];
    EXPECT_FALSE(shop.IsAvailableForPurchase(second));
    EXPECT_THAT(shop.GetDependantSales(second), ElementsAre(shop.AvailableOffers["first"]));
    // One purchase is enough, even though the first offer still has one in stock.
    Bought("base", "first", 1);
    EXPECT_TRUE(shop.IsAvailableForPurchase(second));
}

TEST_F(ShopModelTest, DropsOffersThatCannotBeSoldAndKeepsTheRest) {
    const std::string unknown = R"("item": {"resource": "gone", "amount": 1})";
    RecordedReports reports;
    // A null price or an unknown resource drops the offer. "spoiled" is sound in the base tab, but
    // its override is not, and the base version does not come back in its place. An empty price
    // object is kept.
    const auto& shop = Open(Tab({Sale("priceless", R"("price": null)"), Sale("empty", unknown),
                                 Sale("spoiled"), Sale("costless", R"("price": {})")}),
                            Tab({Sale("spoiled", unknown)}));

    EXPECT_THAT(reports.Take(),
                testing::Contains("Missing Price Info from Fimbrel; skipping offer.\nOffer: priceless"));
    // Asserts instead of expecting, because the next lines look this offer up and dereference it.
    ASSERT_THAT(shop.AvailableOffers, ElementsAre(testing::Key("costless")));
    InGameNotification badge;
    shop.AvailableOffers["costless"]->UpdateNotificationCount(badge, nullptr);
    EXPECT_FALSE(badge.HasNotifications());

    // The id lacks the three parts that the other events have, and the tab has no sales; no tab
    // comes of it.
    const std::shared_ptr<const BaseShopTabEvent> nameless[] = {EventOf<OfferShopTabEvent>(Tab({}), "short")};
    EXPECT_TRUE(CreateTabDataFromFimbrel(nameless, {}, &State, Database).Tabs.empty());
}

TEST_F(ShopModelTest, StopsAdvertisingAnOfferThatIsSoldOutEvenAfterARebuild) {
    InterstitialsModel interstitials(&Shops);
    interstitials.Initialize(std::vector{
        EventOf<InterstitialEvent>("{}"),
        EventOf<InterstitialEvent>(
            R"({"impressions": -1, "content": {"actiontype": "purchase", "sale": [{"tokenid": "secret"}]}})")});
    ASSERT_EQ(interstitials.InterstitialModels().size(), 1u) << "the first has no content";
    // The offer it advertises is not in the shop yet, so there is nothing to show.
    EXPECT_FALSE(interstitials.ShouldShow({}));

    // The offer is looked up by id at each call, so the model made earlier finds it in the new
    // shop, even with the hide flag set.
    Open(Tab({Sale("secret", R"("hide": true)")}));
    EXPECT_TRUE(interstitials.ShouldShow({}));
    EXPECT_EQ(interstitials.GetPurchasableInterstitials().size(), 1u);
    // Two purchases use up the stock of 2.
    Bought("base", "secret", 2);
    EXPECT_FALSE(interstitials.ShouldShow({}));
}

TEST_F(ShopModelTest, AdvertisesANewUpgradeOfferAtOnceAndUntilItRunsOut) {
    InterstitialsModel interstitials(&Shops);
    interstitials.Initialize(std::vector{EventOf<InterstitialEvent>(
        R"({"cooldown": 24, "content": {"interstitialtype": "characterUpgrade"}})", "c/upgrade/e")});
    InterstitialsState shown;
    shown.InterstitialStates.Set("c/upgrade/e", Make<InterstitialState>([](auto& state) {
                                     // With a cooldown of 24 hours, this impression would keep the
                                     // interstitial back until hour 123.
                                     state.LastImpressionTimestamp = 99 * Hour;
                                 }));
    interstitials.ApplyStateData(shown);

    const auto& interstitial = *interstitials.InterstitialModels().front();
    // Adds one character's state and builds the upgrade models again from all states so far. The
    // 48 hours given to the model match the countdown in the event.
    const auto offer = [&](const char* character, std::int64_t time) {
        State.UpgradeOfferStatesByCharacter->Set(
            character, Make<CharacterUpgradeOfferState>([&](auto& state) { state.TriggerTimestamp = time; }));
        Shops.OfferShopModel->CreateCharacterUpgradeModels(
            State, *EventOf<CharacterUpgradeOfferEvent>(R"({"countdowntimer": 48})"),
            [](const auto& uid, const auto& state) {
                return std::make_shared<CharacterUpgradeOfferModel>(
                    CharacterUpgradeOfferModel{uid, state, {}, 1, 48 * Hour});
            });
    };
    // The lambda reaches into this optional, so it must hold a value before the first call.
    State.UpgradeOfferStatesByCharacter.emplace();
    // With 48 hours to run, this offer ended one millisecond before the present, so no model is
    // made for it.
    offer("expired", 52 * Hour - 1);
    EXPECT_TRUE(Shops.OfferShopModel->UpgradeOffers().empty());
    EXPECT_EQ(interstitial.GetTimeRemaining(), 0);

    // Runs until hour 108 but began before the last impression, so the cooldown still applies.
    offer("seen", 60 * Hour);
    EXPECT_FALSE(interstitial.IsShowable());
    // Began after the last impression, which lifts the cooldown. The time remaining is still that
    // of the offer ending soonest: 108 - 100 = 8 hours.
    offer("new", 100 * Hour);
    EXPECT_TRUE(interstitial.IsShowable());
    EXPECT_EQ(interstitial.GetTimeRemaining(), 8 * Hour);
    // The newer offer ends at this very moment. The cooldown is long over, so the lack of a
    // running offer is what hides the interstitial.
    Clock.Set(148 * Hour);
    EXPECT_FALSE(interstitial.IsShowable());
}

TEST_F(ShopModelTest, RaisesThePriceOfAnUpsellUntilItsReset) {
    auto& data = Database.Add<UpsellData>("more ore");
    data.ResourceGain = DataReference("ore");
    for (const int price : {10, 20, 40})
        data.UpsellConversions.push_back(
            Make<UpsellConversion>([&](auto& conversion) { conversion.HardCurrencyCost = price; }));
    UpsellsModel upsells;
    upsells.Initialize(Database);
    // Looked up by the resource it yields and not by its own uid.
    const auto& upsell = *upsells.TryGetUpsellByResourceUid("ore");
    EXPECT_EQ(upsell.GetCurrentConversion().HardCurrencyCost, 10);

    const auto state = std::make_shared<UpsellState>();
    // Five purchases go past the three conversions, so the last price of 40 holds.
    state->TimesPurchased = 5;
    state->NextResetTimestamp = 100 * Hour;
    UpsellsState states;
    // State for an upsell that the design does not contain is passed over.
    states.UpsellsByUid = {{{"retired", std::make_shared<UpsellState>()}, {"more ore", state}}};
    upsells.ApplyStateData(states);
    Held->Resources = {{Gems, 39}};
    EXPECT_EQ(upsell.GetCurrentConversion().HardCurrencyCost, 40);
    EXPECT_FALSE(upsell.CanPurchaseCurrentConversion(*Held));
    // The clock stood exactly at the reset above and the old price still held. One millisecond
    // later the price is 10 again, which 39 gems cover, with no new state applied.
    Clock.Set(100 * Hour + 1);
    EXPECT_TRUE(upsell.CanPurchaseCurrentConversion(*Held));
}

}  // namespace
}  // namespace Havrel
