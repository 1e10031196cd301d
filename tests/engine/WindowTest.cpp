/*
 * Checks how a window's events reach the game and how pictures reach the window, all on SDL's
 * dummy video driver. Tests push SDL events into the queue, WindowEvents hands them on, and in
 * most cases a step of the loop then makes them visible as input or as calls on components.
 * Drawing tests give a DrawList to a Presenter and read the window surface's pixels. The window is
 * 100 by 200, rows run from the top in SDL and from the bottom in the game.
 */
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/application/Application.h"
#include "engine/application/Screen.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/input/Input.h"
#include "engine/window/Presenter.h"
#include "engine/window/Window.h"
#include "engine/window/WindowEvents.h"
#include "support/time/WallClock.h"

namespace Ostrel {
namespace {

using namespace std::chrono_literals;

/// A window of 100 by 200 that shows nowhere.
class Windows : public testing::Test {
protected:
    // The driver must be chosen before SDL_Init reads the hint. The override priority makes it win
    // over a driver named in the environment.
    Windows() {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
        SDL_Init(SDL_INIT_VIDEO);
        Unseen = SDL_CreateWindow("Test", 0, 0, 100, 200, 0);
    }
    // Quitting SDL's video also destroys the window, so Unseen needs no call of its own.
    ~Windows() override { SDL_Quit(); }

    FrameLoop Loop;
    SDL_Window* Unseen;
};

// Taken by value so that tests can pass an event built in place. SDL copies it into its queue.
void Push(SDL_Event event) { SDL_PushEvent(&event); }

TEST_F(Windows, AreNotOpenedWithoutADisplay) { EXPECT_EQ(Window::Open("Test"), nullptr); }

TEST_F(Windows, MakeAFingerOfTheMouseAndTheBackKeyOfEscape) {
    // Twice the window's size, so positions in the window are doubled on their way to the screen.
    Screen::SetSize(200, 400);
    WindowEvents events(Unseen, Loop);
    Push({.button = {.type = SDL_MOUSEBUTTONDOWN,
                     .button = SDL_BUTTON_LEFT,
                     .state = SDL_PRESSED,
                     .x = 10,
                     .y = 20}});
    Push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}});
    events.HandOn();
    Loop.Step(0.1);
    ASSERT_EQ(Input::Touches().size(), 1u);
    // The middle of pixel (10, 20) is (10.5, 20.5), doubled (21, 41). Counted from the bottom of a
    // screen 400 high, 41 becomes 359.
    EXPECT_LT(Distance(Input::Touches()[0].Position, {21, 359}), 0.01);
    EXPECT_TRUE(Input::WasPressed(Key::Back));

    Push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_END, .mod = KMOD_LSHIFT}}});
    Push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_HOME}}});
    events.HandOn();
    Loop.Step(0.1);
    EXPECT_TRUE(Input::WasPressed(Key::SelectEnd));
    EXPECT_TRUE(Input::WasPressed(Key::Home));

    // A key held down sends repeats, which mustn't count as going back again.
    Push({.key = {.type = SDL_KEYDOWN, .repeat = 1, .keysym = {.sym = SDLK_ESCAPE}}});
    events.HandOn();
    Loop.Step(0.1);
    EXPECT_FALSE(Input::WasPressed(Key::Back));
}

// Writes down the calls it gets in order, so one string shows both which came and when.
struct Witness final : Component {
    void OnApplicationPause(bool isPaused) override { Heard += isPaused ? "pause " : "resume "; }
    void OnApplicationQuit() override { Heard += "quit"; }

    std::string Heard;
};

TEST_F(Windows, PauseTheGameWhenMinimisedAndBeforeTheyClose) {
    const auto* const witness = GameObject::Create("Witness")->AddComponent<Witness>();
    for (const Uint8 change :
         {SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED})
        Push({.window = {.type = SDL_WINDOWEVENT, .event = change}});
    Push({.type = SDL_QUIT});
    WindowEvents(Unseen, Loop).HandOn();
    Loop.Step(0.1);
    // Maximising leaves no trace. Quitting pauses the game first, so it gets the same call as when
    // it is minimised.
    EXPECT_EQ(witness->Heard, "pause resume pause quit");
}

