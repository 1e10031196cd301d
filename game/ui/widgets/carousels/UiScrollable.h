#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Pages side by side, of which one is shown. A drag turns to the next or springs back.
class UiScrollable : public ScrollView {
public:
    static void Build(Builder<UiScrollable>& ui);

    float SnapTime = 0.2f;
    /// The share of its width that a drag must go to turn the page.
    float DragThresholdNormalized = 0.15f;

    /// Raised only for what the player does.
    Event<int> OnSelectedIndexChange;

    int SelectedIndex() const noexcept { return _selectedIndex; }
    void SnapToIndex(int index, bool instantSnap);
    void SetCanScroll(bool canScroll) noexcept { _canScroll = canScroll; }
    /// After pages have come or gone.
    void UpdateElementCount();

    void OnStarted() override { UpdateElementCount(); }
    void OnRectChanged() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(float notches) override;

private:
    void TurnBy(int pages);
    float PositionOfSelected() const noexcept;
    Routine Snap();

    bool _canScroll = true;
    int _selectedIndex = 0;
    int _numberElements = 0;
    NotCloned<std::shared_ptr<Coroutine>> _snapRoutine;
};

}  // namespace Havrel
