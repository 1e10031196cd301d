/*
 * Follows the player between the campaign's locations and checks what the map does on the way:
 * cinematics and stories, the camera, the badge of an offer, and loads that fail. Most cases
 * prepare a player's progress, open the map and act by touch; some call a service or controller
 * directly, for requests that come from code. Failed loads are staged by replacing factories in
 * the asset catalog before the part that needs them is opened.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/LivingWorldMission.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/application/Screen.h"
#include "engine/bundles/Asset.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/math/Vector2.h"
#include "engine/objects/FindObjects.h"
#include "engine/ui/input/InputDevice.h"
#include "game/features/campaign/LivingWorldController.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/looks/MapAssets.h"
#include "game/features/campaign/map/looks/SectorLook.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/features/campaign/overlay/LivingWorldNotificationController.h"
#include "game/features/campaign/overlay/LivingWorldViewController.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/commands/LivingWorldControllerCommand.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/LivingWorldNotificationData.h"
#include "models/campaign/SectorModel.h"
#include "stand-in/world/World.h"
#include "support/time/WallClock.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/features/campaign/MapTest.h"

namespace Havrel {
namespace {

class Locations : public MapTest {
protected:
    // Counts as in view within 100 pixels of the middle of the screen, so being visible near an
    // edge isn't enough. The map has to be open and the node loaded, as both are used without a
    // check.
    bool IsInView(std::string_view node) {
        const Vector2 place = FindComponent<CameraService>()->GetMapObjectScreenSpacePosition(
            *FindObject(node)->GetTransform());
        return Distance(place, Screen::Size() / 2) < 100;
    }

    // Takes the place of an asset's factory and throws when the asset is made. Its text is what
    // the errors are searched for later.
    static Asset Fail(const AssetRecipe&) { throw FormatException("It is damaged."); }
};

TEST_F(Locations, TheNextOneOpensWithItsCinematicOnceTheFirstIsCompleted) {
    OpenBefore("mission-dunes-1");
    const int& unlocked = Count<SectorUnlockedEvent>();
    Player().Wait(0.5);
    Player().SavePicture("campaign/completed");
    Player().Tap("LivingWorldView/Locations");
    Player().Wait(2);
    Player().SavePicture("campaign/locations");
    Player().Tap("LocationSelectorView/Dot-mewq7uvs");
    Player().WaitFor("CinematicView/Skip");
    Player().Wait(1.5);
    Player().SavePicture("campaign/cinematic");

    Player().WaitUntilGone("CinematicView/Skip");
    // Still zero when the film has just gone: the unlock has to wait for its end, and the next
    // line waits for it to follow.
    EXPECT_EQ(unlocked, 0) << "He couldn't see it open behind the film.";
    Player().WaitUntil("its first sector is open", [&] { return unlocked > 0; });
    Player().Wait(0.5);
    Player().SavePicture("campaign/aldrevant");
    EXPECT_EQ(Player().TextOf("LivingWorldView/Sector"), "Chapter 4 - The Dry Sea");
    // The objects of the first location are gone, so the two maps aren't kept side by side.
    EXPECT_FALSE(FindObject("node-docks"));

    LeaveMap();
    // The second visit leads straight to the new location, as its chapter can be opened without
    // choosing it again.
    OpenMap(Game);
    OpenChapter(Game, "node-dunes");
}

TEST_F(Locations, ALockedOneIsRefused) {
    OpenBefore("mission-docks-2");
    Player().Tap("LivingWorldView/Locations");
    Player().Wait(0.5);
    Player().Tap("LocationSelectorView/Dot-mewq7uvs");
    Player().Wait(1);
    Player().Tap("LocationSelectorView/Dot-mewq7uvs");
    // The expected words come from the same key as the notice, so a new wording needs no change
    // here.
    WaitForText("FloatingNotificationObject", LocalizationUtil::Localize("IDS_LOCATE_STATUS_UNLOCK_DESC"));
    Player().Back();
    Player().WaitFor("LivingWorldView/Locations");
    EXPECT_EQ(World().CurrentLocation->Uid(), "map-verrowick");
}

TEST_F(Locations, BackWhileAnotherLoadsLeadsToTheTown) {
    OpenBefore("mission-docks-2");
    Player().Tap("LivingWorldView/Locations");
    Player().Wait(0.5);
    Player().Tap("LocationSelectorView/Dot-map-verrowick");
    Player().WaitFor("TransitionView");
    // Both presses come while the transition still covers the map. The player has to reach the
    // hub, and the transition has to go as well instead of staying over it.
    Player().Back();
    Player().Back();
    Player().WaitFor("MainHubView");
    Player().WaitUntilGone("TransitionView");
}

TEST_F(Locations, TheCameraBeginsAtTheLastOpenChapterAndStaysWhereItIsLeft) {
    OpenBefore("mission-market-2");
    EXPECT_TRUE(IsInView("node-market"));
    // The finger moves left and up, which takes the camera back from the second chapter to the
    // first.
    for (int drag = 0; drag < 2; ++drag)
        Player().DragFrom({270, 230}, {120, 500}, 2);
    WaitForText("LivingWorldView/Sector", "Chapter 1");
    LeaveMap();
    OpenMap(Game);
    WaitForText("LivingWorldView/Sector", "Chapter 1");
    // The node that the camera started at is now out of view. This shows that the place was kept,
    // and gives the wait for the same node below something to wait for.
    EXPECT_FALSE(IsInView("node-market"));

    Game.Get<ControllerCommandsModel>()->SetCommand(
        LivingWorldControllerCommand::GoToSpecificNode("map-verrowick", "node-market"));
    AHomeContext::TryGet<INavigationCommandController>()->ExecuteControllerCommands();
    Player().WaitUntil("the node is in view", [&] { return IsInView("node-market"); });
}

TEST_F(Locations, ASwipeWhileTheCameraTravelsDoesntLeadItAstray) {
    OpenBefore("mission-market-2");
    const auto camera = FindComponent<CameraService>();
    bool hasArrived = false;
    // Travels from the second chapter, where the map opened, to the first. The callback marks the
    // arrival, so the swipe falls within the journey.
    camera->FocusOnNode(FindObject("node-docks")->GetComponent<MapNode>(), true,
                        CameraTransitionType::PanToRevealSector, [&] { hasArrived = true; });
    Player().DragFrom({270, 230}, {120, 500});
    Player().WaitUntil("it has arrived", [&] { return hasArrived; });
    // Gives any movement left over from the swipe time to show itself before the place is checked.
    Player().Wait(1);
    EXPECT_TRUE(IsInView("node-docks"));
}

TEST_F(Locations, CodeMayHideTheTitlesAndOpenAChapterButNothingElse) {
    OpenBefore("mission-market-2");
    const auto map = AHomeContext::TryGet<IHomeNavigationController>()->CurrentContext();
    map->GetBinding<LivingWorldViewController>()->View()->ToggleTopText(false);
    EXPECT_FALSE(Player().Sees("LivingWorldView/Location") || Player().Sees("LivingWorldView/Sector"));

    // An unknown id opens nothing. The same call with a real id follows, so the silence isn't due
    // to the call having no effect at all.
    map->GetBinding<LivingWorldController>()->FocusCurrentMapNode("nowhere");
    Player().Wait(0.3);
    EXPECT_FALSE(Player().Sees("CampaignView"));
    map->GetBinding<LivingWorldController>()->FocusCurrentMapNode("node-docks");
    Player().WaitFor("CampaignView");
    EXPECT_EQ(World().CurrentNode->Uid(), "node-docks");
}

TEST_F(Locations, TwoFingersBringTheCameraDownUntilTheyLetGo) {
    OpenBefore("mission-docks-2");
    const int& presses = Count<CampaignNodePressedEvent>();
    const auto height = [] { return FindObject("MapCamera")->GetTransform()->Position().Y; };
    const float usual = height();
    const Vector2 middle = Screen::Size() / 2;
    // Moves both fingers the same distance from the middle and steps one frame after both, so the
    // game sees them change together. The touch to perform is passed in, which lets press, move
    // and release share this.
    const auto withBoth = [&](auto touch, float reach) {
        touch(0, middle - Vector2{reach, 0});
        touch(1, middle + Vector2{reach, 0});
        Player().Step();
    };
    withBoth(InputDevice::Press, 20);
    // Thirteen frames spread the fingers from 60 to 300 pixels apart, starting from 40 at the
    // press.
    for (float reach = 30; reach <= 150; reach += 10)
        withBoth(InputDevice::Move, reach);
    EXPECT_LT(height(), usual - 1);

    withBoth(InputDevice::Release, 150);
    Player().WaitUntil("it is back", [&] { return std::abs(height() - usual) < 0.01f; });
    // Neither finger may count as a tap on a chapter when it is lifted.
    EXPECT_EQ(presses, 0);
}

TEST_F(Locations, TheBadgeOfAnOfferLeadsToTheShopUntilItsTimeIsOver) {
    OpenBefore("mission-docks-2");
    EXPECT_EQ(Player().TextOf("LivingWorldNotification/TimerComponent"), "27d 1h");
    Player().Tap("LivingWorldView/LivingWorldNotification");
    Player().WaitFor("OfferShopView/recruit-kit");
    Player().Back();
    Player().WaitUntilGone("OfferShopView");
    // Its time goes on while the player is elsewhere.
    LeaveMap();
    Game.PassTime(std::chrono::hours(3));
    OpenMap(Game);
    Player().WaitFor("LivingWorldView/LivingWorldNotification");
    Game.PassTime(std::chrono::hours(1));
    Player().WaitUntilGone("LivingWorldView/LivingWorldNotification");
}

// With the first chapter won, the market's sector is due to open on this visit, but its look can't
// be made. The unlock still has to finish and the first chapter has to stay usable.
TEST_F(Locations, ASectorThatDoesntLoadIsLeftOutEvenWhenItIsToOpen) {
    Game.Prepare({}, 5, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-market-1"); });
    AssetCatalog::AddKind("Sector", [](const AssetRecipe& recipe) {
        // Only the market's sector fails. The others go to the usual factory, so the rest of the
        // map loads as it should.
        return recipe.Name() == "sector-market" ? Fail(recipe) : SectorLook::Make(recipe);
    });
    const int& unlocked = Count<SectorUnlockedEvent>();
    OpenMap(Game);
    Player().WaitUntil("the unlock has ended", [&] { return unlocked > 0; });
    OpenChapter(Game, "node-docks");
    // Allows no error besides the staged one.
    EXPECT_THAT(Game.TakeErrors(), testing::Each(testing::HasSubstr("It is damaged.")));
}

TEST_F(Locations, WithoutAMapThePlayerIsLedHome) {
    // The map's own asset fails in the first round and the container around it in the second, and
    // both have to end in the hub.
    for (const bool lacksContainer : {false, true}) {
        Game.Start();
        lacksContainer ? AssetCatalog::Add(LivingWorldBundleName, MapContainerPrefabName, Fail)
                       : AssetCatalog::AddKind("Map", Fail);
        Player().Tap("BottomNavigationBarView/LivingWorld");
        Player().WaitUntil("the load has failed", [&] { return !Game.TakeErrors().empty(); });
        Player().WaitFor("MainHubView");
        Player().WaitUntilGone("TransitionView");
        EXPECT_FALSE(FindComponent<CameraService>(true));
    }
}

TEST_F(Locations, AMissionStartsAfterItsCinematicAlsoWhenThatIsSkippedOrDoesntLoad) {
    // The round with a working film comes first, before its factory is replaced. There the Back
    // key skips the film; in the other round the preparation has to appear without it.
    for (const bool loads : {true, false}) {
        OpenBefore("mission-foundry-5");
        if (!loads) AssetCatalog::AddKind("Cinematic", Fail);
        OpenChapter(Game, "node-foundry");
        OpenMission("mission-foundry-5");
        TapOnPopup("Start");
        if (loads) {
            Player().WaitFor("CinematicView/Skip");
            Player().Wait(1);
            Player().SavePicture("campaign/mission-cinematic");
            EXPECT_FALSE(Player().Sees("PreBattleView"));
            Player().Back();
        }
        Player().Tap("Recommend");
        // The working round must leave no error, and the failed film must be reported although the
        // mission goes on.
        EXPECT_EQ(Game.TakeErrors().empty(), loads);
    }
}

TEST_F(Locations, AStoryComesBeforeItsMission) {
    Game.Prepare({}, 5);
    OpenMap(Game);
    OpenChapter(Game, "node-docks");
    // The story is added to a copy, so the mission in the model stays as it is. The copy goes
    // straight to the service, as the popup would start the mission without the story.
    const auto mission =
        std::make_shared<LivingWorldMission>(*World().CurrentNode->GetMission("mission-docks-1")->Mission());
    mission->NarrativeSequenceMissionFirstTime = DataReference("story-watch");
    Game.Get<LivingWorldService>()->StartMission(
        {.Node = World().CurrentNode,
         .Mission = mission,
         .FactionUid = std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral))});
    Player().WaitFor("NarrativeSequenceView");
    Player().Wait(1);
    EXPECT_FALSE(Player().Sees("PreBattleView"));
    // Back skips the story and leads on to the battle's preparation. The later press, made in the
    // preparation, leaves it.
    Player().Back();
    Player().Tap("Recommend");
    Player().Back();
    Player().WaitUntilGone("PreBattleView");
}

TEST(MapOffers, TheMostUrgentHasTheHighestPriorityThenTheLeastTime) {
    const auto offer = [](int priority, int minutes, std::string id) {
        return LivingWorldNotificationController::SpecialOffer{
            LivingWorldNotificationData({"", priority, minutes}), std::move(id), "", ""};
    };
    // "low" has the least time, 5 minutes, but loses by its priority of 1. Among those with 3, 20
    // minutes beat 40, and of the two equal ones the earlier in the list wins.
    const std::vector offers{offer(1, 5, "low"), offer(3, 40, "long"), offer(3, 20, "first"),
                             offer(3, 20, "second")};
    EXPECT_EQ(LivingWorldNotificationController::FindMostUrgentSpecialOffer(offers)->OfferId, "first");
}

}  // namespace

}  // namespace Havrel
