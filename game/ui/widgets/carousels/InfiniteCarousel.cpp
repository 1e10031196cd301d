/*
 * Scrolls a row without end by moving the outermost element to the other side when the content
 * reaches its limit, and shifting the content by as much so that nothing seems to jump. The order
 * of the children thus changes, and `InitialIndex` tells which element is which. `SetElements`
 * comes first, as it marks the children that the other methods look for. Letting go of a drag, the
 * wheel and `ScrollTo` lead to `SnapTo`, while `OnLateUpdate` wraps the row and raises the
 * selection events.
 */
#include "game/ui/widgets/carousels/InfiniteCarousel.h"

#include "engine/loop/Time.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LinearLayout.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/extensions/GameObjectExtension.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

void InfiniteCarousel::Build(Builder<InfiniteCarousel>& ui) {
    ui.AsScrollView(Axis::Horizontal).Pad(0, Space::Small).ContentY(Align::Stretch);
    ui->Movement = ScrollMovement::Unrestricted;
    ui->DecelerationRate = 0.0005f;
}

// Passes over children that are unmarked, hidden or out of the layout, so that counts and searches
// cover the same elements.
template <class Visit>
void InfiniteCarousel::ForEachElement(Visit visit) const {
    for (const auto& child : Content->Children()) {
        const auto* const layout = child->GetComponent<LayoutElement>();
        auto* const element = child->GetComponent<InfiniteCarouselElement>();
        if (element && child->IsActiveSelf() && !(layout && layout->IgnoresLayout())) visit(*element);
    }
}

// Indexes follow the present order of the children, so a second call after a wrap numbers them
// from whichever is now first.
void InfiniteCarousel::SetElements(std::span<const std::string> uids) {
    for (int i = 0; i < Content->ChildCount(); ++i) {
        GameObject& card = *Content->Child(i)->GetGameObject();
        bool isNew = false;
        auto* const element = GetOrAddComponent<InfiniteCarouselElement>(card, isNew);
        element->Uid = ElementAt(uids, i);
        element->InitialIndex = i;
        // One that is used again may still be as wide as a wide view has made it.
        const auto* const layout = isNew ? card.GetComponent<LayoutElement>() : nullptr;
        if (layout) element->Width = layout->Sizes(Axis::Horizontal).Preferred;
    }
    FillView();
}

/// With one to spare, which goes round.
void InfiniteCarousel::FillView() {
    const float room = GetRectTransform()->Size().X;
    int count = 0;
    ForEachElement([&](const auto&) { ++count; });
    const bool isWide = count > 1 && room > CanvasScaler().ReferenceSize.X;
    // All but one must fill the view: with a room of 2400, gaps of 20 and 5 elements, 2420 / 4 -
    // 20 gives 585, and four of those with three gaps make 2400.
    const float least = isWide ? (room + Spacing()) / static_cast<float>(count - 1) - Spacing() : 0;
    ForEachElement([&](const auto& element) {
        auto* const layout = element.GetGameObject()->template GetComponent<LayoutElement>();
        const auto sizes = LayoutSizes::Fixed(std::max(element.Width, least));
        // `SetElements` leaves the width at 0 where it finds no `LayoutElement`, so this is tested
        // before `layout` is read. Equal sizes are skipped, or each call would start the placing
        // again.
        if (element.Width <= 0 || sizes == layout->Sizes(Axis::Horizontal)) return;
        layout->SetSizes(Axis::Horizontal, sizes);
        _isSettingInitialPosition = true;
    });
}

float InfiniteCarousel::Spacing() const {
    const auto* const row = Content->GetGameObject()->GetComponent<LinearLayout>();
    return row ? row->Spacing() : 0;
}

void InfiniteCarousel::SetInitialPosition(int index) {
    StopSnap();
    StopMovement();
    _isSettingInitialPosition = true;
    // With the selection forgotten, `SelectNearest` raises its events even if the same element
    // ends up in the middle.
    _selectedElement = nullptr;
    _selectedElementIndex = index;
    Layout::UpdateCanvases();
    if (const auto* const element = ElementWith(index)) ShiftContent({-FromCentre(*element), 0});
}

void InfiniteCarousel::ScrollTo(int index) { SnapTo(ElementWith(index)); }

void InfiniteCarousel::OnBeginDrag(const PointerEvent& event) {
    StopSnap();
    _isSettingInitialPosition = false;
    _dragVectorX = 0;
    _draggingDirectionChanged = false;
    ScrollView::OnBeginDrag(event);
}

void InfiniteCarousel::OnDrag(const PointerEvent& event) {
    if (_dragVectorX == 0) _dragVectorX = event.Delta.X;
    // Once set, this holds for the rest of the drag: a start of 5 and a later -2 give -10, and the
    // drag no longer counts as a quick swipe.
    _draggingDirectionChanged |= _dragVectorX * event.Delta.X < 0;
    ScrollView::OnDrag(event);
}

void InfiniteCarousel::OnEndDrag(const PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    const bool isQuickSwipe = std::abs(Velocity.X) > QuickSwipeThreshold && !_draggingDirectionChanged;
    // Content moving left brings on the next element. `Neighbour` counts from the element that
    // last came to rest, so a quick swipe goes on by one from there, however far the drag went.
    SnapTo(isQuickSwipe ? Neighbour(Velocity.X < 0 ? 1 : -1) : Nearest());
}

