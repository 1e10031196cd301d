/*
 * Shows one page at a time and slides between them. What the player does goes through `TurnBy`,
 * which keeps the index in range and raises the event if it changed; `SnapToIndex` does neither.
 * Positions are shares of the page count, so `UpdateElementCount` must run before a snap once
 * pages have changed.
 */
#include "game/ui/widgets/carousels/UiScrollable.h"

#include "engine/loop/Time.h"
#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/carousels/PageLayout.h"

namespace Havrel {

void UiScrollable::Build(Builder<UiScrollable>& ui) {
    ui.AsScrollView(Axis::Horizontal);
    ui->Inertia = false;
    DestroyImmediate(ui.Content().Get<LayoutGroup>());
    ui.Content().With<PageLayout>().Pad(Space::Small).ContentY(Align::Stretch);
}

void UiScrollable::UpdateElementCount() {
    _numberElements = static_cast<int>(std::ranges::count_if(Content->Children(), [](const auto& child) {
        const auto* const layout = child->template GetComponent<LayoutElement>();
        return child->IsActiveSelf() && !(layout && layout->IgnoresLayout());
    }));
}

// `PageLayout` takes the page width from the viewport, so a new size calls for a new layout.
void UiScrollable::OnRectChanged() { Layout::MarkDirty(*Content); }

void UiScrollable::SnapToIndex(int index, bool instantSnap) {
    _selectedIndex = index;
    StopCoroutine(_snapRoutine);
    if (instantSnap || !IsActive()) return SetHorizontalPosition(PositionOfSelected());
    _snapRoutine = StartCoroutine(Snap());
}

void UiScrollable::OnBeginDrag(const PointerEvent& event) {
    if (!_canScroll) return;
    StopCoroutine(_snapRoutine);
    ScrollView::OnBeginDrag(event);
}

void UiScrollable::OnEndDrag(const PointerEvent& event) {
    // A drag refused by `OnBeginDrag` never began, and must not turn a page here.
    if (!IsDragging()) return;
    ScrollView::OnEndDrag(event);
    const RectTransform& rect = *GetRectTransform();
    const auto across = [&](Vector2 point) { return rect.ScreenToLocal(point).value_or(Vector2{}).X; };
    // Positive for a drag to the left, which turns to the next page. At a width of 1000 and a
    // threshold of 0.15, a way of 100 springs back and 200 turns.
    const float way = across(event.PressPosition) - across(event.Position);
    TurnBy(std::abs(way) <= DragThresholdNormalized * rect.Size().X ? 0 : way > 0 ? 1 : -1);
}

void UiScrollable::OnScroll(float notches) {
    if (_canScroll) TurnBy(notches < 0 ? 1 : -1);
}

void UiScrollable::TurnBy(int pages) {
    // The lower bound is applied last, so that without pages the upper bound of -1 still becomes
    // 0.
    const int index = std::max(std::min(_selectedIndex + pages, _numberElements - 1), 0);
    if (std::exchange(_selectedIndex, index) != index) OnSelectedIndexChange(index);
    SnapToIndex(_selectedIndex, false);
}

float UiScrollable::PositionOfSelected() const noexcept {
    // The second of three pages lies at 1 / 2. The divisor is at least 1, as a single page would
    // otherwise divide by zero.
    return static_cast<float>(_selectedIndex) / static_cast<float>(std::max(_numberElements - 1, 1));
}

Routine UiScrollable::Snap() {
    const float start = HorizontalPosition();
    for (float seconds = 0; seconds < SnapTime; seconds += Time::FrameTime()) {
        SetHorizontalPosition(Lerp(start, PositionOfSelected(), seconds / SnapTime));
        co_yield NextFrame;
    }
    SetHorizontalPosition(PositionOfSelected());
}

}  // namespace Havrel
