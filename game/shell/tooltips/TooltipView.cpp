/*
 * Builds the frame that the tooltips share and governs when it can be seen. `BuildCard` sets the
 * canvas group's alpha to 0, and `OnLeaveView` does so again before the base class runs its own
 * leaving step. A subclass therefore has to call `ActivateCanvasGroup` on every showing, once its
 * content is in place.
 */
#include "game/shell/tooltips/TooltipView.h"

#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

Node::Box TooltipView::BuildCard(const Node::Box& ui) {
    auto& view = *ui.SceneObject().GetComponent<TooltipView>();
    const auto card = ui.Dialog().Pad(Space::Large).Gap(Space::Medium);
    ui.Get<Canvas>()->SortingOrder = SortingOrder;
    ui.Find("Scrim").TouchArea("Outside").OnClick(&TooltipView::Close);
    card.CloseCross().OnClick(&TooltipView::Close);
    const auto arrow = [&](const char* name, const char* icon, Align side, int step) {
        // The sign of `step` moves the arrow away from its edge: -1 gives -56 for the left one, 1
        // gives 56 for the right one.
        const Vector2 outwards{56.f * static_cast<float>(step), 0};
        return card.IconButton(name, icon)
            .Pin(side, Align::Center, outwards)
            .Hidden()
            .OnClick(&TooltipView::ArrowPressed, step);
    };
    view._leftArrow = arrow("Left", "chevron-left", Align::Start, -1);
    view._rightArrow = arrow("Right", "chevron-right", Align::End, 1);
    view._canvasGroup = ui;
    view._canvasGroup->Alpha = 0;
    return card;
}

Routine TooltipView::OnLeaveView() {
    _canvasGroup->Alpha = 0;
    return NavigationView::OnLeaveView();
}

void TooltipView::SetArrowsActiveState(bool show) const {
    Activate(_leftArrow, show);
    Activate(_rightArrow, show);
}

}  // namespace Havrel
