/*
 * Checks how the inventory sorts, lists, scrolls and labels what a player holds. The sorting test
 * calls SortInventory on entries made by hand and needs no running game. The others begin with
 * StartWith, which sets what is held; those that open the screen then mark gear as new in the
 * NotificationModel before they go there, and read the result from the elements shown.
 */
#include "data/GearItemRarityData.h"
#include "data/GearItemResource.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/input/InputDevice.h"
#include "game/features/inventory/InventoryEntry.h"
#include "game/features/inventory/StatBonus.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/switches/TabsComponent.h"
#include "models/notifications/NotificationModel.h"
#include "tests/game/features/shop/kit/Customer.h"

namespace Havrel {
namespace {

using Inventory = Customer;

TEST(InventorySorting, GoesByKindAndKeepsTheOrderWhereAStrategySaysNothing) {
    const auto entry = [](const char* name, std::int64_t amount, int rarityValue) {
        const auto resource = std::make_shared<GearItemResource>();
        resource->FriendlyName = name;
        const auto rarity = std::make_shared<GearItemRarityData>();
        rarity->RarityValue = rarityValue;
        return InventoryEntry{resource, amount, rarity};
    };
    using enum InventoryItemType;
    using enum InventorySortingStrategy;
    // The entries go in as c, a, d, b. Gear by New keeps that order, and so does Currency by
    // Rarity, while Currency by New goes by name. Equal values fall back on the name: by Rarity, d
    // has 3, b and c have 2 and a has 1, which gives "dbca"; by MostAmount, a and c both have 9,
    // which gives "acdb".
    const struct {
        InventoryItemType Type;
        InventorySortingStrategy Strategy;
        const char* Order;
    } cases[] = {{Currency, New, "abcd"},           {Gear, New, "cadb"},        {Gear, Old, "dcba"},
                 {Currency, Rarity, "cadb"},        {Gear, Rarity, "dbca"},     {Gear, RarityLow, "abcd"},
                 {Consumables, MostAmount, "acdb"}, {Gear, LeastAmount, "bdac"}};
    for (const auto& [type, strategy, order] : cases) {
        // Built anew for each case, because SortInventory reorders the list in place.
        std::vector entries{entry("c", 9, 2), entry("a", 9, 1), entry("d", 5, 3), entry("b", 0, 2)};
        SortInventory(entries, type, strategy);
        std::string names;
        for (const InventoryEntry& sorted : entries)
            names += *sorted.Resource->FriendlyName;
        EXPECT_EQ(names, order) << static_cast<int>(type) << " by " << static_cast<int>(strategy);
    }
}

TEST_F(Inventory, ListsWhatIsHeldAndShowsOneThingAtATime) {
    // The crystal is held in an amount of zero and so must not be listed.
    StartWith({{"scrap", 7}, {"wire", 2}, {"crystal", 0}, {"basic-piece", 70}});
    // Set before the screen opens, so that the wire's entry carries its mark from the start.
    Game.Get<NotificationModel>()->NewGears = {UidOf("wire")};
    Ways()->GoTo(HomeScreen::Inventory);
    Play().WaitFor("InventoryView/Gear/scrap");
    Picture("inventory/list");
    EXPECT_FALSE(Play().Sees("InventoryView/crystal"));
    EXPECT_TRUE(Play().Sees("InventoryView/wire/New"));
    // Choosing the tab counts as having seen its gear, which takes the mark away.
    Play().Tap("InventoryView/Tabs/Gear");
    EXPECT_FALSE(Play().Sees("InventoryView/wire/New"));

    Play().Tap("InventoryView/Sort");
    Picture("inventory/sort");
    Play().Back();
    Play().Tap("InventoryView/Gear/scrap");
    Play().WaitFor("ShowcaseView/NeededBy");
    Picture("inventory/gear");
    EXPECT_EQ(Play().TextOf("ShowcaseView/Quantity"), "7");
    Play().Tap("NeededBy/CharacterPortraitGear");
    Play().WaitFor("CharacterManagementView");
    Play().Wait(0.5);
    // The first step back leads from the character to the showcase, the second closes the
    // showcase.
    Play().Back();
    Play().WaitUntilGone("CharacterManagementView");
    Play().Back();
    Settle();

    Play().Tap("InventoryView/Tabs/Shards");
    Play().Wait(0.3);
    Play().Tap("InventoryView/Shards/basic-piece");
    Play().WaitFor("ShowcaseView");
    // The number before the slash is the 70 that StartWith gave.
    EXPECT_EQ(Play().TextOf("ShowcaseView/Quantity"), "70/20");
    // The showcase has nothing to the left of this item, while a tap to the right moves on to the
    // next one.
    EXPECT_FALSE(Play().Get("ShowcaseView/Left").GetComponent<Button>()->IsInteractable());
    Play().Tap("ShowcaseView/Right");
    EXPECT_EQ(Play().TextOf("ShowcaseView/Title"), "Hero Capsule Pieces");

    Play().Tap("BottomNavigationBarView/Home");
    Settle();
    EXPECT_FALSE(Play().Sees("InventoryView"));
    EXPECT_TRUE(Play().Sees("BottomNavigationBarView/Shop"));
}

TEST_F(Inventory, ScrollingSelectsTheTabOfTheSectionThatComesIntoView) {
    // One of each gear item in the sample design, so that the Gear section is filled with all it
    // can list.
    Amounts gear;
    for (const auto& item : SampleContent().Design().GetAll<GearItemResource>())
        gear.emplace_back(*item->Uid, 1);
    StartWith(gear);
    Game.Get<NotificationModel>()->NewGears = {UidOf("wire")};
    Ways()->GoTo(HomeScreen::Inventory);
    const auto& tabs = *Play().WaitFor("InventoryView/Tabs").GetComponent<TabsComponent>();
    // Reads the index anew at each call, so the loop below sees the tab change while it scrolls.
    const auto tab = [&] { return static_cast<InventoryItemType>(tabs.CurrentTabIndex()); };
    Settle();
    ASSERT_TRUE(Play().Sees("InventoryView/wire/New"));
    const Vector2 list = Play().CenterOf("InventoryView");

    // Scrolls in small notches and stops as soon as the tab changes, so that it doesn't run past
    // the Gear section. The limit of ten ends the loop if the tab never follows, and the check
    // after it then fails.
    for (int notch = 0; notch < 10 && tab() == InventoryItemType::RecruitmentShards; ++notch) {
        InputDevice::Scroll(list, -1);
        Play().Step(2);
    }
    EXPECT_EQ(tab(), InventoryItemType::Gear);
    EXPECT_FALSE(Play().Sees("InventoryView/wire/New"));

    Play().Tap("InventoryView/Tabs/Events");
    Play().Wait(1);
    EXPECT_EQ(tab(), InventoryItemType::Events) << "though its section can't come to the top";
    // A tapped tab stays selected only until the player moves the list himself; from then on the
    // position decides again.
    Play().DragFrom(list, {0, -150}, 0.5);
    EXPECT_NE(tab(), InventoryItemType::Events);
}

TEST_F(Inventory, AStatBonusIsAWholePercentageOrHidden) {
    StartWith({});
    const StatBonus& bonus = *Instantiate(TemplateOf<StatBonus>());
    // The fraction 0.25 becomes 25 %, and the false flag turns it into a penalty with a minus
    // sign.
    bonus.Show(0.25, false);
    EXPECT_EQ(bonus.GetGameObject()->GetComponentInChildren<Label>()->Text(),
              "<style=textPenalty>-25 %</style>");
    // Zero hides the whole object, even when the flag says that it is no penalty.
    bonus.Show(0, true);
    EXPECT_FALSE(bonus.GetGameObject()->IsActiveSelf());
}

}  // namespace

}  // namespace Havrel
