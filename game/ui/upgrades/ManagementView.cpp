/*
 * Builds the page shared by management screens, with a touch area that toggles an unobstructed
 * view and a fade that ends the screen. Presses go out as events, while animator flags drive what
 * is seen. `FadeOut` only starts the closing; `OnExit` follows once the fade clip has finished.
 */
#include "game/ui/upgrades/ManagementView.h"

#include "engine/ui/input/Input.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ManagementView::Build(Builder<ManagementView>& ui) {
    const auto page = ui.Hud().Column("Page").Grow().Pad(Space::Large, Space::Medium).Gap(Space::Medium);
    ui->_page = page;
    ui->_touches = page;
    page.TouchArea("BeautyShot").OnClick(&ManagementView::ToggleBeautyShot);
    const auto content = page.Column("Parts").Grow().Gap(Space::Medium);
    page.Area("Bar").Height(Theme::BottomBarHeight - 2 * Space::Large);

    const auto leave = ClipBuilder("MenuOut", 0.15f).Alpha(page, {1, 0}).Then(&ManagementView::OnExit);
    // The beauty shot has a layer of its own, so hiding the parts and fading the page don't
    // disturb each other's state.
    ui->_animator = ui.Animate(ControllerBuilder()
                                   .State("MenuIdle")
                                   .State(leave)
                                   .Go("MenuIdle", "MenuOut", {When::True("CloseMenu")})
                                   .Layer("Beauty")
                                   .State("Shown")
                                   .State(Look("Hidden").Active(content, {false}))
                                   .Go("Shown", "Hidden", {When::True("BeautyShot")})
                                   .Go("Hidden", "Shown", {When::False("BeautyShot")}));
    ui->_animator->KeepsStateWhileInactive = true;
}

// Leaving the beauty shot works with any click, entering it only with one that isn't a double
// click. The event carries the wanted state, not the current one.
void ManagementView::ToggleBeautyShot() {
    // The first half of a double click may have closed a panel that lay there.
    if (ShowsBeautyShot() || !Input::IsDoubleClick()) BeautyShotPressed(!ShowsBeautyShot());
}

void ManagementView::BuildArrows(const Builder<RectTransform>& stage) {
    stage.IconButton("Previous", "chevron-left")
        .Pin(Align::Start, Align::End, {24, 0})
        .OnClick(&ManagementView::OnArrowPressedAction, 0);
    stage.IconButton("Next", "chevron-right")
        .Pin(Align::End, Align::End, {-24, 0})
        .OnClick(&ManagementView::OnArrowPressedAction, 1);
}

void ManagementView::FadeOut() const {
    _animator->SetBool("CloseMenu", true);
    // Stops further presses on the page while it fades.
    _touches->IsInteractable = false;
}

Routine ManagementView::OnGainFocus() {
    ViewGainedFocus();
    return TrackedView::OnGainFocus();
}

}  // namespace Havrel
