/*
 * Checks which battle items the armory owns, how a use lowers the amount in the resources, and
 * which item the first battles get when the wanted one isn't owned. The fixture fills the design
 * and the state before Start and hands the state to the armory last. That state stays shared, so a
 * test can read from it what the armory adds.
 */
#include <gmock/gmock.h>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/life/Ref.h"
#include "data/ArmoryState.h"
#include "data/BattleItemResource.h"
#include "data/BattleItemState.h"
#include "data/constants/StaticDataUids.h"
#include "models/resources/BattleItemModel.h"
#include "models/resources/ResourceModel.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

class ArmoryModelTest : public testing::Test, protected SmallPlayer {
protected:
    ArmoryModelTest() {
        for (const auto uid :
             {std::string_view("bomb"), std::string_view("potion"), StaticDataUids::Tutorial::DamageItemUid})
            Database.Add<BattleItemResource>(std::string(uid));
        // The design has no record for retired, so it doesn't count as owned.
        State->BattleItems = {{"bomb", std::make_shared<BattleItemState>()},
                              {"retired", std::make_shared<BattleItemState>()}};
        Start();
        Armory.ApplyStateData(State);
    }

    const std::shared_ptr<ArmoryState> State = std::make_shared<ArmoryState>();
};

TEST_F(ArmoryModelTest, OwnsWhatAReplyBringsAndTakesUsesOffTheResources) {
    EXPECT_EQ(Armory.OwnedBattleItems().size(), 1u);
    Resources.ApplyResourceChanges(AmountsByUid{{"potion", 8}, {"gold", 1}}, ClientContext::None, &Armory,
                                   nullptr, std::nullopt);

    const auto potion = Armory.GetBattleItem("potion");
    ASSERT_TRUE(potion);
    EXPECT_EQ(State->BattleItems["potion"]->Rank, 1);
    EXPECT_FALSE(State->BattleItems.Contains("gold"));
    // The battle view offers 5 of the 8 owned.
    EXPECT_EQ(BattleItemBattleViewPayload(potion).AmountLeft, 5);

    potion->Use();
    EXPECT_EQ(potion->AmountOwned(), 7);
    EXPECT_EQ(Resources.GetResourceAmount("potion"), 7);
}

TEST_F(ArmoryModelTest, AlwaysHasAnItemForTheFirstBattles) {
    EXPECT_EQ(Armory.GetFtueBattleItem("bomb"), Armory.GetBattleItem("bomb"));
    EXPECT_EQ(Armory.GetBattleItem("bomb")->AmountOwned(), 3);

    // The returned pointer is gone after this statement, so the Ref stays valid only if the armory
    // keeps the spare item itself.
    const Ref<BattleItemModel> spare = Armory.GetFtueBattleItem("potion").get();
    ASSERT_TRUE(spare) << "a battle only refers to it";
    EXPECT_EQ(spare->Uid(), StaticDataUids::Tutorial::DamageItemUid);
    spare->Use();
    EXPECT_EQ(spare->AmountOwned(), 2);
    // The spare item keeps its own count, and using it leaves the resources untouched.
    EXPECT_EQ(Resources.GetResourceAmount(spare->Uid()), 0);
}

}  // namespace
}  // namespace Havrel
