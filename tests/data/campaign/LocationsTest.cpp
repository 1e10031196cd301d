/*
 * Tests lookups in a location's data and changes to the state of locations. Nodes and the sector
 * functions read the data and answer with nothing when it is absent. BuildNodeCache indexes the
 * node states of both kinds by uid, and UpdateLocationState swaps a location's state in the world
 * for another with the same uid.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/CampaignNodeData.h"
#include "data/ChoiceNodeData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldSectorData.h"
#include "data/LivingWorldState.h"
#include "data/campaign/Locations.h"

namespace Havrel {
namespace {

TEST(Locations, ListCampaignNodesFirstAndKnowTheirSectors) {
    const auto campaign = std::make_shared<CampaignNodeData>();
    const auto choice = std::make_shared<ChoiceNodeData>();
    auto sector = std::make_shared<LivingWorldSectorData>();
    sector->SectorDescription = "HARBOUR";
    sector->SectorUnlockNarrativeSequence = DataReference("arrival");
    LivingWorldLocationData location;
    EXPECT_TRUE(Nodes(location).empty());
    EXPECT_EQ(GetSectorDescriptionKey(location, 0), std::nullopt);
    // Assigned before the campaign nodes on purpose of the check: the list is ordered by kind, not
    // by what was added first.
    location.ChoiceNodes = {choice};
    location.CampaignNodes = {campaign};
    location.SectorDatas = {{0, sector}};
    EXPECT_THAT(Nodes(location), testing::ElementsAre(campaign, choice));
    EXPECT_EQ(GetSectorDescriptionKey(location, 0), "HARBOUR");
    EXPECT_EQ(GetNarrativeSequence(location, 0), DataReference("arrival"));
    // An unknown sector gives no value and doesn't throw.
    EXPECT_EQ(GetNarrativeSequence(location, 3), std::nullopt);
}

TEST(Locations, KeepTheirNodesByUid) {
    const auto node = [](std::string uid) {
        auto state = std::make_shared<LivingWorldNodeState>();
        state->NodeUid = std::move(uid);
        return state;
    };
    LivingWorldLocationState location;
    location.CampaignNodesStates = {node("a")};
    location.ChoiceNodeStates = {node("b")};
    BuildNodeCache(location);
    // The cache shares the state object with the location's list instead of holding a copy.
    EXPECT_EQ(location.NodeStatesByUid["b"], location.ChoiceNodeStates[0]);
    // This "a" is a choice node and the first one a campaign node, so a uid must be unique across
    // both lists.
    location.ChoiceNodeStates.push_back(node("a"));
    EXPECT_THROW(BuildNodeCache(location), ArgumentException);
    // The new index therefore has to be complete before it takes the place of the old one.
    EXPECT_EQ(location.NodeStatesByUid.size(), 2u) << "a failure leaves what was there";
}

TEST(Locations, AreReplacedWhereTheyStand) {
    const auto state = [](std::string uid) {
        auto location = std::make_shared<LivingWorldLocationState>();
        location->LocationUid = std::move(uid);
        return location;
    };
    LivingWorldState world;
    world.LocationStates = {state("a"), state("b")};
    const auto changed = state("b");
    UpdateLocationState(world, changed);
    // A location that the world doesn't have is ignored: it is neither added nor reported as an
    // error.
    UpdateLocationState(world, state("c"));
    ASSERT_EQ(world.LocationStates.size(), 2u);
    // Compares pointers, since the old and the new state have the same uid.
    EXPECT_EQ(world.LocationStates[1], changed);
}

}  // namespace
}  // namespace Havrel
