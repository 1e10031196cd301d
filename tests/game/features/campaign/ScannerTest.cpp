/*
 * Plays the map's scanner by the player's taps and compares what is shown with the charges spent
 * and the commands sent. The fixture opens the map before mission-market-2 with two charges; Find
 * spends one and returns the uid by which TapOnMap and FindObject reach the choice. Faults at the
 * server are set before the tap whose command they concern, and a held reply has to be released
 * before the test can wait for its outcome. Time is moved by hand to recharge the scanner and to
 * let choices expire.
 */
#include <gtest/gtest.h>
#include <utility>

#include "data/LivingWorldActivateChoiceNodeForTutorialRequest.h"
#include "data/LivingWorldActivateChoiceNodeForTutorialResponse.h"
#include "engine/math/Vector3.h"
#include "engine/objects/FindObjects.h"
#include "engine/ui/controls/Button.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/nodes/ChoiceNode.h"
#include "game/features/campaign/scanner/ScannerUIElement.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "stand-in/world/World.h"
#include "support/collections/Empty.h"
#include "support/time/WallClock.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/backend/services/SentCommand.h"
#include "tests/game/features/campaign/MapTest.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;

const std::string Scan = "hv.livingWorld.activateChoiceNodes";

class Scanner : public MapTest {
protected:
    void SetUp() override { OpenBefore("mission-market-2"); }

    // Looks up the element anew at each call and dereferences it at once, so the scanner and a
    // Button on the same object have to exist even while a search is running.
    bool CanScan() {
        return FindComponent<ScannerUIElement>(true)
            ->GetGameObject()
            ->GetComponent<Button>()
            ->IsInteractable();
    }

    /// Gives the uid of what it has found.
    std::string Find() {
        // Counted before the tap, so that choices already on the map are not taken for the new
        // one.
        const std::size_t before = Shown().size();
        Player().Tap("ScannerView/Scan");
        // Both conditions are needed: a choice can be there before the button works again, and a
        // second Find would then tap in vain.
        Player().WaitUntil("it is found", [&] { return Shown().size() > before && CanScan(); });
        Player().Wait(1);
        // The last in the list is taken as the newest, which matters as soon as an earlier choice
        // is still on the map.
        return Shown().back()->Model->Uid();
    }

    static std::vector<ChoiceNode*> Shown() { return FindComponents<ChoiceNode>(); }
};

// One way in which a search can go; the defaults describe an immediate reply that is accepted and
// a scanner that stays in view.
struct Search {
    const char* Name;
    // Zero means that the reply is not held at all; above zero it is held for that long after the
    // tap.
    double SecondsUntilReply = 0;
    bool IsRefused = false;
    /// When the player opens a chapter, which hides the scanner.
    std::optional<double> HiddenAfter{};
};

class Searches : public Scanner, public testing::WithParamInterface<Search> {};

// Whatever happens on the way, the button must work again, and a charge is gone exactly when a
// choice has come: 1 of 2 left with one choice, or 2 of 2 with none.
TEST_P(Searches, EndWithAButtonThatWorksAndShowWhatWasPaidFor) {
    const Search& search = GetParam();
    if (search.IsRefused) Game.Server.Faults.Refuse(Scan);
    if (search.SecondsUntilReply > 0) Game.Server.Faults.Hold(Scan);
    Player().Tap("ScannerView/Scan");
    if (search.SecondsUntilReply > 0) {
        Player().Wait(search.SecondsUntilReply);
        // While the reply is held, the button must not take a second tap and no choice may appear
        // early.
        EXPECT_FALSE(CanScan());
        EXPECT_TRUE(Shown().empty());
        Game.Server.Faults.Release(Scan);
    }
    if (search.HiddenAfter) {
        Player().Wait(*search.HiddenAfter);
        // Publishes the event of a pressed node instead of tapping on it, so the chapter opens at
        // the chosen moment wherever the camera stands.
        Game.Get<EventBus>()->Publish(
            CampaignNodePressedEvent{dynamic_cast<CampaignNodeModel*>(World().GetNode("node-market"))});
        Player().WaitFor("CampaignView");
        Player().Wait(1);
        Player().Back();
        Player().WaitFor("ScannerView/Scan");
    }

    // Waits on the button first, since the amounts and choices below are settled only when the
    // search has ended.
    Player().WaitUntil("the button works", [&] { return CanScan(); });
    Player().Wait(1);
    EXPECT_EQ(Game.Amount("scanner-charge"), search.IsRefused ? 2 : 1);
    EXPECT_EQ(Player().TextOf("ScannerView/Charges"), search.IsRefused ? "2/2" : "1/2");
    ASSERT_EQ(Shown().size(), search.IsRefused ? 0u : 1u);
    // A refusal leaves errors behind, which are expected here and taken away. The return also
    // keeps front() below from being called on an empty list.
    if (search.IsRefused) return static_cast<void>(Game.TakeErrors());
    EXPECT_EQ(Shown().front()->Model->Status(), ChoiceNodeStatus::Active);
    // However the animation was cut short, the choice must have come to rest at the origin of its
    // parent.
    EXPECT_EQ(Shown().front()->GetTransform()->LocalPosition(), Vector3::Zero());
}

