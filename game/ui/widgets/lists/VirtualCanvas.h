#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/events/Event.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/widgets/lists/VirtualElementPool.h"

namespace Havrel {

/// Gives a scroll view an empty placeholder for each row, and tells with each frame which rows have come into
/// view and which have left it. It rests while its canvas isn't on the layer `UI`.
class VirtualCanvas : public Trackable {
public:
    /// The rows go into the view's content, or into a child of that.
    explicit VirtualCanvas(ScrollView& scrollView, RectTransform* section = nullptr);
    ~VirtualCanvas() override;

    bool Enabled = true;
    /// The share of the viewport that stays before a row that is scrolled to.
    float TargetPositionFactor = 0.2f;

    Event<int, VirtualElement> OnIndexVisibilityChanged;
    Event<int, VirtualElement> OnIndexRemoved;

    int Count() const noexcept { return static_cast<int>(_currentElements.size()); }
    /// Rows come and go at the end.
    void SetCount(int count);
    void Clear() { SetCount(0); }
    void Insert(int index);
    void SetElementSize(Vector2 size) { _pool.SetElementSize(size); }

    bool IsElementVisible(int index) const noexcept;
    RectTransform& ElementRect(int index) const;

    /// A vertical list counts the target from its lower end. The way takes 1 / `scrollingSpeed` seconds.
    void ScrollToElement(int index, bool immediate, float scrollingSpeed);
    void StopAutoScroll();

private:
    void CheckOverlaps();
    Routine SmoothScrollTo(Vector2 target, float scrollingSpeed);

    Ref<ScrollView> _scrollRect;
    Ref<RectTransform> _section;
    VirtualElementPool _pool;
    std::vector<VirtualElement> _currentElements;
    std::shared_ptr<Coroutine> _autoScrollCoroutine;
};

}  // namespace Havrel