void InfiniteCarousel::OnLateUpdate() {
    ScrollView::OnLateUpdate();
    const bool isPlacing = _isSettingInitialPosition || _isSnapping;
    if (!isPlacing && Velocity.X == 0) return;
    // It may have been placed before it was first laid out.
    if (const auto* const first = _isSettingInitialPosition ? ElementWith(_selectedElementIndex) : nullptr)
        ShiftContent({-FromCentre(*first), 0});

    const float position = HorizontalPosition();
    // While it coasts, the row wraps only in its direction of travel, so an element isn't sent
    // back and forth between the ends. While placing or snapping, the position alone decides.
    if (position >= 1 && (isPlacing || Velocity.X < 0)) Wrap(true);
    if (position <= 0 && (isPlacing || Velocity.X > 0)) Wrap(false);
    SelectNearest();
}

void InfiniteCarousel::OnDisabled() {
    ScrollView::OnDisabled();
    StopSnap();
}

void InfiniteCarousel::Wrap(bool atEnd) {
    RectTransform* moved = nullptr;
    // Keeps the first element found when `atEnd`, otherwise ends with the last.
    ForEachElement([&](const auto& element) { moved = atEnd && moved ? moved : element.GetRectTransform(); });
    if (!moved) return;
    const float step = moved->Size().X + Spacing();
    // With too few elements, the one that is moved would leave a hole in view.
    if (Content->Size().X - View().Size().X < step - 0.5f) return;
    atEnd ? moved->SetAsLastSibling() : moved->SetAsFirstSibling();
    // Without its first element the rest of the row moves left by one step, which the shift to the
    // right makes up for; at the other end it is the reverse.
    ShiftContent({atEnd ? step : -step, 0});
    Layout::UpdateCanvases();
}

void InfiniteCarousel::SelectNearest() {
    const Ref<InfiniteCarouselElement> nearest = Nearest();
    if (nearest == _selectedElement) return;
    // The selection is stored before the events, so their handlers already find the new one in
    // `SelectedElement`.
    _selectedElement = nearest;
    _isSettingInitialPosition = false;
    if (nearest) SelectedIndexChanged(nearest->InitialIndex);
    if (nearest) SelectedElementChanged(std::string(nearest->Uid));
}

void InfiniteCarousel::SnapTo(InfiniteCarouselElement* target) {
    StopSnap();
    if (!target) return;
    // The slide takes frames of an active object, so an inactive one is placed at once.
    if (!IsActive()) return SetInitialPosition(target->InitialIndex);
    _isSettingInitialPosition = false;
    _snapRoutine = StartCoroutine(Snap(target));
}

Routine InfiniteCarousel::Snap(Ref<InfiniteCarouselElement> target) {
    while (std::abs(Velocity.X) > VelocityThresholdToSnap)
        co_yield NextFrame;
    StopMovement();
    _isSnapping = true;
    // By what is left of the way, which a wrap doesn't change.
    const float way = target ? FromCentre(*target) : 0;
    for (float progress = 0; target && progress < 1;) {
        progress += Time::FrameTime() / SnapTime;
        // Sets the distance that remains: for a way of 300 with the curve at 0.75, the target
        // lands 75 from the centre. The last step is exactly 0, whatever the curve gives.
        const float left = progress < 1 ? way * (1 - Clamp01(SnapCurve.Evaluate(progress))) : 0;
        ShiftContent({left - FromCentre(*target), 0});
        if (progress >= 1) _selectedElementIndex = target->InitialIndex;
        co_yield NextFrame;
    }
    _isSnapping = false;
}

void InfiniteCarousel::StopSnap() {
    StopCoroutine(std::exchange<std::shared_ptr<Coroutine>>(_snapRoutine, nullptr));
    // A routine stopped halfway doesn't reach its own reset of this flag.
    _isSnapping = false;
}

InfiniteCarouselElement* InfiniteCarousel::ElementWith(int initialIndex) const {
    InfiniteCarouselElement* found = nullptr;
    ForEachElement([&](auto& element) { found = element.InitialIndex == initialIndex ? &element : found; });
    return found;
}

InfiniteCarouselElement* InfiniteCarousel::Neighbour(int step) const {
    int count = 0;
    ForEachElement([&](const auto&) { ++count; });
    // Adding the count keeps the sum from going negative: one back from 0 among 5 is (0 - 1 + 5) %
    // 5, or 4.
    return count > 0 ? ElementWith((_selectedElementIndex + step + count) % count) : nullptr;
}

InfiniteCarouselElement* InfiniteCarousel::Nearest() const {
    InfiniteCarouselElement* nearest = nullptr;
    ForEachElement([&](auto& element) {
        if (!nearest || std::abs(FromCentre(element)) < std::abs(FromCentre(*nearest))) nearest = &element;
    });
    return nearest;
}

// Positive to the right of the middle of the view, so shifting the content by the negated value
// centres the element.
float InfiniteCarousel::FromCentre(const InfiniteCarouselElement& element) const {
    return BoundsInView(*element.GetRectTransform()).Center().X - View().LocalRect().Center().X;
}

}  // namespace Havrel
