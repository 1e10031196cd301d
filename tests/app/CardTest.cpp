// Screens as a graphics card draws them, beside the same screens drawn by the processor. It takes a display,
// and drivers that a leak check complains of: app/CMakeLists.txt runs it by itself.

#include <SDL2/SDL.h>
#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/application/Screen.h"
#include "engine/drawing/FramePainter.h"
#include "engine/drawing/Rasterize.h"
#include "engine/window/Presenter.h"
#include "tests/app/Tourist.h"

namespace Havrel {
namespace {

/// Any that has a driver, also one that Mesa pretends.
class Card {
public:
    Card() {
        SDL_Init(SDL_INIT_VIDEO);
        SDL_Window* const window = SDL_CreateWindow("Test", 0, 0, Screen::Width(), Screen::Height(), 0);
        if (!window) return;
        _presenter.emplace(window, Presenter::Cards::Any);
        _renderer = SDL_GetRenderer(window);
    }
    ~Card() {
        _presenter.reset();
        SDL_Quit();
    }

    explicit operator bool() const { return _renderer; }

    Bitmap Draw(const DrawList& list) {
        _presenter->Forget();
        _presenter->Show(list);
        Bitmap picture(list.Width(), list.Height());
        EXPECT_EQ(SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, picture.Pixels().data(),
                                       picture.Width() * 4),
                  0)
            << SDL_GetError();
        return picture;
    }

private:
    std::optional<Presenter> _presenter;
    SDL_Renderer* _renderer = nullptr;
};

/// Of squares of 16 pixels, so that only what is missing or in another place counts.
int LargestDifference(Bitmap a, Bitmap b) {
    for (int i = 0; i < 4; ++i) {
        a = a.Halved();
        b = b.Halved();
    }
    int largest = 0;
    for (std::size_t i = 0; i < a.Pixels().size(); ++i) {
        for (int shift = 0; shift < 24; shift += 8) {
            const auto part = [&](const Bitmap& picture) {
                return static_cast<int>(picture.Pixels()[i] >> shift & 0xFF);
            };
            largest = std::max(largest, std::abs(part(a) - part(b)));
        }
    }
    return largest;
}

TEST(Card, DrawsScreensAsTheProcessorDoes) {
    if (!std::getenv("SDL_VIDEODRIVER")) GTEST_SKIP() << "Run the test app/card.";
    Tourist you;
    you.Prepare({}, 5);
    // Here, the town is cut at a corner of its picture.
    Screen::SetSize(531, 944);
    Card card;
    ASSERT_TRUE(card) << "There is no display.";

    const auto compare = [&](std::string_view screen) {
        you.Play().WaitFor(screen);
        you.Play().Wait(1);
        FramePainter painter;
        const DrawList& list = painter.Paint();
        Bitmap byProcessor(1, 1);
        Rasterize(list, byProcessor);
        EXPECT_LT(LargestDifference(card.Draw(list), std::move(byProcessor)), 16) << screen;
        you.GoHome();
    };
    you.GoHome();
    compare("MainHubView");
    for (const auto& [building, screen] : {std::pair{"Events", "ThematicEventView"},
                                           {"Challenges", "ChallengeEventView"},
                                           {"BattlePass", "Tier1"}}) {
        you.Enter(building);
        compare(screen);
    }
    you.Tap("TopBarView/Portrait");
    compare("PlayerProfileView");
}

}  // namespace
}  // namespace Havrel
