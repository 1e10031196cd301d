#include "engine/ui/layout/Layout.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/loop/Guarded.h"
#include "engine/loop/LoopLocal.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace Ostrel {

namespace {

struct LayoutQueue {
    std::vector<Ref<RectTransform>> Waiting;
    std::vector<Ref<RectTransform>> Current;
    bool IsSettling = false;
};

template <class T>
T* Enabled(const RectTransform& element) {
    for (const auto& component : element.GetGameObject()->Components()) {
        if (!component->IsEnabled()) continue;
        if (T* const found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
}

int LevelOf(const Transform* transform) { return transform ? 1 + LevelOf(transform->Parent()) : 0; }

/// One of the sizes, as the element with the highest priority gives it.
struct Vote {
    float Size = -1;
    int Priority = -1;

    void Cast(float size, int priority) {
        if (size < 0 || priority < Priority) return;
        Size = priority > Priority ? size : std::max(size, Size);
        Priority = priority;
    }
};

}  // namespace

LayoutSizes Layout::Measure(RectTransform& element, Axis axis) {
    auto& measured = element._layout.Measured[IndexOf(axis)];
    if (measured) return *measured;

    Vote min, preferred, flexible, max;
    for (const auto& component : element.GetGameObject()->Components()) {
        auto* const voter = dynamic_cast<ILayoutElement*>(component.get());
        if (!voter || !component->IsEnabled()) continue;
        const LayoutSizes sizes = voter->Measure(axis);
        min.Cast(sizes.Min, voter->LayoutPriority());
        preferred.Cast(sizes.Preferred, voter->LayoutPriority());
        flexible.Cast(sizes.Flexible, voter->LayoutPriority());
        max.Cast(sizes.Max, voter->LayoutPriority());
    }
    const float least = std::max(min.Size, 0.f);
    const float wanted = max.Size < 0 ? preferred.Size : std::min(preferred.Size, max.Size);
    return measured.emplace(
        LayoutSizes{least, std::max(wanted, least), std::max(flexible.Size, 0.f), max.Size});
}

void Layout::MarkDirty(RectTransform& element) {
    for (const Axis axis : BothAxes)
        Invalidate(element, axis);
}

void Layout::Resized(RectTransform& element, Axis axis) {
    if (!Enabled<ILayoutElement>(element)) return;
    element._layout.IsArranged[IndexOf(axis)] = false;
    if (Enabled<LayoutGroup>(element)) Enqueue(element);
    // Text wraps and grids break their rows anew.
    if (axis == Axis::Horizontal) Invalidate(element, Axis::Vertical);
}

void Layout::Invalidate(RectTransform& element, Axis axis) {
    element._layout.Measured[IndexOf(axis)].reset();
    element._layout.IsArranged[IndexOf(axis)] = false;
    if (RectTransform* const parent = element.ParentRect(); parent && Enabled<LayoutGroup>(*parent)) {
        Invalidate(*parent, axis);
    } else {
        Enqueue(element);
    }
}

void Layout::InvalidateAllBelow(RectTransform& element) {
    for (const auto& child : element.Children()) {
        RectTransform* const rect = child->GetRectTransform();
        if (!rect || !rect->IsActive()) continue;
        MarkDirty(*rect);
        InvalidateAllBelow(*rect);
    }
}

void Layout::Enqueue(RectTransform& element) {
    // One that isn't active comes here again when it wakes.
    if (element.IsActive() && !std::exchange(element._layout.IsQueued, true))
        LoopLocal<LayoutQueue>().Waiting.emplace_back(&element);
}

void Layout::Arrange(RectTransform& element, Axis axis) {
    if (element._layout.IsArranged[IndexOf(axis)]) return;
    if (auto* const fitter = Enabled<ContentSizeFitter>(element)) fitter->Fit(axis);
    auto* const group = Enabled<LayoutGroup>(element);
    if (group) group->Arrange(axis);
    element._layout.IsArranged[IndexOf(axis)] = true;
    if (!group) return;
    for (int i = 0; i < element.ChildCount(); ++i) {
        RectTransform* const child = element.Child(i)->AsRect();
        if (child && child->IsActive()) Arrange(*child, axis);
    }
}

void Layout::Settle() {
    // Elements that hang by anchors from a laid out one take a round of their own.
    constexpr int MostRounds = 32;
    auto& queue = LoopLocal<LayoutQueue>();
    if (std::exchange(queue.IsSettling, true)) return;
    for (int round = 0; round < MostRounds && !queue.Waiting.empty(); ++round) {
        queue.Current.swap(queue.Waiting);
        std::ranges::sort(queue.Current, {}, [](const auto& element) { return LevelOf(element.Get()); });
        for (const Ref<RectTransform>& element : queue.Current) {
            if (!element) continue;
            element->_layout.IsQueued = false;
            if (!element->IsActive()) continue;
            Guarded([&] {
                for (const Axis axis : BothAxes)
                    Arrange(*element, axis);
            });
        }
        queue.Current.clear();
    }
    queue.IsSettling = false;
}

void Layout::RebuildNow(RectTransform& element) {
    MarkDirty(element);
    InvalidateAllBelow(element);
    Settle();
}

void Layout::UpdateCanvases() {
    Canvas::FitAll();
    Settle();
}

}  // namespace Ostrel
