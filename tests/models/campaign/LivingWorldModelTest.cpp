/*
 * Checks the campaign map: how locations, sectors, nodes and missions open one after another as
 * the player's progress comes in. The fixture writes a small world into records in memory; a test
 * may still change them until World.Initialize builds the models. Progress then goes through
 * Report, which hands a state to the world and refreshes sectors, nodes and choice nodes in that
 * order. Times are read from a simulated clock, so refills and expiry are tested to the
 * millisecond. Further tests cover goals, battle details, the scanner and the camera.
 */
#include <algorithm>
#include <chrono>
#include <cstdint>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <vector>

#include "data/CampaignNodeData.h"
#include "data/CampaignNodeGoalData.h"
#include "data/CampaignNodeProgressionData.h"
#include "data/ChoiceNodeData.h"
#include "data/DataReference.h"
#include "data/EnergyResource.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldNodeType.h"
#include "data/LivingWorldSectorData.h"
#include "data/LivingWorldState.h"
#include "data/Mission.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/MissionState.h"
#include "data/ResourceState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimeUtil.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/CampaignNodeProgressionModel.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LandmarkModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"
#include "models/campaign/ScannerModel.h"
#include "models/campaign/SectorModel.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

using enum MissionDifficulty;
using Uids = std::vector<std::string>;
// Times here are in milliseconds, written as multiples of this.
constexpr auto Minute = TimeUtil::MinutesToMsLong;

/// Harbor has two sectors and one that isn't released; then come ruins that can't be played, then the summit.
class LivingWorldModelTest : public testing::Test {
protected:
    // Harbor and its docks come from member initializers and so are in place before this body
    // runs; that makes harbor the first location in the order of the campaign.
    LivingWorldModelTest() {
        Config.MaxWins = 5;
        Config.WinRefreshMinutes = 60;
        Config.ChoiceNodeConfigData = Make<LivingWorldChoiceNodeConfigData>(
            [](auto& config) { config.ChoiceNodeDurationMinutes = 60; });
        for (const char* uid : {"first", "second", "third", "far", "pick"})
            Database.Add<MissionData>(uid).ContentByDifficulty.Set(Normal, std::make_shared<Mission>());

        Harbor.CampaignNodes = {{Docks, Node("market", 1, {"third"})}};
        // No record has this uid, so the docks always carry one mission without data. It has to
        // stay locked without keeping the docks from being completed.
        Docks->SideMissions = Missions({"no data"});
        AddLocation("ruins", {true}).IsPlayable = false;
        AddLocation("summit", {true}).CampaignNodes = {{Node("peak", 0, {"far"})}};
    }

    // Appends to the campaign order, so the order of the calls is the order in which the locations
    // open. The sectors are numbered from 0 in the order of the flags.
    LivingWorldLocationData& AddLocation(const char* uid, std::initializer_list<bool> areReleased) {
        Config.OrderedCampaignLocations.emplace_back(uid);
        auto& location = Database.Add<LivingWorldLocationData>(uid);
        location.SectorDatas.emplace();
        for (int index = 0; const bool isReleased : areReleased)
            location.SectorDatas->Add(
                index++, Make<LivingWorldSectorData>([&](auto& sector) { sector.IsReleased = isReleased; }));
        return location;
    }

    static std::vector<std::shared_ptr<const LivingWorldMission>> Missions(const Uids& uids) {
        std::vector<std::shared_ptr<const LivingWorldMission>> missions;
        for (const std::string& uid : uids)
            missions.push_back(
                Make<LivingWorldMission>([&](auto& mission) { mission.Data = DataReference(uid); }));
        return missions;
    }

    static std::shared_ptr<CampaignNodeData> Node(const char* uid, int sector, const Uids& missions) {
        return Make<CampaignNodeData>([&](auto& node) {
            node.FriendlyName = node.Uid = uid;
            node.SectorIndex = sector;
            node.Missions = Missions(missions);
        });
    }

