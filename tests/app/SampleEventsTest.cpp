/*
 * Starts the game with the sample content and looks for what the client could have lost on the
 * way. One test holds the events that the service knows against those the content lists; the other
 * follows the offers of the present shop tabs into the shop models. Each builds its own game, so
 * neither depends on the other.
 */
#include <gmock/gmock.h>

#include "data/live-events/shop/ShopTabEvent.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/objectives/QuestsModel.h"
#include "models/shop/ShopModels.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

constexpr auto Always = Temporality::Past | Temporality::Present | Temporality::Future;
/// The client hears of later events when their time comes closer.
constexpr auto LookAhead = 7 * TimeUtil::DaysToMsLong;

// Locked offers count too: they have reached the shop, though the player can't buy them yet.
bool Sells(const ShopModel& shop, const std::string& offerId) {
    return shop.AvailableOffers.Contains(offerId) || shop.LockedOffers.Contains(offerId);
}

TEST(SampleEvents, AllSurviveTheStart) {
    TestGame game;
    game.Start();
    std::vector<std::string> present;
    for (const auto& event : game.Get<FimbrelService>()->GetEvents<HvFimbrelEvent>(Always))
        present.push_back(event->Name);
    for (const LooseValue& entry : SampleContent().LiveEvents(TestGame::StartOfTime)) {
        // An event that starts seven days after StartOfTime or later is left out, as the client
        // may not have heard of it yet.
        if (entry["start"].ToInteger() < TestGame::StartOfTime + LookAhead)
            EXPECT_THAT(present, testing::Contains(*entry["id"].If<std::string>()));
    }
    for (const auto& [type, quests] : game.Get<QuestsModel>()->QuestModelsByType())
        EXPECT_FALSE(quests.empty()) << ToString(type);
}

// An offer that is invalid is dropped with a mere line in the log.
TEST(SampleEvents, BringAllTheirOffersIntoTheShops) {
    TestGame game;
    game.Start();
    const auto shops = game.Get<ShopModels>();
    int offers = 0;
    for (const auto& tab : game.Get<FimbrelService>()->GetEvents<BaseShopTabEvent>(Temporality::Present)) {
        for (const ShopSectionObject& section : *tab->Sections) {
            for (const BaseShopSaleObject* const offer : section.GetAllSaleObjects()) {
                const std::string id{IdOf(offer->Token)};
                EXPECT_TRUE(Sells(*shops->ItemShopModel, id) || Sells(*shops->OfferShopModel, id)) << id;
                ++offers;
            }
        }
    }
    // Without this count the test would pass with no tab, section or offer to look at.
    EXPECT_GT(offers, 0);
}

}  // namespace
}  // namespace Havrel
