/*
 * Wins missions automatically from the mission popup and follows what that costs in energy, wins
 * and refreshes. The Wins fixture opens mission-docks-1 with four wins left, Choose sets the
 * number on the panel, and Skip also confirms and waits for the reward. Replies are held to place
 * a second tap, a change of screen or another panel between command and answer. The last test
 * calls the price calculation directly, without a map.
 */
#include <gtest/gtest.h>
#include <utility>

#include "data/LivingWorldConfig.h"
#include "data/LivingWorldRefreshWinsResponse.h"
#include "data/MissionState.h"
#include "engine/window/Window.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "support/time/WallClock.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/TestGame.h"
#include "tests/backend/services/SentCommand.h"
#include "tests/game/features/campaign/MapTest.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;

const std::string AutoWin = "hv.livingWorld.autoWin";
const std::string Refresh = "hv.livingWorld.refreshWins";

class Wins : public MapTest {
protected:
    /// The first mission, with three stars and four of its five wins left.
    void SetUp() override {
        OpenBefore("mission-docks-2", {{"energy", 200}, {"gems", 500}});
        OpenFirstMission();
    }

    // Apart from SetUp, so that a test can come back to the same popup after it has left the map
    // and opened it again.
    void OpenFirstMission() {
        OpenChapter(Game, "node-docks");
        OpenMission("mission-docks-1");
    }

    // The panel starts at one win, so More is tapped once less than the number wanted: four times
    // for five wins, never for one.
    void Choose(int wins) {
        TapOnPopup("AutoWin");
        for (int more = 1; more < wins; ++more)
            Player().Tap("AutoWinPanel/More");
    }

    // Returns with the reward panel still open; the caller has to go back before it can use the
    // popup.
    void Skip(int wins) {
        Choose(wins);
        Player().Tap("AutoWinPanel/Confirm");
        Player().WaitFor("AutoWinPanel/RewardComponent");
    }

    std::string OnPopup(std::string_view part) { return std::string(Popup) + "/" + std::string(part); }
};

TEST_F(Wins, ADoubleClickOpensThePanelAndLeavesItOpen) {
    Player().Wait(1);
    // The place is kept, because the second tap must land on the same point even when the panel
    // already covers the button.
    const Vector2 button = Player().CenterOf(OnPopup("AutoWin"));
    Player().TapAt(button);
    Player().Wait(0.15);
    Player().TapAt(button);
    Player().Wait(1);
    EXPECT_TRUE(Player().Sees("AutoWinPanel/Confirm"));
}

TEST_F(Wins, AutoWinsCostEnergyAndStayUsedUp) {
    const std::int64_t credits = Game.Amount("credits");
    Choose(2);
    // Two wins at 6 energy each.
    EXPECT_THAT(Player().TextOf("AutoWinPanel/Confirm"), testing::EndsWith("12"));
    Game.Server.Faults.Hold(AutoWin);
    Player().Tap("AutoWinPanel/Confirm");
    // The reply is held, so this second tap falls into the time of waiting; just one command may
    // be sent.
    Player().Tap("AutoWinPanel/Confirm");
    Game.Server.Faults.Release(AutoWin);
    Player().WaitFor("AutoWinPanel/RewardComponent");
    Player().Wait(1.5);
    Player().SavePicture("campaign/auto-win");
    EXPECT_EQ(Sent(AutoWin), 1u);
    // 200 less the 12 that the panel named. Credits rise by 200 for each of the two wins.
    EXPECT_EQ(Game.Amount("energy"), 188);
    EXPECT_EQ(Game.Amount("credits"), credits + 400);

    // The first step back closes only the panel.
    Player().Back();
    Player().WaitUntilGone("AutoWinPanel");
    WaitForText(OnPopup("Wins"), "2/5");
    Player().Back();
    Player().WaitUntilGone(Popup);
    Player().Back();
    // Leaving the map and opening it again shows that the count of 2 out of 5 does not live in the
    // popup alone.
    LeaveMap();
    OpenMap(Game);
    OpenFirstMission();
    WaitForText(OnPopup("Wins"), "2/5");
}

