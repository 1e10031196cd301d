/*
 * Checks the screen that reveals characters one after another. Show starts the game and hands a
 * list of names to the navigation, together with a callback that counts in TimesLeft how often a
 * reveal has been left. The tests cover stepping and skipping, a second request during the first,
 * and an empty list.
 */
#include <gtest/gtest.h>

#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {

namespace {

class Reveal : public testing::Test, public TestGame {
protected:
    void Show(std::vector<std::string> characters) {
        Start();
        AHomeContext::TryGet<IHomeNavigationController>()->GoToCharacterReveal(std::move(characters),
                                                                               [this] { ++TimesLeft; });
    }

    int TimesLeft = 0;
};

TEST_F(Reveal, StepsThroughItsCharactersAndOffersTheWayOutOnTheLast) {
    // The name in the middle belongs to no character. It is passed over at the cost of one error,
    // so a single Continue leads from Quillet to Nimmet.
    Show({"quillet", "nobody", "nimmet"});
    const auto hubCamera = Get<CanvasManager>()->CurrentCamera();
    Play().WaitFor("CharacterRevealView/Name");
    EXPECT_EQ(Play().TextOf("CharacterRevealView/Name"), "Quillet");
    EXPECT_FALSE(Play().Sees("BottomNavigationBarView"));
    Play().Tap("CharacterRevealView/Continue");
    Play().WaitFor("CharacterRevealView/Name");
    Play().Wait(1.5);
    Play().SavePicture("reveal/last");
    EXPECT_EQ(TakeErrors().size(), 1u);
    EXPECT_EQ(Play().TextOf("CharacterRevealView/Name"), "Nimmet");
    EXPECT_FALSE(Play().Sees("CharacterRevealView/Continue"));
    EXPECT_FALSE(Play().Sees("TopBarView")) << "it has nothing to show";

    Play().Back();
    Play().WaitUntilGone("CharacterRevealView");
    EXPECT_EQ(TimesLeft, 1);
    // Leaving must give back the camera that was current before the reveal, along with both bars.
    EXPECT_EQ(Get<CanvasManager>()->CurrentCamera(), hubCamera);
    EXPECT_TRUE(Play().Sees("BottomNavigationBarView"));
    EXPECT_TRUE(Play().Sees("TopBarView"));
}

TEST_F(Reveal, ATapDuringTheBuildUpSkipsOnlyThat) {
    Show({"nimmet", "quillet"});
    Play().WaitFor("CharacterRevealView");
    // Half a second in, the name is still hidden, so the tap lands in the build-up. It must bring
    // up Nimmet's name and not move on to Quillet.
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("CharacterRevealView/Name"));
    Play().TapAt(Play().CenterOf("CharacterRevealView"));
    Play().WaitFor("CharacterRevealView/Name");
    EXPECT_EQ(Play().TextOf("CharacterRevealView/Name"), "Nimmet");
}

TEST_F(Reveal, OneThatComesMeanwhileFollowsIt) {
    Show({"quillet"});
    AHomeContext::TryGet<IHomeNavigationController>()->GoToCharacterReveal({"nimmet"},
                                                                           [this] { ++TimesLeft; });
    for (const std::string name : {"Quillet", "Nimmet"}) {
        // Both reveals use the same view and path, so only the text tells which of them is
        // showing.
        Play().WaitUntil(name + " is shown", [&] {
            constexpr auto Shown = "CharacterRevealView/Name";
            return Play().Sees(Shown) && Play().TextOf(Shown) == name;
        });
        Play().Wait(1.5);
        Play().Back();
    }
    Play().WaitUntil("both have been left", [&] { return TimesLeft == 2; });
}

TEST_F(Reveal, OfNobodyEndsAtOnce) {
    // With nothing to reveal the callback still has to come, or the caller would wait forever.
    Show({});
    Play().WaitUntil("it has been left", [&] { return TimesLeft == 1; });
    EXPECT_FALSE(Play().Sees("CharacterRevealView"));
}

}  // namespace

}  // namespace Havrel
