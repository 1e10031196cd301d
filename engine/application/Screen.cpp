/*
 * Keeps the size, safe area and display in one state that belongs to the loop, where the setters
 * write and the getters read.
 */
#include "engine/application/Screen.h"

#include "engine/loop/LoopLocal.h"

namespace Ostrel {

namespace {

struct ScreenState {
    Vector2 Size{1080, 1920};
    // Built from Size, which must therefore be declared before it.
    Rect SafeArea = Rect::At({}, Size);
    std::optional<Resolution> Display;
};

}  // namespace

int Screen::Width() { return static_cast<int>(Size().X); }
int Screen::Height() { return static_cast<int>(Size().Y); }
Vector2 Screen::Size() { return LoopLocal<ScreenState>().Size; }
Rect Screen::SafeArea() { return LoopLocal<ScreenState>().SafeArea; }

Resolution Screen::Display() {
    return LoopLocal<ScreenState>().Display.value_or(Resolution{Width(), Height()});
}

void Screen::SetSize(int width, int height) {
    auto& screen = LoopLocal<ScreenState>();
    // A window may shrink to nothing, which nobody who divides by its size expects.
    screen.Size = Max({static_cast<float>(width), static_cast<float>(height)}, Vector2::One());
    // Replaces an earlier safe area, so SetSafeArea must follow SetSize to have a lasting effect.
    screen.SafeArea = Rect::At({}, screen.Size);
}

void Screen::SetSafeArea(Rect area) { LoopLocal<ScreenState>().SafeArea = area; }
void Screen::SetDisplay(Resolution display) { LoopLocal<ScreenState>().Display = display; }

}  // namespace Ostrel
