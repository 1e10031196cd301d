/*
 * Checks that the state of a shop offer is found by event, tab and offer id together. All three
 * have to match, otherwise the result is null.
 */
#include <gtest/gtest.h>

#include "data/ShopOfferState.h"
#include "data/ShopState.h"
#include "data/shop/ShopOffers.h"

namespace Havrel {
namespace {

TEST(ShopOffers, AreFoundByTheirEventTabAndId) {
    const auto offer = [](std::optional<std::string> tab, std::string id) {
        auto state = std::make_shared<ShopOfferState>();
        state->EventTrackingId = "event";
        state->TabId = std::move(tab);
        state->OfferId = std::move(id);
        return state;
    };
    ShopState shop;
    // The first and the third state are alike, and the first has to win. The second has no tab,
    // which matches only a search without a tab and doesn't stand for every tab.
    shop.OfferStates = {offer("daily", "gems"), offer({}, "gems"), offer("daily", "gems")};

    // The third part of the key plays no role: "any" finds the offer although no state was given
    // such a value.
    EXPECT_EQ(GetShopOfferState(shop, {"event", "daily", "any"}, "gems"), shop.OfferStates[0]);
    EXPECT_EQ(GetShopOfferState(shop, {"event", {}, {}}, "gems"), shop.OfferStates[1]);
    EXPECT_EQ(GetShopOfferState(shop, {"event", "weekly", {}}, "gems"), nullptr);
    EXPECT_EQ(GetShopOfferState(shop, {"other", "daily", {}}, "gems"), nullptr);
}

}  // namespace
}  // namespace Havrel
