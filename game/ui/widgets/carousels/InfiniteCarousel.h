#pragma once

#include <span>
#include <string>

#include "engine/math/AnimationCurve.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Marks a child of an endless carousel, which changes its place among the others.
class InfiniteCarouselElement : public Component {
public:
    std::string Uid;
    int InitialIndex = 0;
    /// In a view that isn't wider than usual.
    float Width = 0;
};

/// A row that goes round and round, and comes to rest with one element in the middle. The elements have a
/// width of their own, and grow where so many wouldn't fill the view.
class InfiniteCarousel : public ScrollView {
public:
    static void Build(Builder<InfiniteCarousel>& ui);

    float SnapTime = 0.25f;
    AnimationCurve SnapCurve{{{0, 0, 2, 2}, {1, 1}}};
    /// It coasts until it is this slow.
    float VelocityThresholdToSnap = 200;
    /// Let go faster than this, it moves on by one.
    float QuickSwipeThreshold = 10;

    Event<int> SelectedIndexChanged;
    Event<std::string> SelectedElementChanged;

    /// One for each child of the content, in their order.
    void SetElements(std::span<const std::string> uids);
    /// At once; the events follow late in a frame.
    void SetInitialPosition(int index);
    void ScrollTo(int index);
    const Ref<InfiniteCarouselElement>& SelectedElement() const noexcept { return _selectedElement; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(float notches) override { SnapTo(Neighbour(notches < 0 ? 1 : -1)); }
    void OnRectChanged() override { FillView(); }
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    void FillView();
    float Spacing() const;
    void Wrap(bool atEnd);
    void SelectNearest();
    void SnapTo(InfiniteCarouselElement* target);
    Routine Snap(Ref<InfiniteCarouselElement> target);
    void StopSnap();

    template <class Visit>
    void ForEachElement(Visit visit) const;
    InfiniteCarouselElement* ElementWith(int initialIndex) const;
    InfiniteCarouselElement* Neighbour(int step) const;
    InfiniteCarouselElement* Nearest() const;
    float FromCentre(const InfiniteCarouselElement& element) const;

    Ref<InfiniteCarouselElement> _selectedElement;
    int _selectedElementIndex = 0;
    float _dragVectorX = 0;
    bool _draggingDirectionChanged = false;
    bool _isSnapping = false;
    bool _isSettingInitialPosition = false;
    NotCloned<std::shared_ptr<Coroutine>> _snapRoutine;
};

}  // namespace Havrel
