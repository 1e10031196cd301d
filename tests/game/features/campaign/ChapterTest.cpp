#include <gtest/gtest.h>

#include "data/CampaignNodeData.h"
#include "data/LevelRequirement.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/PlayerLevelConfig.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/objects/FindObjects.h"
#include "game/features/campaign/CampaignTemplates.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/missions/CampaignView.h"
#include "game/features/campaign/scanner/ScannerView.h"
#include "game/services/app-core/databases/DatabaseService.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/SectorModel.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/world/World.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/backend/services/SentCommand.h"
#include "tests/game/features/campaign/MapTest.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

const std::string Unlock = "hv.livingWorld.unlockSector";
const std::string Claim = "hv.livingWorld.claimProgressionGoal";

// Adds a whole battle, from the mission's popup back to the map, to what the map's fixture offers.
// The sector's state is read from the model and the zoom from the camera, so neither depends on
// what is drawn.
class Chapter : public MapTest {
protected:
    // Expects the mission's chapter to be open already, as the mission is tapped on the map. It
    // returns only when the map is back, so a caller can check at once where the win has led.
    void Win(std::string_view missionUid) {
        OpenMission(missionUid);
        TapOnPopup("Start");
        Player().Tap("Recommend");
        Player().Tap("PreBattleView/Main");
        WinBattle(Game);
        LeaveResults(Game);
        WaitForMap(Game);
    }

    SectorState StateOfSector(int index) { return World().CurrentLocation->Sectors()[index]->State(); }
    bool IsZoomedIn() { return FindComponent<CameraService>()->IsZoomedInOnSector(); }
};

TEST(CampaignGallery, ShowsAllTemplates) { ShowInGallery(CampaignTemplates()); }

TEST_F(Chapter, ANewPlayerOpensTheFirstSectorOnceAndWinsHisFirstMission) {
    Game.Start();
    // Subscribed after the start, since a new start ends the counting, and before the map opens,
    // since that is what asks for the unlock.
    const int& unlocked = Count<SectorUnlockedEvent>();
    // With the reply held, the sector surely stays closed until the picture is taken. Release then
    // lets the unlock go on.
    Game.Server.Faults.Hold(Unlock);
    OpenMap(Game);
    Player().SavePicture("campaign/locked");
    Game.Server.Faults.Release(Unlock);
    Player().WaitUntil("the clouds have parted", [&] { return unlocked > 0; });
    EXPECT_EQ(Sent(Unlock), 1u);
    EXPECT_EQ(Player().TextOf("LivingWorldView/Sector"), "Chapter 1 - Harbourside");
    Player().Wait(0.5);
    Player().SavePicture("campaign/map");

    OpenChapter(Game, "node-docks");
    // The first mission isn't won yet, so the second answers with a notice and not with its popup.
    TapOnMap(Game, "mission-docks-2");
    WaitForText("FloatingNotificationObject", "Win the previous mission");
    EXPECT_FALSE(Player().Sees(Popup));

    const std::int64_t credits = Game.Amount("credits");
    Win("mission-docks-1");
    // After a win within the chapter the camera stays close. It moves out only when the sector is
    // finished, as ItsLastMissionOpensTheNextSector shows.
    EXPECT_TRUE(IsZoomedIn());
    EXPECT_GT(Game.Amount("credits"), credits);
    EXPECT_EQ(Player().TextOf("CampaignView/Stars"), "3");
    Player().Wait(1);
    Player().SavePicture("campaign/chapter");
    OpenMission("mission-docks-2");
    Player().Wait(1);
    Player().SavePicture("campaign/mission");
}

// Builds its own game in place of the fixture's, because the design has to be changed before the
// game is made from it.
TEST(LockedMission, NamesTheLevelThatItWaitsFor) {
    GameContent content(ProjectFolder() / "content");
    const auto level = std::make_shared<LevelRequirement>();
    level->Level = 7;
    const auto location = std::make_shared<LivingWorldLocationData>(
        *content.Design().Get<LivingWorldLocationData>("map-verrowick"));
    // Location, chapter and mission are each copied before they are changed. A copied parent still
    // points to the old child, so each new child has to be put into its parent before Set hands
    // the location to the design.
    const auto chapter = std::make_shared<CampaignNodeData>(*location->CampaignNodes->front());
    const auto mission = std::make_shared<LivingWorldMission>(*chapter->Missions.front());
    mission->Requirements = {{level}};
    chapter->Missions.front() = mission;
    location->CampaignNodes->front() = chapter;
    content.Design().Set(location);

    TestGame game(content);
    game.Start();
    OpenMap(game);
    OpenChapter(game, "node-docks");
    TapOnMap(game, "mission-docks-1");
    game.Play().WaitFor("FloatingNotificationObject");
    EXPECT_EQ(game.Play().TextOf("FloatingNotificationObject"), "Requires player level 7");
}

