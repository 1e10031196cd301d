// A newcomer who taps about between the steps of the first tutorial, and then does what it asks. Where it
// says no more, he closes one thing after the other, which leads him to the town. NEWCOMER_SEED and
// NEWCOMER_TAPS in the environment make another run, or a hastier one.

#include <gtest/gtest.h>

#include "data/constants/StaticDataUids.h"
#include "engine/objects/FindObjects.h"
#include "engine/ui/input/HitTest.h"
#include "models/tutorial/TutorialModel.h"
#include "support/text/Numbers.h"
#include "tests/app/kit/PlayTutorial.h"
#include "tests/app/kit/WildPlayer.h"
#include "tests/engine/kit/ElementPath.h"

namespace Havrel {
namespace {

/// The foremost first.
constexpr std::string_view WaysBack[] = {"/Close", "/Home", "/Tabs/MainHub"};

int Setting(const char* name, int usual) {
    const char* const text = std::getenv(name);
    return text ? TryParse<int>(text).value() : usual;
}

struct HastyNewcomer : testing::Test, TestGame {
    bool IsThrough() { return Get<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain); }

    /// False when it says nothing.
    bool FollowToTheNextStep() {
        const auto begun = Get<TutorialModel>()->GetCurrentTutorialStep();
        try {
            FollowTutorial(*this, [&] {
                return IsThrough() || Get<TutorialModel>()->GetCurrentTutorialStep() != begun;
            });
            return true;
        } catch (const std::exception&) {
            return false;
        }
    }

    void CloseSomething() {
        for (const std::string_view way : WaysBack) {
            for (IPointerHandler* const handler : FindComponents<IPointerHandler>()) {
                const auto& component = dynamic_cast<const Component&>(*handler);
                const RectTransform* const rect = component.GetRectTransform();
                if (!rect || !PathOf(*component.GetGameObject()).ends_with(way)) continue;
                const Vector2 point = rect->LocalToScreen(rect->LocalRect().Center());
                const GameObject* const hit = HitTest(point);
                if (!hit || !hit->GetTransform()->IsChildOf(rect)) continue;
                Play().TapAt(point);
                return Play().Wait(2);
            }
        }
        // Beside what is open
        Play().TapAt({8, 700});
        Play().Wait(2);
    }
};

TEST_F(HastyNewcomer, IsLedOnFromWhereverHeHasStrayed) {
    SkipsTutorials = false;
    ShowsShellPopups = true;
    Start();
    ScriptsPopups = false;
    Start();
    WildPlayer player(*this, Setting("NEWCOMER_SEED", 8), false);
    while (!IsThrough()) {
        for (int taps = 0; taps < Setting("NEWCOMER_TAPS", 12); ++taps)
            player.Act();
        if (!Frames().IsRunning()) Start();
        for (int tries = 0; !FollowToTheNextStep(); ++tries) {
            ASSERT_LT(tries, 10) << player.LastActions()
                                 << "\nPicture: " << Play().SavePicture("failed/hasty-newcomer");
            CloseSomething();
        }
    }
}

}  // namespace
}  // namespace Havrel
