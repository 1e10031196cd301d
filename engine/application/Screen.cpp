#include "engine/application/Screen.h"

#include "engine/loop/LoopLocal.h"

namespace Ostrel {

namespace {

struct ScreenState {
    Vector2 Size{1080, 1920};
    Rect SafeArea = Rect::At({}, Size);
};

}  // namespace

int Screen::Width() { return static_cast<int>(Size().X); }
int Screen::Height() { return static_cast<int>(Size().Y); }
Vector2 Screen::Size() { return LoopLocal<ScreenState>().Size; }
Rect Screen::SafeArea() { return LoopLocal<ScreenState>().SafeArea; }

void Screen::SetSize(int width, int height) {
    // A window may shrink to nothing, which nobody who divides by its size expects.
    LoopLocal<ScreenState>() = {Max({static_cast<float>(width), static_cast<float>(height)}, Vector2::One())};
}

void Screen::SetSafeArea(Rect area) { LoopLocal<ScreenState>().SafeArea = area; }

}  // namespace Ostrel