    // Call it before World.Initialize, which makes the nodes from the records. Both factions get
    // the same mission, so it makes no difference here which one the player picks.
    void AddChoiceNode() {
        Harbor.ChoiceNodes = {{Make<ChoiceNodeData>([](auto& node) {
            node.Uid = "choice";
            node.SectorIndex = 0;
            node.SpawnPointUid = "well";
            for (const auto faction : {PseudoEnums::Faction::Hero, PseudoEnums::Faction::Villain})
                node.MissionsByFaction.Set(
                    PseudoEnumConverter::GetUid(faction),
                    Make<decltype(Missions({}))>([](auto& list) { list = Missions({"pick"}); }));
        })}};
    }

    /// Tells the map where the player is in the harbor and what has been won there, and refreshes it as
    /// screens do.
    void Report(int sector, const Uids& won, const std::shared_ptr<LivingWorldNodeState>& choice = nullptr) {
        // A fresh state is built on each call, so the list of wins has to repeat earlier ones. The
        // sector -1 stands for a player who hasn't entered any.
        const auto harbor = std::make_shared<LivingWorldLocationState>();
        harbor->LocationUid = "harbor";
        harbor->CurrentSectorIndex = sector;
        if (choice) harbor->ChoiceNodeStates = {choice};
        for (auto* node : World.GetLocation("harbor")->GetAllNodesOfType<CampaignNodeModel>()) {
            // Requirements are simply taken as met, here and for the missions, so that sectors and
            // earlier wins alone decide what is open.
            node->AreRequirementsMet = true;
            // The reference is to the object behind the pointer, so it stays good while the list
            // of states grows.
            auto& nodeState =
                *harbor->CampaignNodesStates.emplace_back(std::make_shared<LivingWorldNodeState>());
            nodeState.NodeUid = node->Uid();
            for (const auto& mission : node->Missions()) {
                mission->AreRequirementsMet = true;
                auto& state =
                    *nodeState.MissionStates.emplace_back(std::make_shared<MissionByDifficultyState>());
                state.MissionUid = mission->Mission()->Data.Uid;
                // Missions that aren't won still get a state, but one without an entry for the
                // difficulty.
                if (std::ranges::count(won, state.MissionUid) > 0) state.StateByDifficulty.Set(Normal, Win());
            }
        }
        // The state covers the harbor alone; the loop below refreshes the other locations too,
        // since progress in the harbor can open them.
        World.ApplyStateData(Make<LivingWorldState>([&](auto& state) { state.LocationStates = {harbor}; }));
        for (const auto& location : World.Locations()) {
            location->UpdateSectorsState();
            std::ranges::for_each(location->GetAllNodesOfType<CampaignNodeModel>(),
                                  &CampaignNodeModel::UpdateCampaignNodeStatus);
            location->UpdateChoiceNodesStatus();
        }
    }

    static std::shared_ptr<MissionState> Win() {
        return Make<MissionState>([](auto& state) {
            state.IsCompleted = true;
            state.StarsEarned = 2;
        });
    }

    std::vector<SectorState> Sectors(const char* location) const {
        std::vector<SectorState> states;
        for (const auto& sector : World.GetLocation(location)->Sectors())
            states.push_back(sector->State());
        return states;
    }

    CampaignNodeModel& NodeModel(const char* uid) const {
        // Casting to a reference throws if the uid belongs to another kind of node, instead of
        // giving a null pointer.
        return dynamic_cast<CampaignNodeModel&>(*World.GetNode(uid));
    }

    // The clock starts at minute 1000, which leaves room for timestamps in the past.
    SimulatedDate Clock{1000 * Minute};
    RecordsInMemory Database;
    LivingWorldConfig& Config = Database.Add<LivingWorldConfig>("config");
    LivingWorldLocationData& Harbor = AddLocation("harbor", {true, true, false});
    const std::shared_ptr<CampaignNodeData> Docks = Node("docks", 0, {"first", "second"});
    LivingWorldModel World{&Database};
};

