/*
 * Checks the amounts that a ResourceState holds, the lists made from them and the expansion of
 * crafting recipes into trees. The state knows just uids and amounts, while the database supplies
 * the records. The results point to those records, so the tests compare addresses, and the
 * database has to stay alive as long as a result is used.
 */
#include <gmock/gmock.h>

#include "data/CurrencyRessource.h"
#include "data/EnergyResource.h"
#include "data/GearItemResource.h"
#include "data/TechItemResource.h"
#include "data/resources/CraftingTree.h"
#include "data/resources/ResourceAmounts.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::Pair;
using testing::Pointer;

TEST(ResourceAmounts, ListWhatTheStateKnows) {
    RecordsInMemory database;
    const auto& gold = database.Add<CurrencyRessource>("gold");
    const auto& energy = database.Add<EnergyResource>("energy");
    const auto& tokens = database.Add<CurrencyRessource>("tokens");
    ResourceState state;
    // Gold is listed with 0 and tokens aren't listed at all, a difference that the checks below
    // depend on.
    state.Resources = {{"energy", 5}, {"gold", 0}};

    // An entry alone isn't enough: the amount has to be above 0. Having enough of 0, however, is
    // true even for tokens, which have no entry.
    EXPECT_FALSE(HasResource(state, "gold"));
    EXPECT_TRUE(HasEnoughResource(state, "tokens", 0));
    // Skip leaves out tokens, which the state doesn't list, but keeps gold with its 0. Gold comes
    // first although the state was given energy first.
    EXPECT_THAT(GetAllResourceAmounts<ResourceData>(state, database, UnknownResources::Skip),
                ElementsAre(Pair(Pointer(&gold), 0), Pair(Pointer(&energy), 5)));
    // Include adds the unlisted tokens with 0. Energy is missing because it isn't of the class
    // asked for.
    EXPECT_THAT(GetAllResourceAmounts<CurrencyRessource>(state, database, UnknownResources::Include),
                ElementsAre(Pair(Pointer(&gold), 0), Pair(Pointer(&tokens), 0)));
    // The first change creates the entry, and 5 - 7 leaves -2: amounts aren't held at 0.
    ChangeResourceCount(state, "tokens", 5);
    ChangeResourceCount(state, "tokens", -7);
    EXPECT_EQ(GetResourceAmount(state, "tokens"), -2);
}

TEST(ResourceAmounts, KeepCurrenciesAndSummonsApart) {
    GameLoop game;
    RecordedReports reports;  // of the currencies that this database doesn't have
    RecordsInMemory database;
    const auto& pvp = database.Add<CurrencyRessource>("yqey2laz");
    auto& summon = database.Add<CurrencyRessource>("k2v5jqgn");
    summon.DefinedType = CurrencyDefinition::GachaShard;
    const auto& energy = database.Add<CurrencyRessource>("dwptitjg");
    // The state is empty, yet known currencies are listed with 0. Their order differs from the
    // order in which they were added, so it doesn't come from the database.
    EXPECT_THAT(GetCurrencies({}, database), ElementsAre(Pair(Pointer(&energy), 0), Pair(Pointer(&pvp), 0)));
    EXPECT_THAT(GetGachaShards({}, database), ElementsAre(Pair(Pointer(&summon), 0)));
}

TEST(CraftingTree, GoesDownToWhatCannotBeCrafted) {
    RecordsInMemory database;
    // This reference is used after more records were added, so the database must not move its
    // records when it grows.
    auto& sword = database.Add<GearItemResource>("sword");
    auto& blade = database.Add<GearItemResource>("blade");
    database.Add<GearItemResource>("iron");
    sword.CraftingComponents = {{"blade", 1}, {"iron", 2}};
    blade.CraftingComponents = {{"iron", 5}};
    const auto tree = GetResolvedCraftingComponents(sword, database);
    ASSERT_EQ(tree.size(), 2u);
    EXPECT_EQ(tree[0].Item.get(), &blade);
    // The iron of the blade stays below the blade and isn't merged with the 2 that the sword needs
    // directly. Iron has no components, so each branch ends there.
    EXPECT_THAT(tree[0].Nodes, ElementsAre(Field(&ResolvedEquipableItemNode::Amount, 5)));
    EXPECT_EQ(tree[1].Amount, 2);
}

TEST(CraftingTree, RefusesRecipesWithoutAnEnd) {
    GameLoop game;
    RecordedReports reports;
    RecordsInMemory database;
    auto& egg = database.Add<GearItemResource>("egg");
    database.Add<GearItemResource>("hen").CraftingComponents = {{"egg", 1}};
    auto& chip = database.Add<TechItemResource>("chip");
    // Closes the circle: the egg needs the hen, whose recipe needs the egg. Following it without a
    // check would never end.
    egg.CraftingComponents = {{"hen", 1}};
    // The hen exists, but as gear, and the recipe of a tech item doesn't accept it as a component.
    chip.CraftingComponents = {{"hen", 1}};
    const std::pair<const EquipableItemResource*, const char*> cases[] = {
        {&egg, "The recipe of the item 'egg' needs the item itself."},
        {&chip, "The recipe of the item 'chip' needs 'hen', which is no item."}};
    for (const auto& [item, message] : cases) {
        // The matcher makes the call itself to catch the exception, so it is given a function and
        // not a result.
        const auto read = [&, item = item] { GetResolvedCraftingComponents(*item, database); };
        EXPECT_THAT(read, testing::ThrowsMessage<InvalidDataException>(message));
    }
}

}  // namespace
}  // namespace Havrel