TEST_F(Windows, PauseTheGameWhenTheComputerHasSlept) {
    SimulatedDate date(0);
    const auto* const witness = GameObject::Create("Witness")->AddComponent<Witness>();
    WindowEvents events(Unseen, Loop);
    // No events are pushed here. The 60 seconds between two calls of HandOn are what counts as
    // sleep, while gaps of 1 second pass unnoticed.
    for (const auto time : {1s, 60s, 1s}) {
        SimulatedDate::Advance(time);
        events.HandOn();
    }
    EXPECT_EQ(witness->Heard, "pause resume ");

    Push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
    events.HandOn();
    SimulatedDate::Advance(60s);
    events.HandOn();
    // After a sleep while minimised the game is resumed and paused once more, so it ends up paused
    // like its window.
    EXPECT_EQ(witness->Heard, "pause resume pause resume pause ");
}

TEST_F(Windows, GoBackInsteadOfClosingAsLongAsSomethingWouldBeLost) {
    WindowEvents events(Unseen, Loop);
    Application::Options().AsksBeforeClosing = true;
    // Asked twice with the option on, the window goes back both times and the loop keeps running,
    // so a second try to close isn't taken as insistence. With the option off the same event ends
    // the loop.
    for (const bool asks : {true, true, false}) {
        if (!asks) Application::Options().AsksBeforeClosing = false;
        Push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_CLOSE}});
        events.HandOn();
        Loop.Step(0.1);
        EXPECT_EQ(Input::WasPressed(Key::Back), asks);
        EXPECT_EQ(Loop.IsRunning(), asks);
    }
}

TEST_F(Windows, ShowThePictureWithoutAGraphicsCard) {
    VertexList upperHalf;
    upperHalf.AddQuad({0, 100, 100, 100}, Color::Red());
    DrawList list;
    list.Reset(100, 200, Color::Blue());
    list.Add(upperHalf, {});
    Presenter(Unseen).Show(list);

    const auto* const pixels = static_cast<const Uint32*>(SDL_GetWindowSurface(Unseen)->pixels);
    // The mask drops the top byte, which holds no colour. The first pixel is the top left one and
    // lies in the red half, the last is at the bottom right.
    EXPECT_EQ(pixels[0] & 0xFFFFFF, 0xFF0000u);
    EXPECT_EQ(pixels[100 * 200 - 1] & 0xFFFFFF, 0x0000FFu);
}

TEST_F(Windows, DrawOnlyWhatHasChangedUntilTheyAreUncovered) {
    const auto show = [&](Presenter& presenter, Rect square) {
        VertexList mesh;
        mesh.AddQuad(square, Color::Red());
        DrawList list;
        list.Reset(100, 200, Color::Blue());
        list.Add(mesh, {});
        presenter.Show(list);
    };
    Presenter presenter(Unseen);
    // From 190 to 200 counted from below, the square covers the window's top left corner.
    show(presenter, {0, 190, 10, 10});
    auto* const pixels = static_cast<Uint32*>(SDL_GetWindowSurface(Unseen)->pixels);
    Uint32& corner = pixels[0];
    Uint32& bottom = pixels[100 * 199];
    // Blackened by hand behind the presenter's back: a pixel that is still 0 later on wasn't drawn
    // again.
    corner = bottom = 0;
    show(presenter, {0, 190, 10, 10});
    EXPECT_EQ(corner, 0u);
    // Moved right by one, the square uncovers the corner, which turns blue. The bottom row lies
    // outside the change and stays black.
    show(presenter, {1, 190, 10, 10});
    EXPECT_EQ(corner & 0xFFFFFF, 0x0000FFu);
    EXPECT_EQ(bottom, 0u);

    WindowEvents events(Unseen, Loop);
    Push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_EXPOSED}});
    events.HandOn();
    // Forgetting the last picture makes the next one be drawn in full, though it equals the one
    // before.
    if (events.TakeUncovered()) presenter.Forget();
    show(presenter, {1, 190, 10, 10});
    EXPECT_EQ(bottom & 0xFFFFFF, 0x0000FFu);
}

TEST_F(Windows, StretchASmallerPicture) {
    DrawList list;
    // Half the window's width and height, so the last pixel is red only if the picture is
    // stretched to fill it.
    list.Reset(50, 100, Color::Red());
    Presenter(Unseen).Show(list);
    const auto* const pixels = static_cast<const Uint32*>(SDL_GetWindowSurface(Unseen)->pixels);
    EXPECT_EQ(pixels[100 * 200 - 1] & 0xFFFFFF, 0xFF0000u);
}

}  // namespace
}  // namespace Ostrel