TEST_F(LivingWorldModelTest, OpensSectorAfterSectorAndThenTheNextPlayableLocation) {
    using enum SectorState;
    using testing::ElementsAre;
    World.Initialize();
    // Summit is the third location, as the ruins count although they can't be played, and the
    // index 2 is shown as 3.
    EXPECT_EQ(NodeModel("peak").GetMissionSubtitleSuffix(2), "3-3");

    // Before the player has entered a sector, the first can be unlocked but its nodes can't be
    // played yet.
    Report(-1, {});
    EXPECT_THAT(Sectors("harbor"), ElementsAre(Unlockable, Locked, Unreleased));
    EXPECT_FALSE(NodeModel("docks").IsPlayable());

    Report(0, {"first"});
    EXPECT_THAT(Sectors("harbor"), ElementsAre(Active, Locked, Unreleased));
    EXPECT_EQ(NodeModel("docks").Status(), CampaignNodeStatus::Active);
    // One of the two missions at the docks is still open, so the second sector stays locked and
    // the market with it.
    EXPECT_EQ(NodeModel("market").Status(), CampaignNodeStatus::Locked);

    Report(0, {"first", "second"});
    // Finishing the docks makes the next sector unlockable; the first stays active until the
    // player has moved on. The summit has to wait, since a released sector of the harbor is still
    // open.
    EXPECT_THAT(Sectors("harbor"), ElementsAre(Active, Unlockable, Unreleased));
    EXPECT_EQ(NodeModel("docks").Status(), CampaignNodeStatus::Completed);
    EXPECT_FALSE(World.IsLocationUnlocked("summit"));
    EXPECT_FALSE(World.TryUnlockNextLocation());

    Report(1, {"first", "second", "third"});
    EXPECT_THAT(Sectors("harbor"), ElementsAre(Inactive, Active, Unreleased));
    // The sector that isn't released doesn't hold the player back, and the ruins are skipped, so
    // the summit follows the harbor directly.
    EXPECT_THAT(Sectors("summit"), ElementsAre(Unlockable));
    EXPECT_EQ(World.TryUnlockNextLocation(), World.GetLocation("summit"));
    // Three wins with two stars each.
    EXPECT_EQ(World.GetLocation("harbor")->GetStarsForDifficulty(Normal), 6);
    EXPECT_EQ(World.GetLocation("harbor")->GetMaxStars(), 12);
}

TEST_F(LivingWorldModelTest, ShowsWhatHappenedToAMissionUntilTheMapHasPlayedIt) {
    using enum MissionNodeState;
    World.Initialize();
    auto& mission = *NodeModel("docks").GetMission("second");

    Report(0, {});
    EXPECT_EQ(mission.GetNodeState(), Locked);
    // Reported twice with the same wins: a second refresh must not swallow the news that the
    // mission was just unlocked. It lasts until the map says that it has shown it.
    Report(0, {"first"});
    Report(0, {"first"});
    EXPECT_EQ(NodeModel("docks").GetMission("first")->GetNodeState(), JustCompleted)
        << "It was won before the map has shown that it is open.";
    EXPECT_EQ(mission.GetNodeState(), JustUnlocked);
    mission.SetNodeStateAsActive();
    EXPECT_EQ(mission.GetNodeState(), Active);
    EXPECT_EQ(mission.GetStarsSeenByDifficulty(Normal), 0);
    // The harder difficulty opens with a win on the normal one, which comes further down.
    EXPECT_FALSE(mission.IsMissionUnlocked(Hard));

    Report(0, {"first", "second"});
    EXPECT_TRUE(NodeModel("docks").IsJustCompleted());
    mission.SetNodeStateAsInactive();
    EXPECT_EQ(mission.GetNodeState(), Inactive);
    // Two stars were earned by now, but setting the node's state doesn't mark them as seen.
    EXPECT_EQ(mission.GetStarsSeenByDifficulty(Normal), 0);
    EXPECT_TRUE(mission.IsMissionUnlocked(Hard));
    EXPECT_EQ(NodeModel("docks").Missions().back()->GetNodeState(), Locked) << "it has no data";
}

