/*
 * Tests the helpers that widgets lean on: cameras for canvases, grid and screen ratio layout,
 * wiggles, timelines, clip events and animation states. The fixture builds bare objects with New,
 * makes short timelines, and hands out Note callbacks that append to Heard, so that the order of
 * endings can be checked. Time moves only when a test steps or waits, and the waits within one
 * test add up. Results that depend on time are therefore sampled a little before or after the
 * moment in question.
 */
#include <gmock/gmock.h>

#include "data/presentation/timelines/TimelineMarkers.h"
#include "engine/application/Screen.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/ui/widgets/animation/AnimationStateController.h"
#include "game/ui/widgets/animation/LegacyAnimationHandle.h"
#include "game/ui/widgets/animation/SimpleTimelineComponent.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "game/ui/widgets/effects/WiggleTransformComponent.h"
#include "game/ui/widgets/layout/AdaptativeGridLayout.h"
#include "game/ui/widgets/layout/RatioUtil.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Helpers : public testing::Test, public Stage {
protected:
    template <class T>
    static T& New() {
        return *GameObject::Create("Thing")->AddComponent<T>();
    }

    // The soft marker sits at half the duration: a timeline of 1 s reports its soft completion at
    // 0.5 s and its end at 1 s.
    static std::shared_ptr<TimelineAsset> TimelineOf(std::string name, double seconds) {
        auto timeline = std::make_shared<TimelineAsset>();
        timeline->SetName(std::move(name));
        timeline->Duration = seconds;
        timeline->Markers.push_back(std::make_shared<SoftCompleteMarker>());
        timeline->Markers.back()->Time = seconds / 2;
        return timeline;
    }

    // Keeps the pointer and not the text, so what must outlive the callback; string literals do.
    Handler<> Note(const char* what) {
        return [this, what] { Heard.emplace_back(what); };
    }

    std::vector<std::string> Heard;
};

TEST_F(Helpers, CanvasesFollowTheCameraOnceThereIsAManager) {
    Screen::SetSize(540, 1200);
    Screen::SetSafeArea({0, 50, 540, 1050});
    const Canvas& screen = *Canvas::Of(Page());
    const Canvas& popup =
        *Show([](const Node::Box& ui) { ui.Dialog().PrimaryButton("Ok", "Ok"); }).GetComponent<Canvas>();
    Camera& usual = New<Camera>();
    Camera& other = New<Camera>();
    other.GetTransform()->SetPosition({5, 20, -8});
    other.GetTransform()->SetEulerAngles({40, 10, 0});
    CanvasManager manager(&usual);
    Provide(&manager);
    Step();
    EXPECT_EQ(screen.GetCamera(), &usual);
    EXPECT_EQ(popup.Sorting, SortingLayer::Popups);
    // The width of 540 is shown as 1080 units, a factor of 2, and the safe area is 1050 high,
    // hence 2100.
    EXPECT_NEAR(Page().Size().Y, 2100, 0.1);

    manager.SetMainCamera(&other);
    EXPECT_TRUE(popup.GetCamera() == &other && !usual.IsEnabled());
    Player.Tap("Ok");
    // The argument names the camera to give up. The current one is other, so passing usual changes
    // nothing, and only the second call goes back.
    manager.ResetToPrevious(&usual);
    EXPECT_EQ(screen.GetCamera(), &other);
    manager.ResetToPrevious(&other);
    EXPECT_TRUE(screen.GetCamera() == &usual && usual.IsEnabled() && !other.IsEnabled());

    Screen::SetSize(1000, 960);
    Player.Step(2);
    // On this wide screen the height decides: 960 becomes 1920, and the same factor of 2 turns
    // 1000 into 2000.
    EXPECT_EQ(Page().Size(), (Vector2{2000, 1920}));
}

TEST_F(Helpers, AGridHasACellForEachChild) {
    auto& grid = *GameObject::CreateRect("Grid")->AddComponent<GridLayout>();
    grid.GetRectTransform()->SetSizeDelta({60, 60});
    auto& adapter = *grid.GetGameObject()->AddComponent<AdaptativeGridLayout>();
    adapter.AdaptHorizontaly = adapter.AdaptVerticaly = true;
    // Expected sizes for one to nine children in a square of 60. Columns are added before rows:
    // two children give 60 / 2 = 30 by 60, while five need three columns and two rows, so 20 by
    // 30.
    const Vector2 cells[] = {{60, 60}, {30, 60}, {30, 30}, {30, 30}, {20, 30},
                             {20, 30}, {20, 20}, {20, 20}, {20, 20}};
    for (const Vector2 cell : cells) {
        GameObject::CreateRect("Child", grid.GetTransform());
        EXPECT_EQ(grid.CellSize(), cell) << grid.GetTransform()->ChildCount();
    }
}

TEST_F(Helpers, SideAnchorsMoveAwayOnlyOnTallScreens) {
    const Camera& camera = New<Camera>();
    Screen::SetSize(1080, 1800);
    EXPECT_EQ(RatioUtil::GetRatioFitOffset({-2, 0, 10}, camera), Vector3::Zero());
    Screen::SetSize(1080, 2400);
    // Width over height falls from 0.6 to 0.45 here. The point is pushed back by 2.5, a quarter of
    // its z of 10, and not sideways; at 0.6 it stays where it is.
    EXPECT_LT(Distance(RatioUtil::GetRatioFitOffset({-2, 0, 10}, camera), {0, 0, 2.5f}), 0.01);
}

