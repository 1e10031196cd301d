/*
 * Follows a transition through covering, loading and uncovering by the words its two callbacks
 * append to one string.
 */
#include <gmock/gmock.h>

#include "game/ui/widgets/transition/TransitionView.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

TEST(TransitionView, LoadsOnceCoveredAndTellsOnceUncoveredAlsoWhenStoppedEarly) {
    Stage stage;
    auto& transition = stage.Show<TransitionView>();
    std::string heard;
    // The comma operator appends the word and then returns an empty routine, so loading ends at
    // once.
    transition.SetOnStartLoadAction(&stage, [&] { return heard += "load ", Routine(); });
    transition.SetOnLoadDoneAction({&stage, [&] { heard += "done "; }});

    transition.SetIsDarkscreen(true);
    transition.ShowTransitionView();
    EXPECT_EQ(heard, "");
    stage.Player.Wait(2);
    EXPECT_EQ(heard, "load ");
    EXPECT_FALSE(stage.Player.Sees("Picture"));
    transition.StopTransition();
    stage.Player.Wait(1);
    EXPECT_FALSE(transition.IsActive());

    transition.ShowTransitionView();
    // Stopped before it has covered the screen, it must still load and report once more.
    transition.StopTransition();
    stage.Player.WaitFor("Picture");
    stage.Player.Wait(1);
    EXPECT_EQ(heard, "load done load done ");
}

}  // namespace
}  // namespace Havrel
