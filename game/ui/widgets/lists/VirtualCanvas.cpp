/*
 * Keeps a list of placeholder rows in step with a count, and works out with each update which of
 * them overlap the viewport. The visibility flag lives in the element: a change of it raises the
 * visibility event, and a row taken off the end raises the removal event before its placeholder
 * goes back to the pool. Scrolling only writes the normalized position of the scroll view, so that
 * the next overlap check finds the rows it has uncovered.
 */
#include "game/ui/widgets/lists/VirtualCanvas.h"

#include <fmt/core.h>

#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

VirtualCanvas::VirtualCanvas(ScrollView& scrollView, RectTransform* section)
    : _scrollRect(&scrollView), _section(section), _pool(section ? *section : *scrollView.Content) {
    RuntimeHook::OnUpdate += Bind<&VirtualCanvas::CheckOverlaps>(this);
}

VirtualCanvas::~VirtualCanvas() { RuntimeHook::OnUpdate -= Bind<&VirtualCanvas::CheckOverlaps>(this); }

void VirtualCanvas::SetCount(int count) {
    while (Count() < count)
        _currentElements.push_back(_pool.Get());
    // A negative count is taken as 0, for `Count() > -1` would hold even for an empty vector,
    // which has no `back()`.
    while (Count() > std::max(count, 0)) {
        VirtualElement element = std::move(_currentElements.back());
        _currentElements.pop_back();
        // The element has already left the vector, so `Count()` is the index it had: of 5 rows,
        // the last goes with index 4.
        OnIndexRemoved(Count(), element);
        _pool.Pool(std::move(element));
    }
}

void VirtualCanvas::Insert(int index) {
    if (index == Count()) return SetCount(index + 1);
    const RectTransform& next = ElementRect(index);
    const VirtualElement element = _pool.Get();
    // The pool hands out a last child, which has to move to the place of the row it pushes back.
    // The rows behind it get a new index without an event.
    element.Rect->SetSiblingIndex(next.SiblingIndex());
    _currentElements.insert(_currentElements.begin() + index, element);
}

bool VirtualCanvas::IsElementVisible(int index) const noexcept {
    return index >= 0 && index < Count() &&
           _currentElements[static_cast<std::size_t>(index)].CurrentlyVisible;
}

RectTransform& VirtualCanvas::ElementRect(int index) const {
    return *ElementAt(_currentElements, index).Rect;
}

void VirtualCanvas::CheckOverlaps() {
    if (!Enabled || !_scrollRect) return;
    const RectTransform& content = *_scrollRect->Content;
    const Canvas* const canvas = Canvas::Of(content);
    if (!canvas || canvas->GetGameObject()->GetLayer() != Layer::UI) return;

    // In the space of the rows, and a hair smaller, so that rounding doesn't let in a row that only touches
    // it.
    const Rect view = _scrollRect->View().LocalRect().Expanded(-0.01f);
    const Vector2 origin =
        content.LocalPosition().XY() + (_section ? _section->LocalPosition().XY() : Vector2{});
    // With the content moved up by 300, a view from -500 to 0 covers the rows from -800 to -300.
    const Rect clip = Rect::At(view.Min() - origin, view.Size());
    for (int i = 0; i < Count(); ++i) {
        VirtualElement& element = _currentElements[static_cast<std::size_t>(i)];
        const RectTransform& rect = *element.Rect;
        const bool isVisible =
            clip.Overlaps(Rect::At(rect.LocalRect().Min() + rect.LocalPosition().XY(), rect.Size()));
        // The flag is stored before the event, so a handler that asks `IsElementVisible` gets the
        // new state. It receives a copy, which stays valid if the handler adds or removes rows.
        if (std::exchange(element.CurrentlyVisible, isVisible) != isVisible)
            OnIndexVisibilityChanged(i, VirtualElement(element));
    }
}

void VirtualCanvas::ScrollToElement(int index, bool immediate, float scrollingSpeed) {
    if (index < 0 || index >= Count())
        return HvLogger::LogWarning(fmt::format("ScrollToElement: invalid index ({})", index));
    if (!_scrollRect->Vertical && !_scrollRect->Horizontal) return;

    const int axis = _scrollRect->Vertical ? 1 : 0;
    const float place = ElementRect(index).AnchoredPosition()[axis] * (_scrollRect->Vertical ? -1.f : 1.f);
    const float viewSize = _scrollRect->View().Size()[axis];
    const float hidden = _scrollRect->Content->Size()[axis] - viewSize;
    Vector2 target = _scrollRect->NormalizedPosition();
    target[axis] = hidden > 0 ? Clamp01((place - viewSize * TargetPositionFactor) / hidden) : 0;
    if (immediate) return _scrollRect->SetNormalizedPosition(target);
    // Two coroutines at once would write the position by turns.
    StopAutoScroll();
    _autoScrollCoroutine = RuntimeHook::StartCoroutine(SmoothScrollTo(target, scrollingSpeed));
}

Routine VirtualCanvas::SmoothScrollTo(Vector2 target, float scrollingSpeed) {
    const Vector2 start = _scrollRect->NormalizedPosition();
    // At a speed of 5, frames of 0.05 seconds add 0.25 each, so the way takes four steps. The view
    // is tested again after each wait, as it may be gone by then.
    for (float progress = 0; progress < 1 && _scrollRect;) {
        progress += Time::FrameTime() * scrollingSpeed;
        _scrollRect->SetNormalizedPosition(Lerp(start, target, progress));
        co_yield NextFrame;
    }
}

void VirtualCanvas::StopAutoScroll() {
    RuntimeHook::StopCoroutine(std::exchange(_autoScrollCoroutine, nullptr));
}

}  // namespace Havrel
