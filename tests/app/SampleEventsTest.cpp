#include <gmock/gmock.h>

#include "data/live-events/HvFimbrelEvent.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/objectives/QuestsModel.h"
#include "models/shop/ShopModels.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

TEST(SampleEvents, AllSurviveTheStartAndFillTheShopsAndQuests) {
    TestGame game;
    game.Start();

    const auto service = game.Get<FimbrelService>();
    EXPECT_EQ(
        service->GetEvents<HvFimbrelEvent>(Temporality::Past | Temporality::Present | Temporality::Future)
            .size(),
        SampleContent().LiveEvents(TestGame::StartOfTime).size());

    const auto shops = game.Get<ShopModels>();
    EXPECT_EQ(shops->ItemShopModel->AvailableTabs.size() + shops->ItemShopModel->UnfilteredTabs.size(), 3u);
    EXPECT_EQ(shops->ItemShopModel->AvailableOffers.size(), 13u) << "one of them is from an override";
    EXPECT_EQ(shops->OfferShopModel->AvailableOffers.size(), 8u);
    for (const auto& [type, quests] : game.Get<QuestsModel>()->QuestModelsByType())
        EXPECT_FALSE(quests.empty()) << ToString(type);
}

}  // namespace
}  // namespace Havrel
