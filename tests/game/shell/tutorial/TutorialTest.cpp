#include <gmock/gmock.h>

#include "data/TutorialData.h"
#include "data/constants/StaticDataUids.h"
#include "models/tutorial/TutorialModel.h"
#include "tests/app/kit/PlayTutorial.h"

namespace Havrel {
namespace {

using namespace StaticDataUids::Tutorial;

class Tutorial : public testing::Test {
protected:
    Tutorial() {
        Game.SkipsTutorials = false;
        Game.ShowsShellPopups = true;
    }

    TutorialModel& Model() { return *Game.Get<TutorialModel>(); }
    void PlayToTheEnd(std::string_view pictures = {}) {
        FollowTutorial(
            Game, [&] { return !Model().IsInTutorial(); }, pictures);
    }

    TestGame Game;
};

TEST_F(Tutorial, ANewPlayerIsLedThroughIt) {
    Game.Start();
    PlayToTheEnd("tutorial");
    EXPECT_TRUE(Model().IsTutorialCompleted(FtueMain));
}

}  // namespace
}  // namespace Havrel
