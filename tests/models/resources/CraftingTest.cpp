/*
 * Checks what the resource model works out about crafting: cost, owned and missing amounts,
 * whether an item can be made and which heroes still need it. A test sets up items, heroes and
 * held amounts, calls Start to build the item models, and then changes resources or states to see
 * which results follow. The results come from a simulation, so an amount can change before the
 * item models reflect it.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/FeatureData.h"
#include "data/ResourceState.h"
#include "data/TechItemResource.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/resources/ComponentEquippableItemModel.h"
#include "models/resources/EquippableItemModel.h"
#include "models/resources/Equipper.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// X is 2 A and 1 C; A is 3 B; C is 2 B.
class Crafting : public testing::Test, protected SmallPlayer {
protected:
    Crafting() {
        AddItem("B");
        AddItem("A", 30, {{"B", 3}});
        AddItem("C", 10, {{"B", 2}});
        AddItem("X", 100, {{"A", 2}, {"C", 1}});
        Held->Resources = {{"A", 1}, {"B", 4}};
    }

    // New items have to be added before this call, since Start builds the models; the list gives
    // the hero's gear slots in order.
    void StartWithHero(const std::vector<std::string>& items) {
        AddHero("hero", items);
        Recruit("hero");
        Start();
    }

    std::shared_ptr<MainEquippableItemModel> Gear(std::string_view uid) const {
        return Resources.GetMainEquipableItemModel(EquipmentKind::Gear, uid);
    }
};

TEST_F(Crafting, TakesFromTheStockBeforeItCraftsComponents) {
    StartWithHero({"X"});
    const auto x = Gear("X");
    // The cost covers the full recipe and ignores the A in stock: 100 + 2 * 30 + 10 = 170.
    EXPECT_EQ(x->GetCraftingCost(), 170);
    // Each pair is the amount in stock and the amount missing. One of 2 A is there, the other
    // takes 3 B, and C takes 2 more. That makes 5 B against 4 held, so 1 is missing.
    EXPECT_EQ(x->Totals(), (CraftingTotals{{"A", {1, 1}}, {"B", {4, 1}}, {"C", {0, 1}}}));
    EXPECT_FALSE(x->IsItemCraftable());
    EXPECT_TRUE(Gear("C")->IsItemCraftable()) << "each item has the whole stock";
    EXPECT_FALSE(Gear("B")->IsItemCraftable()) << "it has no recipe";
    EXPECT_FALSE(x->GetComponents()[0]->IsTotalOwnedAmountEnough());

    Resources.ChangeResourceCount("B", 1);
    EXPECT_EQ(x->Totals()["B"], (MainEquipableItemTotals{5, 0}));
    EXPECT_TRUE(x->IsItemCraftable());
}

TEST_F(Crafting, EquipsAllFromOneStockAndChangesNoTotals) {
    Held->Resources.Set("B", 5);
    StartWithHero({"C", "X"});
    const auto hero = Roster.GetCharacter("hero");
    // Taken alone, the second slot can use all 5 B for X; once C in the first slot has taken 2,
    // only 3 are left.
    ASSERT_TRUE(hero->CanEquipGear(1, Resources));
    const auto totals = Gear("X")->Totals();

    std::int64_t cost = 0;
    EXPECT_TRUE(hero->ReadyForEquipAll(Resources, cost));
    EXPECT_EQ(cost, 10 + 5) << "the first slot leaves too little for the second";
    EXPECT_EQ(Gear("X")->Totals(), totals);

    Resources.ChangeResourceCount("C", 1);
    Resources.ChangeResourceCount("X", 1);
    EXPECT_TRUE(hero->ReadyForEquipAll(Resources, cost));
    // Nothing is crafted now, so only the 5 and 7 due for the two slots remain. The call sets cost
    // anew instead of adding to the 15 from before.
    EXPECT_EQ(cost, 5 + 7);
}

TEST_F(Crafting, TakesTheAmountsOfAReplyAndSimulatesWhatItsChangesName) {
    StartWithHero({"X"});
    std::vector<ClientContext> contexts;
    Resources.ResourcesUpdated += {&Resources, [&](ClientContext context) { contexts.push_back(context); }};

    // 9 B would be enough for X, but the changes name only gold, so X keeps its old result.
    Resources.ApplyResourceChanges(AmountsByUid{{"B", 9}}, ClientContext::Shop, nullptr, nullptr,
                                   AmountsByUid{{"gold", 5}});
    EXPECT_FALSE(Gear("X")->IsItemCraftable());
    Resources.ApplyResourceChanges(AmountsByUid{{"B", 5}}, ClientContext::Roster, nullptr, nullptr,
                                   AmountsByUid{{"B", -4}});
    // The amounts of a reply replace what is held; the change of -4 isn't taken off them again.
    EXPECT_EQ(Resources.GetResourceAmount("B"), 5);
    EXPECT_TRUE(Gear("X")->IsItemCraftable());

    // Without amounts no ResourcesUpdated follows, even though changes are given.
    Resources.ApplyResourceChanges(std::nullopt, ClientContext::Guild, nullptr, nullptr,
                                   AmountsByUid{{"B", 1}});
    EXPECT_THAT(contexts, ElementsAre(ClientContext::Shop, ClientContext::Roster));
}

TEST_F(Crafting, SimulatesEverythingForAnotherState) {
    StartWithHero({"X"});
    std::int64_t heldBefore = 0;
    Resources.StateAboutToUpdate +=
        {&Resources, [&](const auto&) { heldBefore = Resources.GetResourceAmount("B"); }};

    // The new state has no A, so X needs 2 * 3 + 2 = 8 B, just what it brings. The handler runs
    // before the switch and still reads 4.
    Resources.ApplyStateData(Make<ResourceState>([](auto& state) { state.Resources = {{"B", 8}}; }));
    EXPECT_EQ(heldBefore, 4);
    EXPECT_TRUE(Gear("X")->IsItemCraftable());
}

TEST_F(Crafting, KnowsWhoNeedsAnItem) {
    Held->Resources = {{"A", 2}, {"C", 1}};
    for (const char* uid : {"bare", "dressed", "finished", "stranger"})
        AddHero(uid, {"X", "A"});
    Recruit("bare");  // the server has left its flags out
    Recruit("dressed").GearItemsEquipped = {true, false};
    Recruit("finished").GearTier = 3;
    Start();
    Roster.GetCharacter("stranger");

    const auto before = Gear("X");
    // Building again must keep the existing models, so that pointers to them stay current.
    Resources.BuildMainGearItemModels(Roster);
    EXPECT_EQ(Gear("X"), before);

    Resources.ComputeCharacterNeeds(Roster);
    EXPECT_THAT(Gear("X")->EquippersNeedingThisItem, ElementsAre("bare"));
    EXPECT_THAT(Gear("A")->EquippersNeedingThisItem, ElementsAre("bare", "dressed"));
    EXPECT_THAT(Gear("C")->EquippersNeedingThisItem, ElementsAre("bare"));

    // Only bare lacks something now, an X, and its 2 A and 1 C are all held, so the need doesn't
    // pass on to B.
    Roster.GetCharacter("bare")->RemoteCharacterState()->GearItemsEquipped = {false, true};
    Roster.GetCharacter("dressed")->RemoteCharacterState()->GearItemsEquipped = {true, true};
    Resources.ComputeCharacterNeeds(Roster);
    EXPECT_THAT(Gear("B")->EquippersNeedingThisItem, IsEmpty()) << "what it goes into is held";
}

TEST_F(Crafting, GoesOnPastItemsThatAreMissingOrOfTheOtherKind) {
    AddItem<TechItemResource>("chip");
    AddItem("odd", 0, {{"chip", 1}});
    // With a chip in stock, odd can't fail for lack of it: it fails because a tech item isn't
    // accepted as a component of gear.
    Held->Resources.Set("chip", 1);
    RecordedReports reports;
    StartWithHero({"gone", "odd", "C"});

    EXPECT_THAT(
        reports.Take(),
        testing::IsSupersetOf({"Equipable item with uid gone set to hero does not exist.",
                               "Equipable item with uid chip which is a component of  does not exist."}));
    EXPECT_FALSE(Gear("odd")->GetComponents()[0]->IsItemCraftable());
    EXPECT_FALSE(Gear("odd")->IsItemCraftable());
    EXPECT_FALSE(Roster.GetCharacter("hero")->CanEquipGear(0, Resources));
    EXPECT_TRUE(Gear("C")->IsItemCraftable());
}

TEST_F(Crafting, StartsInSpiteOfRecipesAndTiersThatMakeNoSense) {
    AddItem("loop", 0, {{"loop", 1}});
    AddItem("orphan", 0, {{"gone", 1}});
    AddHero("lost", {"X"});
    Recruit("lost").GearTier = 0;
    AddStronghold("keep");
    Unlock("keep").TechTier = 0;
    StartWithHero({"loop", "orphan", "C"});

    // An item that contains itself or an unknown one gets no model at all, unlike odd above, whose
    // component exists but is of the other kind.
    EXPECT_FALSE(Gear("loop"));
    EXPECT_FALSE(Gear("orphan"));
    EXPECT_TRUE(Gear("C")->IsItemCraftable());
}

TEST_F(Crafting, SimulatesTechForAReplyOnlyWhileThereIsPvp) {
    AddItem<TechItemResource>("wire");
    AddItem<TechItemResource>("chip", 0, {{"wire", 1}});
    AddStronghold("keep", {"chip"});
    Unlock("keep");
    Start();
    // Both calls send the same reply, whose amount replaces the held one, so the stock is 1 wire
    // each time. The results differ only through the feature record, which must therefore be
    // looked up at the reply and not just at Start.
    const auto isCraftableAfterReply = [&] {
        Resources.ApplyResourceChanges(AmountsByUid{{"wire", 1}}, ClientContext::None, nullptr, nullptr,
                                       AmountsByUid{{"wire", 1}});
        return Resources.GetMainEquipableItemModel(EquipmentKind::Tech, "chip")->IsItemCraftable();
    };

    EXPECT_FALSE(isCraftableAfterReply()) << "the design has no such feature";
    Database.Add<FeatureData>(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Feature::Pvp)));
    EXPECT_TRUE(isCraftableAfterReply());
}

}  // namespace
}  // namespace Havrel