TEST_F(Wins, EachRefreshCostsMoreAndTimeBringsWinsBackForNothing) {
    // Not by the player's amount, to which new levels add meanwhile.
    std::int64_t paid = 0;
    // The change in the reply is negative for what is spent, so its sign is turned. The handler
    // writes to a local variable, so the replies have to arrive within this test.
    Game.Get<ServerDispatcher>()->OnResponse<LivingWorldRefreshWinsResponse>() +=
        {this,
         [&](const LivingWorldRefreshWinsResponse& reply) { paid = -reply.DeltaResources->begin()->second; }};
    int wins = 4;
    // The price climbs along the list and then stays at its last entry. With the five wins after
    // the loop, 4 + 5 + 5 + 5 + 5 = 24 wins take 144 of the 200 energy.
    for (const int price : {10, 20, 40, 40}) {
        // Uses up the four wins left at first, and five in each later round, since a refresh fills
        // them up.
        Skip(std::exchange(wins, 5));
        Player().Back();
        WaitForText(OnPopup("RefreshWins"), std::to_string(price));
        // Without wins the mission cannot be started either.
        EXPECT_FALSE(Player().Sees(OnPopup("Start")));
        Game.Server.Faults.Hold(Refresh);
        TapOnPopup("RefreshWins");
        Player().Tap("ConfirmPurchasePopupView/Confirm");
        Game.Server.Faults.Release(Refresh);
        WaitForText(OnPopup("Wins"), "5/5");
        EXPECT_EQ(paid, price);
    }

    Skip(5);
    Player().Back();
    WaitForText(OnPopup("Countdown"), "19h");
    Player().SavePicture("campaign/no-wins");
    Game.PassTime(24h);
    WaitForText(OnPopup("Wins"), "5/5");
    // Four refreshes were paid for in the loop; the one that time brought needed no such command.
    EXPECT_EQ(Sent(Refresh), 4u);
}

TEST_F(Wins, AReplyThatComesAfterTheMapHasClosedStillCounts) {
    Choose(1);
    Game.Server.Faults.Hold(AutoWin);
    Player().Tap("AutoWinPanel/Confirm");
    // Closes the map while the reply is still held, so the answer finds neither panel nor popup.
    AHomeContext::TryGet<IHomeNavigationController>()->SwitchContext(ContextId::MainHub);
    Player().WaitFor("MainHubView");
    Game.Server.Faults.Release(AutoWin);
    // One win at 6 energy: 200 becomes 194, and the wins go from 4 to 3.
    Player().WaitUntil("the energy is spent", [&] { return Game.Amount("energy") == 194; });

    OpenMap(Game);
    OpenFirstMission();
    WaitForText(OnPopup("Wins"), "3/5");
}

TEST_F(MapTest, AutoWinSaysWhatItTakesWhileAMissionHasNotThreeStars) {
    // The game stands right before this mission, so it is open but has no stars yet.
    OpenBefore("mission-docks-2");
    OpenChapter(Game, "node-docks");
    OpenMission("mission-docks-2");
    TapOnPopup("AutoWin");
    WaitForText("FloatingNotificationObject", "Earn three stars first");
    EXPECT_FALSE(Player().Sees("AutoWinPanel"));
    Player().SavePicture("campaign/auto-win-locked");
}

TEST_F(MapTest, ALateAutoWinLeavesThePanelOfAnotherMissionAlone) {
    OpenBefore("mission-docks-3", {{"energy", 200}});
    OpenChapter(Game, "node-docks");
    OpenMission("mission-docks-1");
    TapOnPopup("AutoWin");
    Game.Server.Faults.Hold(AutoWin);
    Player().Tap("AutoWinPanel/Confirm");
    // Puts the panel of mission-docks-2 in place of the one whose reply is under way.
    Game.Get<EventBus>()->Publish(
        OpenAutoWinViewEvent{World().CurrentNode->GetMission("mission-docks-2"), MissionDifficulty::Normal});
    Game.Server.Faults.Release(AutoWin);
    // The reply still counts for mission-docks-1, whose popup goes from 4 to 3, but its reward
    // must not show in the other panel.
    WaitForText(std::string(Popup) + "/Wins", "3/5");
    Player().Wait(0.5);
    EXPECT_FALSE(Player().Sees("AutoWinPanel/RewardComponent"));
}

TEST(WinRefreshCost, ClimbsUntilItsWindowIsOver) {
    constexpr std::int64_t Now = TestGame::StartOfTime;
    // Sixty minutes in milliseconds, to match WinRefreshMinutes below.
    constexpr std::int64_t Window = 60 * 60'000;
    const SimulatedDate date(Now);
    LivingWorldConfig config;
    config.WinRefreshMinutes = 60;
    // Without a list of prices there is no price, which is not the same as a price of zero.
    EXPECT_EQ(LivingWorldService::GetWinRefreshCost({}, config), std::nullopt);

    config.WinRefreshCost = {10, 20, 40};
    // The number of refreshes picks the price, held within the list: 1 gives 20, 5 gives the last
    // entry, 40, and -1 gives the first, 10. The window includes its end: exactly 60 minutes after
    // the first refresh it is still 40, one millisecond later 10 again.
    const struct {
        std::optional<std::int64_t> First;
        int Refreshes;
        int Price;
    } cases[] = {{std::nullopt, 0, 10},     {Now, 1, 20}, {Now, 5, 40}, {Now - Window, 4, 40},
                 {Now - Window - 1, 4, 10}, {Now, -1, 10}};
    for (const auto& [first, refreshes, price] : cases) {
        MissionState state;
        state.FirstRefreshTimestamp = first;
        state.NbRefreshSinceFirstRefresh = refreshes;
        EXPECT_EQ(LivingWorldService::GetWinRefreshCost(state, config), price) << refreshes;
    }
}

}  // namespace

}  // namespace Havrel
