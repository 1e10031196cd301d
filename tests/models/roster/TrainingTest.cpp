/*
 * Checks which experience items are picked to reach a level and what that costs. The fixture
 * recruits one hero at level 1, and the tests then add items to both the design and the player's
 * holdings, which the helper reads at each call. The last test feeds the picking function directly
 * and needs no player.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <string>
#include <vector>

#include "core/errors/Errors.h"
#include "data/XpResource.h"
#include "models/resources/XpItems.h"
#include "models/roster/CharacterManagementHelper.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

class Training : public testing::Test, protected SmallPlayer {
protected:
    Training() {
        AddHero("hero");
        Recruit("hero");
        Start();
    }

    void AddXpItem(const std::string& uid, int points, int price, int held) {
        auto& item = Database.Add<XpResource>(uid);
        item.Points = points;
        item.SoftCashCost = price;
        Held->Resources.Set(uid, held);
    }
};

TEST_F(Training, SpendsTheLargestItemsThatFitAndShowsThePriceOfTheExperience) {
    AddXpItem("S", 40, 3, 2);
    AddXpItem("L", 1000, 50, 1);
    AddXpItem("M", 250, 14, 3);
    AddXpItem("dud", 0, 99, 5);
    const auto& hero = *Roster.GetCharacter("hero");

    const struct {
        int Level, Xp;
        std::vector<std::int64_t> Chosen;
        // Chosen follows the order in which the items were added. For 1340 points, L leaves 340
        // and one M leaves 90; two S give only 80, so a second M closes the gap and no S is spent:
        // 50 + 2 * 14 = 78. Level 5 needs more than the 1830 points held, so every useful item
        // goes. PriceShown is a separate figure and need not equal the sum of the chosen items.
        int Price, PriceShown;
    } cases[] = {{1, 0, {0, 0, 0, 0}, 0, 0},
                 {2, 290, {1, 0, 1, 0}, 17, 17},
                 {3, 1340, {0, 1, 2, 0}, 78, 84},
                 {4, 1600, {0, 1, 3, 0}, 92, 98},
                 {5, 5000, {2, 1, 3, 0}, 98, 250}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.Level);
        EXPECT_EQ(hero.GetXpNeededForLevelFromCurrentXp(each.Level), each.Xp);
        const auto items =
            CharacterManagementHelper::GetOwnedResourcesNeededForLevel(Resources, hero, each.Level);
        // Pointwise also requires equal lengths, so an item that is not used must still appear
        // with a count of zero, as the dud does.
        EXPECT_THAT(items, testing::Pointwise(testing::Truly([](const auto& pair) {
                                                  return std::get<0>(pair).second == std::get<1>(pair);
                                              }),
                                              each.Chosen));
        EXPECT_EQ(GetCreditCost(items), each.Price);
        EXPECT_EQ(CharacterManagementHelper::GetCreditCostForLevel(Resources, hero, each.Level),
                  each.PriceShown);
    }
    EXPECT_EQ(hero.GetCreditCostForNextTraining(Resources), 17);
}

TEST_F(Training, CostsNothingWithoutItemsOrAtTheHighestLevel) {
    const auto hero = Roster.GetCharacter("hero");
    EXPECT_EQ(CharacterManagementHelper::GetCreditCostForLevel(Resources, *hero, 2), 0);
    // Level 5 is the highest, so asking for level 6 throws.
    EXPECT_THROW(hero->GetXpNeededForLevelFromCurrentXp(6), IndexOutOfRangeException);

    AddXpItem("S", 40, 3, 2);
    hero->RemoteCharacterState()->Level = 5;
    EXPECT_EQ(hero->GetXpForNextLevel(), 0);
    EXPECT_EQ(hero->GetCreditCostForNextTraining(Resources), 0);
}

TEST(XpItems, OvershootWithTheSmallestItemThatClosesTheGap) {
    const struct {
        std::vector<XpItemStock> Stock;
        int Needed;
        std::vector<std::int64_t> Chosen;
    } cases[] = {{{{1000, 3}, {100, 5}}, 2350, {2, 4}},
                 {{{100, 3}}, 50, {1}},
                 {{{200, 1}, {100, 1}}, 250, {1, 1}},
                 {{{100, 3}, {30, 1}}, 250, {3, 0}},
                 {{{100, 3}}, -20, {0}}};
    for (const auto& each : cases)
        EXPECT_EQ(ChooseXpCounts(each.Stock, each.Needed), each.Chosen) << each.Needed;
}

}  // namespace
}  // namespace Havrel