// The wins left are worked out against the clock at the time of asking, with no need to report the
// state again.
TEST_F(LivingWorldModelTest, GivesWinsBackAfterTheirTime) {
    World.Initialize();
    auto& mission = *NodeModel("docks").GetMission("first");
    const auto state = Win();
    state->RemainingWins = 2;
    state->LastWinTimestampSinceRefresh = 1000 * Minute;
    mission.ApplyStateByDifficulty(Normal, state);

    // The last win was at minute 1000 and the refresh takes 60 minutes. One millisecond before
    // minute 1060 the 2 remaining wins still stand; at the full minute all 5 are back at once
    // rather than one by one.
    Clock.Set(1060 * Minute - 1);
    EXPECT_EQ(mission.GetWinsRemainingForDifficulty(Normal, Config), 2);
    Clock.Set(1060 * Minute);
    EXPECT_EQ(mission.GetWinsRemainingForDifficulty(Normal, Config), 5);
}

TEST_F(LivingWorldModelTest, OffersTheHighestGoalThatIsReachedAndNotClaimed) {
    auto& progression = Database.Add<CampaignNodeProgressionData>("goals");
    for (const int stars : {3, 6, 9})
        progression.Goals.push_back(Make<CampaignNodeGoalData>([&](auto& goal) { goal.StarAmount = stars; }));
    CampaignNodeProgressionModel goals(DataReference("goals"), &Database);

    // Seven stars reach the goals of 3 and 6 but not that of 9. The higher of the two is offered,
    // at index 1.
    EXPECT_EQ(goals.GetGoalIndexToClaim(7), 1);
    // This state covers both goals that seven stars can reach, so nothing is left to claim, and -1
    // says so.
    goals.ApplyStateData(2);
    EXPECT_EQ(goals.GetGoalIndexToClaim(7), -1);
    EXPECT_EQ(goals.GetGoalData(2).StarAmount, 9) << "though it has no reward";
}

TEST_F(LivingWorldModelTest, KeepsAChoiceNodeOpenUntilItIsWonOrItsTimeIsOver) {
    AddChoiceNode();
    World.Initialize();
    auto& node = dynamic_cast<ChoiceNodeModel&>(*World.GetNode("choice"));
    const auto state = std::make_shared<LivingWorldNodeState>();
    state->NodeUid = "choice";
    state->ActivationTimestamp = 1000 * Minute;
    // The clock is set first because the refresh in Report compares it with the timestamps of the
    // state. The state is shared, so changes made to it between calls count from the next report
    // on.
    const auto statusAt = [&](std::int64_t now) {
        Clock.Set(now);
        Report(0, {}, state);
        return node.Status();
    };

    // Active since minute 1000 for 60 minutes: the last moment still counts, and one millisecond
    // later the node has expired.
    EXPECT_EQ(statusAt(1060 * Minute), ChoiceNodeStatus::Active);
    // The landmark is found by the spawn point's uid and is unlocked while its choice node is
    // active, so this has to be checked before the time runs out.
    EXPECT_EQ(node.SectorModel()->LandmarkModels()["well"]->Status, LandmarkStatus::Unlocked);
    EXPECT_EQ(statusAt(1060 * Minute + 1), ChoiceNodeStatus::JustExpired);
    // The news of the expiry lasts for one refresh; the next finds the node disabled.
    EXPECT_EQ(statusAt(1060 * Minute + 2), ChoiceNodeStatus::Disabled);

    // A later activation opens the same node again, even after it was disabled.
    state->ActivationTimestamp = 1100 * Minute;
    EXPECT_EQ(statusAt(1100 * Minute), ChoiceNodeStatus::Active);
    state->CompletionTimestamp = 1101 * Minute;
    // By minute 1200 the time is long over, but the node was won in minute 1101, and a win takes
    // precedence over expiry.
    EXPECT_EQ(statusAt(1200 * Minute), ChoiceNodeStatus::JustCompleted);
}

