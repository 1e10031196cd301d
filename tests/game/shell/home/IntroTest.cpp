/*
 * Plays a new player's way from the tutorial through the film into the hub, with tutorials and
 * shell popups switched on before the start.
 */
#include <gtest/gtest.h>

#include "game/shell/home/CinematicContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "tests/app/kit/PlayTutorial.h"
#include "tests/app/kit/TestGame.h"
#include "tests/engine/kit/Driver.h"

namespace Havrel {
namespace {

TEST(Intro, TheFilmFollowsTheFirstBattleAndTheHubStaysCoveredUntilTheStoryShows) {
    TestGame game;
    game.SkipsTutorials = false;
    game.ShowsShellPopups = true;
    game.Start();
    FollowTutorial(game, [] { return AppContext::Binder()->ContainChildContext<CinematicContext>(); });
    game.Play().WaitFor("IntroCinematicView");
    EXPECT_FALSE(AHomeContext::Current());

    // Taken before the skip, so that the wait watches the same cover throughout.
    const GameObject& cover = *game.Get<NavigationManager>()->GetTransitionView().GetGameObject();
    game.Play().Tap("IntroCinematicView/Skip");
    game.Play().WaitUntil("home is uncovered",
                          [&] { return AHomeContext::Current() && !cover.IsActiveSelf(); });
    // Asked without any further wait: the story has to be there at the moment the cover goes.
    EXPECT_TRUE(game.Play().Sees("NarrativeSequenceView"));
}

}  // namespace
}  // namespace Havrel
