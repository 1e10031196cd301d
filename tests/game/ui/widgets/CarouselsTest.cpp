/*
 * Tests an endless row of cards and a carousel of pages, using drags, taps, delays and changes of
 * the window size. The two helpers build them and record each reported selection or page index in
 * the fixture, so one list can cover several actions or carousels. Positions are compared with
 * 540, the middle of a screen 1080 wide, after some frames have let the layout settle.
 */
#include <gmock/gmock.h>

#include "engine/application/Screen.h"
#include "game/ui/widgets/carousels/CarouselComponent.h"
#include "game/ui/widgets/carousels/InfiniteCarousel.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

class Carousels : public testing::Test, public Stage {
protected:
    InfiniteCarousel& ShowEndless(std::vector<std::string> uids, float width) {
        auto& carousel = *Show([&](const Node::Box& ui) {
                              const auto row = ui.Screen().Add<InfiniteCarousel>().Height(400);
                              for (const std::string& uid : uids)
                                  row.Card(uid).Width(width);
                          }).GetComponentInChildren<InfiniteCarousel>();
        carousel.SetElements(uids);
        // The handler is added after the elements are set, so the records begin with what a test
        // does next, such as setting the first position.
        carousel.SelectedElementChanged += [this](const std::string& uid) { Selected.push_back(uid); };
        return carousel;
    }

    // One page is added for each entry. An empty delay stands for a page that doesn't turn by
    // itself.
    CarouselComponent& ShowPages(std::vector<std::optional<float>> delays) {
        auto& carousel = Show<CarouselComponent>();
        for (const auto delay : delays)
            carousel.AddElement(*GameObject::CreateRect("Page"), delay);
        carousel.IndexChange += [this](int, int index) { Turns.push_back(index); };
        Step();
        return carousel;
    }

    std::vector<std::string> Selected;
    std::vector<int> Turns;
};

TEST_F(Carousels, AnEndlessRowReportsItsFirstElementHoweverFewThereAre) {
    for (const auto& uids : std::vector<std::vector<std::string>>{{"a"}, {"b", "c"}, {"d", "e", "f"}}) {
        ShowEndless(uids, 1016).SetInitialPosition(static_cast<int>(uids.size()) - 1);
        Player.Step(3);
        EXPECT_NEAR(Player.CenterOf(uids.back()).X, 540, 0.5);
    }
    // Selected runs on through the three rows, and each adds its last element, the one it was
    // started at.
    EXPECT_THAT(Selected, ElementsAre("a", "c", "f"));
}

TEST_F(Carousels, SwipesGoRoundAndRound) {
    InfiniteCarousel& carousel = ShowEndless({"a", "b", "c"}, 700);
    carousel.SetInitialPosition(0);
    Step();
    // A drag to the left goes forward and one to the right goes back. From a this gives b, c and a
    // again across the end, then c across the start.
    for (const auto& [way, expected] : {std::pair(-120.f, "b"), {-120.f, "c"}, {-120.f, "a"}, {120.f, "c"}}) {
        Player.DragFrom({540, 1700}, {way, 0});
        Player.Wait(1.5);
        EXPECT_EQ(carousel.SelectedElement()->Uid, expected);
        EXPECT_NEAR(Player.CenterOf(expected).X, 540, 0.5);
    }
    carousel.ScrollTo(1);
    Player.Wait(1);
    // The starting position and the scroll from code are reported just like the four swipes.
    EXPECT_THAT(Selected, ElementsAre("a", "b", "c", "a", "c", "b"));
}

TEST_F(Carousels, AnEndlessRowLeavesNoHoleInAWideWindow) {
    InfiniteCarousel& carousel = ShowEndless({"a", "b", "c"}, 700);
    carousel.SetInitialPosition(0);
    Player.Step(3);
    Screen::SetSize(3840, 1920);
    Player.Step(3);
    EXPECT_NEAR(Player.CenterOf("a").X, 1920, 0.5);
    const float left = Player.CenterOf("c").X;
    const float right = Player.CenterOf("b").X;
    EXPECT_NEAR(1920 - left, right - 1920, 0.5);
    // Three cards of 700 can't fill a window of 3840. The neighbours must stand more than 3700
    // apart, so the cards have to grow with the window, and they return to 700 once it is narrow
    // again.
    EXPECT_GT(right - left, 3700);
    Screen::SetSize(1080, 1920);
    Player.Step(3);
    EXPECT_NEAR(Player.CenterOf("a").X, 540, 0.5);
    EXPECT_NEAR(Player.Get("a").GetRectTransform()->Size().X, 700, 0.5);

    // Its view shows others on the same cards.
    Screen::SetSize(3840, 1920);
    Player.Step(3);
    // The elements are exchanged while the cards are widened. That width must not be taken for
    // their own, so 700 is expected again afterwards.
    carousel.SetElements(std::vector<std::string>{"d", "e", "f"});
    Screen::SetSize(1080, 1920);
    Player.Step(3);
    EXPECT_NEAR(Player.Get("a").GetRectTransform()->Size().X, 700, 0.5);
}

TEST_F(Carousels, APageTurnsOnlyForALongDragAndNotBeyondTheLast) {
    ShowPages({{}, {}});
    // A drag of 100 is too short and the first page comes back. The first drag of 220 turns to the
    // second page, and the next one has nowhere to go, so a single turn is recorded.
    for (const float way : {-100.f, -220.f, -220.f}) {
        Player.DragFrom({540, 960}, {way, 0});
        Player.Wait(0.5);
        EXPECT_NEAR(Player.CenterOf(way > -200 ? "Page[0]" : "Page[1]").X, 540, 0.5);
    }
    EXPECT_THAT(Turns, ElementsAre(1));
    EXPECT_FALSE(Player.Sees("Right"));
    Player.Tap("Left");
    EXPECT_THAT(Turns, ElementsAre(1, 0));
}

TEST_F(Carousels, APageWithADelayTurnsByItself) {
    CarouselComponent& carousel = ShowPages({3, {}});
    carousel.SetIndex(0);
    // The delay of the first page is 3 seconds, so just before that only the call to SetIndex has
    // been reported.
    Player.Wait(2.9);
    EXPECT_THAT(Turns, ElementsAre(0));
    // Seven more seconds would allow further turns, but the second page has no delay and the
    // carousel rests there.
    Player.Wait(7);
    EXPECT_THAT(Turns, ElementsAre(0, 1));
    EXPECT_TRUE(Player.Sees("CarouselDot[1]/Activated"));
    EXPECT_EQ(carousel.Clear().size(), 2u);
    EXPECT_FALSE(Player.Sees("CarouselDot"));
}

}  // namespace
}  // namespace Havrel
