/*
 * Plays the intro cinematic inside a running test game and checks when its end callback fires,
 * whether the screen is kept awake and what gets tracked. The fixture starts the game and opens
 * the cinematic before each test body, so a test begins with the view already up. The end callback
 * adds one to a counter, which the tests compare after waits, skips and a second bootstrap.
 */
#include <gmock/gmock.h>

#include "engine/application/Application.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/ui/cinematics/IntroCinematicHandler.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

class IntroCinematic : public testing::Test, public Trackable {
protected:
    void SetUp() override {
        Game.Start();
        ShowIntro();
    }
    void ShowIntro() {
        const auto intro = Game.Get<NavigationManager>()->ShowPopup<IntroCinematicHandler>(nullptr);
        intro->Initialize(AppContext::Binder(), {}, {this, [this] { ++Ends; }}, {});
        intro->Play();
        Game.Play().WaitFor("IntroCinematicView");
    }

    TestGame Game;
    int Ends = 0;
};

TEST_F(IntroCinematic, PlaysToItsEndWhateverTheBackKeySays) {
    Game.Play().Wait(3);
    Game.Play().Back();
    Game.Play().Wait(2);
    Game.Play().SavePicture("cinematics/intro");
    EXPECT_EQ(Ends, 0);
    EXPECT_TRUE(Application::Options().KeepsScreenAwake);

    // About 5 s have passed with no end; 3.5 s more make 8.5 s, so the end has to fall between
    // those two marks.
    Game.Play().Wait(3.5);
    EXPECT_EQ(Ends, 1);
    EXPECT_FALSE(Game.Play().Sees("IntroCinematicView"));
    EXPECT_FALSE(Application::Options().KeepsScreenAwake);
}

TEST_F(IntroCinematic, EndsOnceWhenItIsSkippedWhileItFadesIn) {
    Game.Play().Tap("IntroCinematicView/Skip");
    Game.Play().Wait(1.5);
    EXPECT_EQ(Ends, 1);
    // Waits well past the natural end, which a skipped playback must not report a second time.
    Game.Play().Wait(15);
    EXPECT_EQ(Ends, 1);
}

TEST_F(IntroCinematic, ReportsInWhichAttemptToStartItWasPlayed) {
    Game.Play().Tap("IntroCinematicView/Skip");
    Game.Play().Wait(2);
    Game.StartUp().ReBootstrap();
    Game.WaitUntilStarted();
    // SetUp ran before the second bootstrap, so the intro has to be shown again by hand.
    ShowIntro();
    Game.Play().Tap("IntroCinematicView/Skip");
    Game.Play().Wait(2);
    std::vector<LooseValue> attempts;
    for (const auto& event : Game.TakeTrackedEvents()) {
        const LooseValue& data = event["customData"];
        if (event.Name == "GameCustom" && data["bootstrap_step_name"] == "intro video played")
            attempts.push_back(data["bootstrap_attempt_nb"]);
    }
    EXPECT_THAT(attempts, testing::ElementsAre("1", "2"));
}

}  // namespace

}  // namespace Havrel
