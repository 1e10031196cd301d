#include <functional>
#include <gmock/gmock.h>

#include "data/CharacterConfig.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/StrongholdResourceGenerationActionResponse.h"
#include "data/StrongholdRosterState.h"
#include "data/XpResource.h"
#include "game/services/economy/characters/CharacterService.h"
#include "game/services/economy/strongholds/StrongholdService.h"
#include "models/resources/Credits.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/Training.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdModel.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "stand-in/world/Call.h"
#include "tests/app/kit/PreparedRoster.h"

namespace Havrel {

namespace {

using namespace std::chrono_literals;
using enum Receipt::Outcome;

// Brings tasks with different result types down to Task<Receipt>, so that character commands fit
// in one table with the stronghold ones. The task is taken by value and therefore lives in the
// coroutine while it is awaited.
template <class T>
Task<Receipt> AsReceipt(Task<T> command) {
    co_return co_await std::move(command);
}

class RosterCommands : public testing::Test, public PreparedRoster {
protected:
    Ref<CharacterService> Characters() { return Get<CharacterService>(); }
    Ref<StrongholdService> Strongholds() { return Get<StrongholdService>(); }
};

// The order of the table matters. Each command after the first works on the state left by those
// before it, with no new Prepare in between, so moving or dropping a row can leave a later one
// short of a level or an item.
TEST_F(RosterCommands, EachIsSentOnceAndLeavesTheClientAsTheServerIs) {
    Prepare({{"credits", 50'000},
             {"scrap", 20},
             {"wire", 20},
             {"timber", 20},
             {"rivets", 20},
             {"mortar", 9},
             {"korvash-shard", 5},
             {"smokehouse-shard", 30}},
            6);
    const std::pair<const char*, std::function<Task<Receipt>()>> commands[] = {
        {"hv.characters.train", [&] { return AsReceipt(Characters()->Train(Hero(), 4)); }},
        {"hv.characters.craft", [&] { return AsReceipt(Characters()->Craft(Hero(), "boots")); }},
        {"hv.characters.equip", [&] { return AsReceipt(Characters()->Equip(Hero(), 2)); }},
        {"hv.characters.equipAll", [&] { return AsReceipt(Characters()->EquipAll(Hero())); }},
        {"hv.characters.tierup", [&] { return AsReceipt(Characters()->GoUpGearTier(Hero())); }},
        {"hv.characters.ability",
         [&] { return AsReceipt(Characters()->UpgradeAbility(Hero(), AbilityType::PowerMove)); }},
        {"hv.characters.ability",
         [&] { return AsReceipt(Characters()->UpgradeAbility(Hero(), AbilityType::Passive)); }},
        {"hv.characters.ability",
         [&] { return AsReceipt(Characters()->UpgradeAbility(Hero(), AbilityType::Synergy, "h9yooh31")); }},
        {"hv.strongholds.starRankUp", [&] { return Strongholds()->StarRankUp(Stronghold("smokehouse")); }},
        {"hv.strongholds.levelUp", [&] { return Strongholds()->LevelUp(Stronghold("smokehouse"), 3); }},
        {"hv.strongholds.craft", [&] { return Strongholds()->Craft(Stronghold("smokehouse"), "palisade"); }},
        {"hv.strongholds.equip", [&] { return Strongholds()->Equip(Stronghold("smokehouse"), 2); }},
        {"hv.strongholds.equipAll", [&] { return Strongholds()->EquipAll(Stronghold("smokehouse")); }},
        {"hv.strongholds.tierUp", [&] { return Strongholds()->GoUpTechTier(Stronghold("smokehouse")); }},
        {"hv.strongholds.resourceGeneration",
         [&] { return Strongholds()->ActOnProduction(Stronghold("smokehouse")); }},
    };
    for (const auto& [name, send] : commands) {
        SCOPED_TRACE(name);
        const std::string before = OnClient();
        // A call the server turns down must end as Failed and leave the client as it was. Nothing
        // lifts the refusal afterwards, yet the same command has to succeed below, so it may
        // affect one call only.
        Server.Faults.Refuse(name);
        EXPECT_EQ(Ended(send()).Result().Result, Failed);
        TakeErrors();
        EXPECT_EQ(OnClient(), before);

        // Drops whatever the refused attempt entered, so that the count below concerns only the
        // next two sends.
        Server.Journal.Clear();
        Server.Faults.Hold(name);
        // The first send is held at the server so that the second meets it unfinished. The second
        // must end as Busy without a call of its own, which is why two sends leave one entry in
        // the journal.
        const auto first = send();
        EXPECT_EQ(Ended(send()).Result().Result, Busy);
        Play().WaitUntil("it has arrived", [&] { return Server.Journal.Count(name) > 0; });
        Server.Faults.Release(name);
        ASSERT_EQ(Ended(first).Result().Result, Done);
        EXPECT_EQ(Server.Journal.Count(name), 1u);
        // Equality with the server alone would also hold if the command had changed nothing on
        // either side.
        EXPECT_NE(OnClient(), before);
        EXPECT_EQ(OnClient(), OnServer());
    }
    EXPECT_EQ(Hero().GearTier(), 2);
    EXPECT_TRUE(Get<ResourceModel>()->GetMainEquipableItemModel(EquipmentKind::Gear, "gauntlets"));
    EXPECT_TRUE(Get<ResourceModel>()->GetMainEquipableItemModel(EquipmentKind::Tech, "watchtower"));
}

TEST_F(RosterCommands, TrainingCostsWhatItsPlanSaysWhicheverItemsAreHeld) {
    // From level 1, level 5 takes 770. A small tonic gives 100 for 20 credits, a medium one 500 for 90.
    const struct {
        std::string_view Character;
        std::int64_t Small, Medium, Price;
        int Surplus;
    } cases[] = {{"9i4x4g3u", 5, 3, 150, 30}, {"h9yooh31", 30, 0, 160, 30}, {"44wr6h14", 0, 3, 180, 230}};
    // The first character needs 770 and holds 5 small and 3 medium tonics. Three small and one
    // medium give 800 for 60 + 90 = 150 credits, cheaper than two medium for 180. With small ones
    // only, eight give 800 for 160. With medium ones only, two give 1000 for 180, which leaves 230
    // over.
    for (const auto& [uid, small, medium, price, surplus] : cases) {
        Prepare({{"credits", 1000}, {"tonic-small", small}, {"tonic-medium", medium}}, 5);
        const auto character = Get<RosterModel>()->GetCharacter(uid);
        // The plan has to be priced before Train, which uses up the tonics and raises the level it
        // is worked out from.
        EXPECT_EQ(PlanTraining(*Get<ResourceModel>(), *character, 5).Price, price);
        const CharacterChange change = Ended(Characters()->Train(*character, 5)).Result();
        EXPECT_EQ(GetCredits(*Get<ResourceModel>()), 1000 - price);
        EXPECT_EQ(character->Level(), 5);
        // Experience beyond level 5 is kept towards the next level, not lost: 800 - 770 = 30.
        EXPECT_EQ(character->RemoteCharacterState()->XpForNextLevel, surplus);
        EXPECT_GT(change.After[CharacterStatType::Health], change.Before[CharacterStatType::Health]);
    }
}

TEST_F(RosterCommands, EquippingAllCostsWhatItSaysWhenSlotsCompeteForItems) {
    // Two slots ask for timber, two for palisades of two timbers and a rivet, and two for lamps of two
    // rivets.
    for (const auto& [timber, rivets] : {std::pair{1, 2}, {2, 3}, {3, 4}, {4, 1}}) {
        Prepare({{"credits", 1000}, {"timber", timber}, {"rivets", rivets}}, 3, [](StandIn::Call& call) {
            StrongholdState& state = *call.Own<StrongholdRosterState>().StrongholdStates["lighthouse"];
            state.Level = 3;
            // Empties all six slots, two for each of the three kinds of item, so that they draw on
            // the same timber and rivets.
            state.TechSlotsEquipped.assign(6, false);
        });
        // Filled in by ReadyForEquipAll. It must be read before EquipAll, which spends the items
        // the price depends on.
        std::int64_t shown = 0;
        ASSERT_TRUE(Stronghold("lighthouse").ReadyForEquipAll(*Get<ResourceModel>(), shown));
        ASSERT_TRUE(Ended(Strongholds()->EquipAll(Stronghold("lighthouse"))).Result().IsDone());
        // Which slots get filled is left open. With 2 timber and 3 rivets, the timber can go into
        // two slots directly or into one palisade, but the price shown must match the credits
        // taken either way.
        EXPECT_EQ(1000 - Amount("credits"), shown) << timber << " timber, " << rivets << " rivets";
    }
}

TEST_F(RosterCommands, WhatCanNotBeHadIsNotAskedFor) {
    Prepare({{"credits", 10}, {"tonic-small", 2}, {"tonic-medium", 0}}, 1);
    // Keeps calls made during the setup out of the check at the end.
    Server.Journal.Clear();
    const auto reason = [&](Task<CharacterChange> command) {
        // Refused is the client's own answer, unlike Failed, which follows a refusal by the
        // server.
        EXPECT_EQ(Ended(command).Result().Result, Refused);
        return command.Result().Reason;
    };
    // The two targets must be turned down for different reasons, so one general message would not
    // pass.
    EXPECT_NE(reason(Characters()->Train(Hero(), 1)), reason(Characters()->Train(Hero(), 3)));
    EXPECT_THAT(reason(Characters()->UpgradeAbility(Hero(), AbilityType::PowerMove)),
                testing::HasSubstr("level 2"));
    // The 10 credits do not cover even one small tonic at 20.
    reason(Characters()->Train(Hero(), 2));
    reason(Characters()->Equip(Hero(), 0));
    reason(Characters()->Craft(Hero(), "charm"));
    EXPECT_EQ(Ended(Strongholds()->StarRankUp(Stronghold("smokehouse"))).Result().Result, Refused);
    // Other calls may appear in the journal, and an empty journal passes as well.
    EXPECT_THAT(Server.Journal.Names(),
                testing::Each(testing::Not(testing::ContainsRegex("characters|strongholds"))));
}

TEST_F(RosterCommands, ProductionIsCollectedInPartsAndItsRestCostsTwiceItsAmountInGems) {
    Prepare({{"gems", 400}, {"arena-medals", 0}}, 1);
    // The same command starts, collects or speeds up production, depending on the state it finds.
    // The lambda returns nothing because ASSERT_TRUE needs a void function.
    const auto act = [&] {
        ASSERT_TRUE(Ended(Strongholds()->ActOnProduction(Stronghold("lighthouse"))).Result().IsDone());
    };
    act();
    PassTime(30min + 1s);
    act();
    EXPECT_EQ(Amount("arena-medals"), 7);
    // After 7 medals are collected, 8 of the 15 remain, and 8 * 2 = 16 gems. The next call pays
    // them, leaving 400 - 16 = 384, and the one after collects the 8.
    EXPECT_EQ(Stronghold("lighthouse").Production().GetSpeedUpCost(), 16);
    act();
    EXPECT_EQ(Amount("gems"), 384);
    act();
    EXPECT_EQ(Amount("arena-medals"), 15);
    EXPECT_EQ(Stronghold("lighthouse").ResourceGenerationEnd(), 0);
}

TEST_F(RosterCommands, WhoeverIsRecruitedByAnyRoadGetsTheModelsOfTheirGear) {
    Prepare({}, 1);
    const auto roster = Get<PlayerStateService>()->Get<RosterState>();
    roster->CharacterStates["nimmet"]->Recruited = true;
    roster->CharacterStates["nimmet"]->GearTier = 3;
    // Passing the changed state to Set is the only signal given here, so the item models must
    // follow from the state and not from a recruiting command.
    Get<PlayerStateService>()->Set(roster);
    const auto item = Get<ResourceModel>()->GetMainEquipableItemModel(EquipmentKind::Gear, "tide-heart");
    ASSERT_TRUE(item);
    EXPECT_THAT(item->EquippersNeedingThisItem, testing::ElementsAre("nimmet"));
}

}  // namespace

}  // namespace Havrel
