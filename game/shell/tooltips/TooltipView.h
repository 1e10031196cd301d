#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Base of the tooltips. It can't be seen until it has been filled.
class TooltipView : public TrackedView {
public:
    Event<> Close;
    /// With -1 for the left arrow and 1 for the right one.
    Event<int> ArrowPressed;

    void SetArrowsActiveState(bool show) const;

    bool FullyOccludes() const override { return false; }
    Routine OnLeaveView() override;

protected:
    /// Of the canvas among the popups. What is explained may lie in one, and questions still come in front.
    static constexpr int SortingOrder = 20;

    /// A dialog that a tap beside it closes, with two arrows. Returns its column.
    static Builder<RectTransform> BuildCard(const Builder<RectTransform>& ui);

    void ActivateCanvasGroup() const { _canvasGroup->Alpha = 1; }

    Wired<CanvasGroup> _canvasGroup;

private:
    Linked<GameObject> _leftArrow;
    Linked<GameObject> _rightArrow;
};

}  // namespace Havrel