// The name of each case becomes part of the test's name, so it has to be unique and made of
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Scanner, Searches,
                         testing::Values(Search{"ReplyDuringTheRipple"}, Search{"ReplyAfterTheRipple", 1.5},
                                         Search{.Name = "Refused", .IsRefused = true},
                                         Search{.Name = "HiddenInTheFirstRipple", .HiddenAfter = 0.3},
                                         Search{.Name = "HiddenInTheSecondRipple", .HiddenAfter = 1.3}),
                         [](const auto& test) { return test.param.Name; });

// Two finds use up both charges. The next is two hours away and the full set four, hence 1h 59m
// and 03:59 once some seconds have gone by.
TEST_F(Scanner, WithoutChargesItCountsDownAndWithNothingLeftToFindItSaysSo) {
    Find();
    Find();
    WaitForText("ScannerView/Timer", "1h 59m");
    Player().Tap("ScannerView/Timer");
    WaitForText("ScannerView/All", "03:59");
    Player().SavePicture("campaign/scanner");
    Player().Tap("ScannerView/Scan");
    WaitForText("FloatingNotificationObject", "recharging");
    // Still the two commands of the finds: the tap without a charge was answered on the client.
    EXPECT_EQ(Sent(Scan), 2u);

    Game.PassTime(2h);
    WaitForText("ScannerView/Charges", "1/2");
    Player().Wait(4);
    Player().Tap("ScannerView/Scan");
    // One charge is back, but both choices are still on the map, so there is nothing new to find.
    WaitForText("FloatingNotificationObject", "All is quiet");
    Player().WaitUntil("the button works", [&] { return CanScan(); });

    // Four hours in all have now passed since the finds, which is enough for both choices to
    // expire.
    Game.PassTime(2h);
    Player().WaitUntil("both have expired", [&] { return Shown().empty(); });
}

TEST_F(Scanner, TheTutorialsChoiceCostsNoChargeAndComesOnce) {
    // Sends the request straight through the dispatcher, past the scanner and its button.
    const auto ask = [&] {
        const LivingWorldActivateChoiceNodeForTutorialRequest request;
        return Game.Ended(Game.Get<ServerDispatcher>()->Send(request)).Result().Data;
    };
    const auto reply = ask();
    ASSERT_EQ(reply->ActivatedChoiceNodeUids.size(), 1u);
    EXPECT_TRUE(OrEmpty(reply->DeltaResources).empty());
    // Asking again succeeds but activates nothing.
    EXPECT_TRUE(ask()->ActivatedChoiceNodeUids.empty());

    // A fresh start shows that the choice is kept by the server and not just in the reply.
    Game.Start();
    OpenMap(Game);
    ASSERT_EQ(Shown().size(), 1u);
    EXPECT_EQ(Shown().front()->Model->Uid(), reply->ActivatedChoiceNodeUids.front());
}

TEST_F(Scanner, AChoiceThatIsWonLeavesTheMapAndTheNextOfItsSideIsHarder) {
    TapOnMap(Game, Find());
    Player().WaitFor("ChoiceNodeView");
    Player().Wait(1);
    Player().SavePicture("campaign/choice");
    Player().Tap("ChoiceNodeView/Hero/Select");
    Player().Tap("Recommend");
    Player().Tap("PreBattleView/Main");
    WinBattle(Game);
    LeaveResults(Game);
    WaitForMap(Game);
    // Has to be checked before the wait below: on return the won choice is still shown, and then
    // it goes.
    EXPECT_EQ(Shown().size(), 1u);
    Player().WaitUntil("it has gone", [&] { return Shown().empty(); });
    EXPECT_TRUE(Player().Sees("ScannerView/Scan"));
    EXPECT_EQ(Game.OnClient(), Game.OnServer());
    EXPECT_EQ(Game.Get<QuestsModel>()->AllQuestModelsById()["lifetime-stars"]->Progress().GetPoints(), 0)
        << "a choice shows no stars";

    // The hero side was won, so only its multiplier rises above 1 in the next choice; the villain
    // side stays at 1.
    const auto next = World().GetNode(Find());
    EXPECT_GT(next->GetMission("mission-incident-hero")->GetDifficultyMultiplier(), 1);
    EXPECT_EQ(next->GetMission("mission-incident-villain")->GetDifficultyMultiplier(), 1);
}