TEST_F(Helpers, AWiggleWaitsShakesAndEndsWhereItBegan) {
    auto* const original = GameObject::CreateTemplate("Shaken")->AddComponent<WiggleTransformComponent>();
    original->GetTransform()->SetLocalPosition({4, 5, 6});
    original->Position = {.Amplitude = Vector3::One(), .Frequency = 3};
    original->Scale.Amplitude = Vector3::One();
    // The settings have to be on the template before Instantiate, since the clone is what gets
    // watched. Delay keeps it still for 0.3 s.
    original->Delay = 0.3f;
    const Transform& shaken = *Instantiate(original)->GetTransform();
    // The waits add up to 0.25, 0.55 and 1.35 s: still in the delay, shaking, and back at the
    // start. The scale has an amplitude but is given no frequency, and is expected to stay at one.
    for (const auto& [seconds, hasMoved] : {std::pair(0.25, false), {0.3, true}, {0.8, false}}) {
        Player.Wait(seconds);
        EXPECT_EQ(shaken.LocalPosition() != Vector3(4, 5, 6), hasMoved) << seconds;
        EXPECT_EQ(shaken.LocalScale(), Vector3::One());
    }
}

TEST_F(Helpers, ATimelineThatHoldsIsRefusedUntilItIsStopped) {
    auto& player = New<SimpleTimelineComponent>();
    const auto reveal = TimelineOf("Reveal", 1);
    player.StartCoroutine(player.PlayTimeline(reveal, TimelineWrap::Hold, Note("end"), Note("soft")));
    Player.Wait(1.1);
    // A held timeline still counts as playing after its end at 1 s, so the same asset yields no
    // routine and "refused" is not heard. StopTimeline frees it without calling "end" again.
    EXPECT_FALSE(player.PlayTimeline(reveal, TimelineWrap::Stop, Note("refused")));
    player.StopTimeline(*reveal);

    player.StartCoroutine(player.PlayTimeline(reveal, TimelineWrap::Loop, Note("stopped")));
    // Stopping a loop calls its end callback, which is how "stopped" gets heard although a loop
    // has no end of its own. The asset can then be played again at once.
    player.StopAllTimelines();
    player.StartCoroutine(player.PlayTimeline(reveal, TimelineWrap::Stop, Note("again")));
    Step();
    EXPECT_THAT(Heard, ElementsAre("soft", "end", "stopped"));
    Player.Wait(1.1);
    EXPECT_EQ(Heard.back(), "again");
}

TEST_F(Helpers, QueuedTimelinesPlayInTurnOnOneDirector) {
    auto& player = New<SimpleTimelineComponent>();
    for (const char* name : {"A", "A", "B"})
        player.QueueTimeline(TimelineOf(name, 1));
    player.PlayQueuedTimelines();
    // Samples fall at 0.5, 1.5, 2.5 and 3.5 s, in the middle of each timeline and once after the
    // last. Both timelines named "A" are separate assets, and each gets its full second.
    for (int i = 0; i < 4; ++i) {
        Player.Wait(0.5);
        const auto* const director = player.GetGameObject()->GetComponentInChildren<TimelineDirector>();
        Heard.push_back(director ? director->Timeline->Name() : "none");
        Player.Wait(0.5);
    }
    EXPECT_THAT(Heard, ElementsAre("A", "A", "B", "none"));
    EXPECT_EQ(player.GetTransform()->ChildCount(), 1);
}

TEST_F(Helpers, AHandleEndsItsWaitAfterTheFirstEvent) {
    auto& handle = New<LegacyAnimationHandle>();
    handle.AnimationEventTriggered += [this](const std::string& argument) { Heard.push_back(argument); };
    handle.GetGameObject()->AddComponent<ClipPlayer>()->Play(
        ClipBuilder("Hit", 1).Call(0.5f, &LegacyAnimationHandle::OnEvent, "Impact").Build());
    // The routine is driven by hand, one MoveNext per frame, to count how long it waits. The event
    // comes at half of the 1 s clip, so about 25 frames mean that the event ended the wait and not
    // the clip. The limit of 100 keeps a wait without end from hanging the test.
    Routine wait = handle.Initialize();
    int frames = 0;
    for (; wait.MoveNext() && frames < 100; ++frames)
        Step();
    EXPECT_NEAR(frames, 25, 1);
    EXPECT_THAT(Heard, ElementsAre("Impact"));
}

enum class Gate { Shut, Opening, Open, Broken };

TEST_F(Helpers, AStateTellsOfItsEndUnlessAnotherTookOver) {
    AnimationStateController<Gate> gate;
    gate.Player = &New<ClipPlayer>();
    // Three kinds of entry: a clip alone, a clip with a following state, and a state without a
    // clip. Broken is left out altogether, which gives a different error from Open's missing clip.
    gate.ClipStates = {{Gate::Shut, ClipBuilder("Shut", 1)},
                       {Gate::Opening, ClipBuilder("Opening", 1), Gate::Open},
                       {Gate::Open}};
    gate.PlayAnimation(Gate::Shut, false, Note("shut"));
    // Takes over before "Shut" has ended, so the callback of the first call is dropped and only
    // "opened" is heard.
    gate.PlayAnimation(Gate::Opening, false, Note("opened"));
    EXPECT_EQ(gate.GetNextState(), Gate::Open);
    Player.Wait(1.1);
    EXPECT_THAT(Heard, ElementsAre("opened"));
    gate.PlayAnimation(Gate::Open);
    gate.PlayAnimation(Gate::Broken);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("No clip matched with the Open"),
                                          HasSubstr("No clip state matched with the Broken")));
}

}  // namespace
}  // namespace Havrel
