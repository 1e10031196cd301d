/*
 * Checks how the town's camera answers drags, window sizes and popups, and how its buildings open
 * and show news. Most checks compare the camera's x with the edge it may reach. Where a building
 * needs news, the server's state is changed between two starts.
 */
#include <gmock/gmock.h>

#include "engine/application/Screen.h"
#include "engine/objects/FindObjects.h"
#include "game/shell/home/hub/MainHubScene.h"
#include "tests/app/kit/SetPlayerLevel.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

struct Hub : Resident {
    float CameraX() { return FindComponent<MainHubScene>()->Camera().GetTransform()->Position().X; }

    // How far the camera gets to either side of 0 in a window 1080 wide.
    static constexpr float Edge = 5.4f;
};

TEST_F(Hub, TheTownFollowsTheFingerAndGlidesToItsEdgeWithoutOpeningABuilding) {
    StartAtLevel(5);
    Play().WaitFor("MainHubView/Billboard");
    Picture("home/town");
    EXPECT_NEAR(CameraX(), -Edge, 0.01);

    const float before = Play().CenterOf("MainHubView/Mail").X;
    Play().Drag("MainHubView/Mail", {-60, 0}, 2);
    EXPECT_NEAR(Play().CenterOf("MainHubView/Mail").X, before - 60, 8);
    // A fling: 250 in 0.08 seconds. The sixty frames stepped with 0 must not end the glide, which
    // still has to reach the far edge.
    Play().Drag("MainHubView/Mail", {-250, 0}, 0.08);
    for (int frame = 0; frame < 60; ++frame)
        Game.Frames().Step(0);
    Play().Wait(2);
    EXPECT_NEAR(CameraX(), Edge, 0.01);
    EXPECT_EQ(Views().back(), "MainHubView");
    Picture("home/square");
}

TEST_F(Hub, ABuildingHasNewsOnceItIsOpen) {
    Game.Start();
    Play().WaitFor("MainHubView/BattlePass");
    EXPECT_FALSE(Play().Sees("MainHubView/BattlePass/Banner"));
    OnServer([](StandIn::Call& call) { SetPlayerLevel(call, 3); });
    Game.Start();
    Play().WaitFor("MainHubView/BattlePass/Banner");
}

TEST_F(Hub, ABuildingOpensByItsNameToo) {
    Game.Start();
    Play().Tap("MainHubView/Mail/Sign");
    Play().WaitFor("MailBoxView");
}

TEST_F(Hub, TheTownFillsAWindowThatIsResized) {
    Game.Start();
    Play().WaitFor("MainHubView/Mail");
    // The view's left border stays at -10.8. With edge as half the view's width, the camera stands
    // at 5.4 - 10.8 = -5.4, then at 9.6 - 10.8 = -1.2, and back again.
    for (const auto [width, edge] : {std::pair{1080, 5.4f}, {1920, 9.6f}, {1080, 5.4f}}) {
        Screen::SetSize(width, 1920);
        Play().Step(2);
        EXPECT_NEAR(CameraX(), edge - 2 * Edge, 0.01) << width;
    }
}

TEST_F(Hub, UnderAPopupTheTownStandsStill) {
    Game.Start();
    Play().Back();
    Play().WaitFor("ModalTwoChoicesOverloadingPopupView");
    Play().DragFrom(Play().CenterOf("MainHubView/Mail"), {-200, 0});
    EXPECT_NEAR(CameraX(), -Edge, 0.01);
}

}  // namespace
}  // namespace Havrel