TEST_F(Scanner, AMissionThatIsSlowToStartStaysWhenThePlayerGoesBackMeanwhile) {
    TapOnMap(Game, Find());
    Player().WaitFor("ChoiceNodeView");
    Player().Wait(1);
    // Set just before Select, so that Back comes while the way to the team screen is still under
    // way.
    Game.DelayNavigation();
    Player().Tap("ChoiceNodeView/Hero/Select");
    Player().Back();
    // Serves as the check: the team screen must still be there to offer this button.
    Player().Tap("Recommend");
}

TEST_F(Scanner, AChoiceThatIsOverSaysSoAndCostsNothing) {
    TapOnMap(Game, Find());
    Player().WaitFor("ChoiceNodeView");
    // The text closes a markup tag right before the price, hence the bracket before the 6.
    EXPECT_THAT(Player().TextOf("ChoiceNodeView/Hero/Select"), testing::EndsWith(">6"));
    Player().Tap("ChoiceNodeView/Hero/Select");
    Player().Tap("Recommend");
    const std::int64_t energy = Game.Amount("energy");
    Game.PassTime(std::chrono::hours(4));
    Player().Tap("PreBattleView/Main");
    Player().WaitUntil("it is told", [&] { return !Game.Popups.Modals.empty(); });
    EXPECT_EQ(Game.Popups.Modals.back().Title, "This is over");
    // Not an equality, because the amount may grow during the four hours; it just must not have
    // fallen.
    EXPECT_GE(Game.Amount("energy"), energy);
    EXPECT_FALSE(Game.TakeErrors().empty());
}

TEST_F(Scanner, ASwitchOfLocationAfterBackingOutOfAChoiceShowsTheMapsButtons) {
    TapOnMap(Game, Find());
    Player().Tap("ChoiceNodeView/Villain/Select");
    Player().WaitFor("PreBattleView/Main");
    Player().Wait(1);
    EXPECT_EQ(Player().TextOf("PreBattleView/Restrictions"), "Only non-Hero characters");
    EXPECT_FALSE(Player().Sees("Restrictions/Check")) << "nobody has been chosen";
    Player().SavePicture("campaign/villains-choice");
    Player().Back();
    Player().WaitUntilGone("PreBattleView");
    Player().Wait(0.5);
    // The choice still lies over the map, so the map's buttons stay hidden until the second step
    // back.
    EXPECT_FALSE(Player().Sees("ScannerView/Scan"));
    Player().Back();
    Player().WaitUntilGone("ChoiceNodeView");

    Player().Tap("LivingWorldView/Locations");
    Player().Wait(0.5);
    Player().Tap("LocationSelectorView/Dot-map-verrowick");
    Player().WaitUntilGone("LocationSelectorView");
    WaitForMap(Game);
    EXPECT_TRUE(Player().Sees("ScannerView/Scan"));
    EXPECT_TRUE(Player().Sees("LivingWorldView/Locations"));
    EXPECT_EQ(Shown().size(), 1u);
}

TEST_F(Scanner, WhatIsTappedAtOnceIsLeftOneByOne) {
    const Ref<GameObject> choice = FindObject(Find());
    // Worked out while the map is in plain view, because the two taps that follow must come
    // without a pause.
    const Vector2 place =
        FindComponent<CameraService>()->GetMapObjectScreenSpacePosition(*choice->GetTransform());
    Player().Tap("LivingWorldView/Locations");
    Player().TapAt(place);
    Player().WaitFor("ChoiceNodeView");
    Player().Wait(1);
    // The choice lies on top and goes first; the location selector below it must then still be
    // open.
    Player().Back();
    Player().WaitUntilGone("ChoiceNodeView");
    Player().WaitFor("LocationSelectorView");
    Player().Back();
    Player().WaitUntilGone("LocationSelectorView");
    Player().WaitFor("ScannerView/Scan");
}

}  // namespace

}  // namespace Havrel
