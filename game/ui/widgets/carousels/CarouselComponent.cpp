/*
 * Shows pages in a scrollable, with arrows and a row of dots. Arrows and timer go through TurnTo,
 * which moves the scrollable; the scrollable reports its own changes by an event. Both ways end in
 * OnPageChanged, which announces the new page, updates focus, dots and arrows, and restarts the
 * timer. RemoveElement stands apart: it corrects the focus itself and announces nothing.
 */
#include "game/ui/widgets/carousels/CarouselComponent.h"

#include "game/ui/widgets/builder/Templates.h"
#include "runtime-kit/extensions/TransformExtensions.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

void CarouselComponent::Build(Builder<CarouselComponent>& ui) {
    const auto pages = ui.AsColumn().Gap(Space::Tiny).Overlay("Pages");
    ui->Scrollable = pages.Add<UiScrollable>();
    ui->_leftButton = pages.IconButton("Left", "chevron-left")
                          .AlignX(Align::Start)
                          .Hidden()
                          .OnClick(&CarouselComponent::OnLeftPressed);
    ui->_rightButton = pages.IconButton("Right", "chevron-right")
                           .AlignX(Align::End)
                           .Hidden()
                           .OnClick(&CarouselComponent::OnRightPressed);
    ui->_radioButtonAnchor = ui.Row("Dots").Centered();
}

void CarouselComponent::OnCreated() {
    if (Scrollable) Scrollable->OnSelectedIndexChange += Bind<&CarouselComponent::OnPageChanged>(this);
}

CarouselDotController& CarouselComponent::Dots() {
    // Made at first use, as it needs the anchor that Build links.
    if (!_dots)
        _dots = std::make_unique<CarouselDotController>(TemplateOf<CarouselDot>(), _radioButtonAnchor);
    return *_dots;
}

void CarouselComponent::AddElement(GameObject& page, std::optional<float> autoScrollInSeconds) {
    SetParentReset(*page.GetTransform(), Scrollable->Content.Get());
    // Zero means that no timer turns this page.
    _elements.push_back({&page, autoScrollInSeconds.value_or(0)});
    Scrollable->UpdateElementCount();
    Dots().SetupDots(1);
    if (PageCount() == 1) Dots().SetSelectedCarouselDot(0);
    ShowPageCount();
}

void CarouselComponent::RemoveElement(const GameObject& page) {
    const auto found =
        std::ranges::find(_elements, &page, [](const Page& known) { return known.Object.Get(); });
    if (found != _elements.end()) RemoveElement(static_cast<int>(found - _elements.begin()));
}

void CarouselComponent::RemoveElement(int index) {
    if (index < 0 || index >= PageCount()) throw ArgumentOutOfRangeException("index");
    // With page 2 in focus, removing page 1 moves the focus to 1, which is still the same page;
    // removing page 2 itself moves it to the page before. At 0 the focus stays where it is.
    if (index <= _focusIndex) _focusIndex = std::max(_focusIndex - 1, 0);
    _elements.erase(_elements.begin() + index);
    if (index < Dots().Count()) Dots().RemoveDot(index);
    Dots().SetSelectedCarouselDot(_focusIndex);
    Activate(_leftButton, _focusIndex > 0);
    ShowPageCount();
}

std::vector<Ref<GameObject>> CarouselComponent::Clear() {
    RuntimeHook::StopCoroutine(_autoscrollRoutine);
    std::vector<Ref<GameObject>> pages;
    // Taking the last page each time shifts no others, and gives the result in reverse order. The
    // pages are handed back, not destroyed.
    while (!_elements.empty()) {
        pages.push_back(_elements.back().Object);
        RemoveElement(PageCount() - 1);
    }
    return pages;
}

void CarouselComponent::ShowPageCount() {
    Activate(_rightButton, PageCount() > 1);
    if (HideRadioButtonsForSingleElement) Activate(_radioButtonAnchor, PageCount() > 1);
}

void CarouselComponent::SetIndex(int index) {
    if (index < Dots().Count()) OnPageChanged(index);
}

void CarouselComponent::SetRadioButtonCount(int count) {
    Dots().Dispose();
    Activate(_radioButtonAnchor, count > 1);
    Dots().SetupDots(count);
    _overrideElementCount = count;
}

void CarouselComponent::OnLeftPressed() {
    if (_focusIndex > 0) TurnTo(_focusIndex - 1);
}

void CarouselComponent::OnRightPressed() {
    if (_focusIndex + 1 != PageCount()) TurnTo(_focusIndex + 1);
}

void CarouselComponent::TurnTo(int index) {
    if (Scrollable) {
        Scrollable->UpdateElementCount();
        Scrollable->SnapToIndex(index, false);
    }
    OnPageChanged(index);
}

void CarouselComponent::OnPageChanged(int index) {
    // Listeners get the old index and the new one before the focus moves.
    IndexChange(int(_focusIndex), index);
    _focusIndex = index;
    Dots().SetSelectedCarouselDot(index);
    Activate(_leftButton, index > 0);
    // The count from SetRadioButtonCount can stand in for the real one: with 5, the arrow stays
    // until index 4.
    Activate(_rightButton, index < (UseOverrideElementCount ? _overrideElementCount : PageCount()) - 1);

    // Stops the former page's timer first, so that it can't turn the page just shown.
    RuntimeHook::StopCoroutine(_autoscrollRoutine);
    if (!Scrollable || index < 0 || index >= PageCount()) return;
    if (const float seconds = ElementAt(_elements, index).AutoScrollSeconds; seconds > 0)
        _autoscrollRoutine = RuntimeHook::StartCoroutine(AutoScroll(seconds));
}

Routine CarouselComponent::AutoScroll(float seconds) {
    co_yield WaitForSeconds(seconds);
    // Wraps from the last page to the first: of three pages, (2 + 1) % 3 is 0. The pages may be
    // gone after the wait, and the check keeps the modulo from dividing by zero.
    if (PageCount() > 0) TurnTo((_focusIndex + 1) % PageCount());
}

}  // namespace Havrel