TEST_F(Chapter, AlsoOpensByTheBuildingBehindItsSign) {
    OpenBefore("mission-docks-2");
    TapOnMap(Game, "Seat");
    Player().WaitFor("CampaignView");
}

TEST_F(Chapter, AMissionStaysClosedWhileTheDesignLacksItsBattleOrAnEnemy) {
    OpenBefore("mission-docks-2");
    OpenChapter(Game, "node-docks");
    const auto database = Game.Get<DatabaseService>();
    // Nothing puts the first record back, so the second round asks for the mission after both have
    // been flushed.
    for (const char* const missing : {"lookout", "battle-lookouts"}) {
        database->FlushData({database->Get<BaseData>(missing)});
        TapOnMap(Game, "mission-docks-2");
        Player().Wait(1);
        EXPECT_FALSE(Player().Sees(Popup)) << missing;
        // The top bar is hidden in a chapter and shown on the map, so its absence tells that the
        // player is still in the chapter.
        EXPECT_FALSE(Player().Sees("TopBarView")) << missing;
        EXPECT_FALSE(Game.TakeErrors().empty()) << missing;
    }
}

TEST_F(Chapter, ItsLastMissionOpensTheNextSector) {
    OpenBefore("mission-docks-4");
    OpenChapter(Game, "node-docks");
    const int& unlocked = Count<SectorUnlockedEvent>();
    Win("mission-docks-4");
    EXPECT_FALSE(IsZoomedIn());
    Player().WaitUntil("the clouds have parted", [&] { return unlocked > 0; });
    // Leaves time for a second unlock to show itself before the count is compared with 1.
    Player().Wait(3);
    Player().SavePicture("campaign/second-sector");
    EXPECT_EQ(unlocked, 1);
    EXPECT_EQ(Player().TextOf("LivingWorldView/Sector"), "Chapter 2 - Lantern Quarter");

    Game.Start();
    OpenMap(Game);
    EXPECT_EQ(StateOfSector(0), SectorState::Inactive);
    EXPECT_EQ(StateOfSector(1), SectorState::Active);
    // The second visit finds the sector active and doesn't ask for it again, so the journal still
    // holds the single request.
    EXPECT_EQ(Sent(Unlock), 1u);
    OpenChapter(Game, "node-market");
    Player().Wait(2);
    Player().SavePicture("campaign/second-chapter");
}

TEST_F(Chapter, TheNextSectorWaitsUntilTheLevelThatItsWinBringsHasBeenSeen) {
    Game.ShowsShellPopups = true;
    Game.Server.Run(0, [](StandIn::Call& call) { StandIn::ScheduleOf(call).Remove("first-week"); });
    Game.Prepare({}, 5, [](StandIn::Call& call) {
        WinMissionsBefore(call, "mission-docks-4");
        // One point short of the experience for level 6, so the coming win is enough to raise the
        // player's level.
        call.Own<ResourceState>().Resources.Set(
            PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
            GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), 6) - 1);
    });
    OpenMap(Game);
    OpenChapter(Game, "node-docks");
    const int& unlocked = Count<SectorUnlockedEvent>();
    Win("mission-docks-4");
    Player().WaitFor("PlayerLevelUpPopupView");
    // The request has gone out by now, yet the sector's event has to wait as long as the popup is
    // open. Checking both tells a delayed opening from one that was never asked for.
    Player().Wait(8);
    EXPECT_EQ(Sent(Unlock), 1u);
    EXPECT_EQ(unlocked, 0);
    Player().SavePicture("campaign/level-before-sector");
    Player().Tap("PlayerLevelUpPopupView/Ok");
    Player().Wait(1.5);
    Player().SavePicture("campaign/sector-after-level");
    Player().WaitUntil("the clouds have parted", [&] { return unlocked > 0; });
}

// Three presses undo three steps: from the battle's preparation to the chapter, from there to the
// map, and from the map to the hub. The mission's popup goes with the first and doesn't take a
// press of its own.
TEST_F(Chapter, BackLeadsOutStepByStep) {
    OpenBefore("mission-docks-2");
    OpenChapter(Game, "node-docks");
    OpenMission("mission-docks-2");
    TapOnPopup("Start");
    Player().WaitFor("PreBattleView/Main");
    Player().Wait(1);

    Player().Back();
    Player().WaitUntilGone("PreBattleView");
    Player().WaitUntilGone(Popup);
    Player().Wait(0.5);
    EXPECT_TRUE(Player().Sees("CampaignView"));
    EXPECT_FALSE(Player().Sees("TopBarView/Bar"));
    EXPECT_EQ(Player().Count("CampaignProgressBarGoalView"), 3);
    EXPECT_TRUE(IsZoomedIn());
    Player().SavePicture("campaign/back-from-pre-battle");

    Player().Back();
    Player().WaitFor("LivingWorldView/Locations");
    EXPECT_FALSE(IsZoomedIn());
    EXPECT_TRUE(Player().Sees("TopBarView/Bar"));

    Player().Back();
    Player().WaitFor("MainHubView");
    // Without a camera service the map itself is gone, not merely covered by the hub.
    EXPECT_FALSE(FindComponent<CameraService>(true));
}