TEST_F(LivingWorldModelTest, LeavesOutWhatTheDesignHasBrokenAndKeepsTheRest) {
    // Four faults in the design: a location without a record put ahead of the others, a node in a
    // sector that doesn't exist, a choice node without its configuration, and the side mission
    // without data from the fixture.
    Config.OrderedCampaignLocations.insert(Config.OrderedCampaignLocations.begin(), DataReference("sunken"));
    Harbor.CampaignNodes->push_back(Node("adrift", 7, {"first"}));
    AddChoiceNode();
    Config.ChoiceNodeConfigData = nullptr;
    // Has to exist before Initialize, which is where the faults are reported.
    RecordedReports reports;
    World.Initialize();

    EXPECT_THAT(reports.Take(),
                testing::IsSupersetOf({"Campaign node with no sector -  name : adrift | sector index 7",
                                       "docks-Mission-0 has no corresponding MissionData."}));
    EXPECT_EQ(World.Locations().size(), 3u);
    // The docks, the market and the peak. The node in sector 7 and the choice node are left out.
    EXPECT_EQ(World.NodeCache().size(), 3u);
    // The remaining world still works: winning the harbor opens the summit as if nothing were
    // wrong.
    Report(1, {"first", "second", "third"});
    EXPECT_TRUE(World.IsLocationUnlocked("summit"));
}

TEST_F(LivingWorldModelTest, MakesTheDetailsOfABattleOfItsNode) {
    // Set before Initialize so that the node's model is built with it.
    Docks->Type = LivingWorldNodeType::Campaign;
    World.Initialize();
    LivingWorldPreBattlePayload payload;
    payload.Node = World.GetNode("docks");
    payload.LivingWorldLocationUid = "harbor";
    payload.BattleCost = 6;

    const auto details = MakeBattleDetails(payload, true);
    EXPECT_EQ(details.NodeUid, "docks");
    EXPECT_EQ(details.NodeType, LivingWorldNodeType::Campaign);
    EXPECT_EQ(details.LivingWorldLocationUid.Uid, "harbor");
    EXPECT_EQ(details.BattleCost, 6);
    // The payload names a location of the living world only, so the ordinary location stays unset.
    EXPECT_FALSE(details.LocationUid);
}

TEST_F(LivingWorldModelTest, HasAScannerThatRefillsChargeByCharge) {
    const auto uid = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Scanner);
    Database.Add<EnergyResource>(std::string(uid)).RefillTimeInSeconds = 600;
    ResourceState resources;
    ScannerModel scanner(&Database);

    // With no charge recorded at all, the scanner is cooling down and can't be used.
    scanner.UpdateCharges(resources, 3);
    EXPECT_EQ(scanner.State(), ScannerState::CooldownIdle);
    resources.Resources.Set(uid, 1);
    resources.EnergyRefillTimestamps.Set(uid, 996 * Minute);
    scanner.UpdateCharges(resources, 3);
    EXPECT_TRUE(scanner.CanBeUsed());
    // One charge of three is there and a refill takes 600 seconds, so two more need 20 minutes.
    // The running refill began at minute 996 and it is now minute 1000, which leaves 16.
    EXPECT_EQ(scanner.GetTimeUntilFull(resources), std::chrono::minutes(16));
    // The maximum counts as well as the stock: with room for no charges the scanner is unusable,
    // though one is still recorded.
    scanner.UpdateCharges(resources, 0);
    EXPECT_FALSE(scanner.CanBeUsed());
}

// Cameras are compared with a tolerance: a millionth in position passes as equal, and a
// hundred-thousandth in zoom doesn't. Such equality can't be chained, since many tiny steps add up
// to a visible one.
TEST(CameraTransformTest, IgnoresChangesThatNobodyCouldSee) {
    const auto camera = [](float x, float zoom) { return CameraTransform{{x, 0, 0}, {}, {}, zoom}; };
    EXPECT_EQ(camera(0, 0.5f), camera(0.000001f, 0.5000004f));
    EXPECT_NE(camera(0, 0.5f), camera(0.00002f, 0.5f));
    EXPECT_NE(camera(0, 0.5f), camera(0, 0.50001f));
}

}  // namespace
}  // namespace Havrel