TEST_F(Chapter, AMissionThatIsSlowToStartStaysWhenItsPopupIsClosedMeanwhile) {
    OpenBefore("mission-docks-2");
    OpenChapter(Game, "node-docks");
    OpenMission("mission-docks-2");
    Player().Wait(1);
    // The place of the button is noted while the popup is at rest. TapAt then presses there at
    // once, in the time between Start and the delayed navigation.
    const Vector2 close = Player().CenterOf(std::string(Popup) + "/Close");
    Game.DelayNavigation();
    TapOnPopup("Start");
    Player().TapAt(close);
    Player().WaitFor("PreBattleView/Main");
    Player().Wait(1);
    // A single press has to lead back to the chapter, so closing the popup early must leave no
    // extra step behind.
    Player().Back();
    Player().WaitUntilGone("PreBattleView");
    Player().WaitUntilGone(Popup);
    EXPECT_TRUE(Player().Sees("CampaignView"));
}

TEST_F(Chapter, ASecondPressOfTheBackKeyWhileItIsSlowToCloseLeadsNoFurther) {
    OpenBefore("mission-docks-2");
    OpenChapter(Game, "node-docks");
    Game.DelayNavigation();
    Player().Back();
    Player().Back();
    Player().WaitUntilGone("CampaignView");
    Player().Wait(1);
    EXPECT_TRUE(Player().Sees("LivingWorldView/Locations"));
    // A later press works again: the second one was dropped, neither kept for later nor blocking
    // the key.
    Player().Back();
    Player().WaitFor("MainHubView");
}

// Sends three commands from the map, closes it while their replies are held, and only then
// releases them. The changes have to reach the models although the views that asked are gone.
TEST_F(Chapter, RepliesThatComeAfterTheMapHasClosedStillChangeTheModels) {
    const std::string commands[] = {Unlock, Claim, "hv.livingWorld.activateChoiceNodes"};
    for (const std::string& command : commands)
        Game.Server.Faults.Hold(command);
    Game.Prepare({}, 5, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-market-1"); });
    // Taken from the world's model and not from the map, so the reference can still be read after
    // the map has closed.
    auto& chapter = dynamic_cast<CampaignNodeModel&>(*World().GetNode("node-docks"));

    // No touches: the popup for slow answers may come to cover the screen.
    AHomeContext::TryGet<IHomeNavigationController>()->SwitchContext(ContextId::LivingWorld);
    Player().WaitUntil("it asks for the sector", [&] { return Sent(Unlock) == 1; });
    FindComponent<ScannerView>()->ButtonPressed();
    // Stands for a tap on the chapter's sign: the event is published directly, and the wait below
    // confirms that the view has opened.
    Game.Get<EventBus>()->Publish(CampaignNodePressedEvent{&chapter});
    Player().WaitUntil("the chapter is open", [] { return FindComponent<CampaignView>() != nullptr; });
    Player().Step(5);
    FindComponent<CampaignView>()->ClaimPressed();
    AHomeContext::TryGet<IHomeNavigationController>()->SwitchContext(ContextId::MainHub);
    // The replies may be released only after this, or they could arrive while the map is still
    // there to receive them.
    Player().WaitUntil("the map has gone", [] { return !FindComponent<CameraService>(true); });

    Game.Server.Faults.ReleaseAll();
    Player().WaitUntil("all three are applied", [&] {
        return StateOfSector(1) == SectorState::Active && !chapter.CanClaimProgressionReward() &&
               Game.Amount("scanner-charge") == 1;
    });
}

TEST_F(Chapter, OneClaimPaysAllGoalsThatAreReached) {
    OpenBefore("mission-docks-3");
    OpenChapter(Game, "node-docks");
    const std::int64_t credits = Game.Amount("credits");
    // The gems are compared as well, so the claim has to pay its 1000 credits and leave this other
    // currency alone.
    const std::int64_t gems = Game.Amount("gems");
    Player().Tap("CampaignView/Claim");
    Player().WaitFor("RewardPopupView");
    EXPECT_EQ(Game.Amount("credits"), credits + 1000);
    EXPECT_EQ(Game.Amount("gems"), gems);
    Player().Back();
    Player().WaitUntilGone("RewardPopupView");
    EXPECT_FALSE(Player().Sees("CampaignView/Claim"));

    // The stored state is applied again with each visit.
    Player().Back();
    LeaveMap();
    OpenMap(Game);
    OpenChapter(Game, "node-docks");
    // With everything claimed, a tap on the progress sends nothing, so the count stays at the one
    // claim of the first visit.
    Player().Tap("CampaignView/Progress");
    Player().Wait(0.5);
    EXPECT_EQ(Sent(Claim), 1u);
}

}  // namespace

}  // namespace Havrel
