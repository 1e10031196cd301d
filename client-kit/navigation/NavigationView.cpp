/*
 * Gives views their default hooks, most of which do nothing, and handles the sorting layer of
 * their canvas. Gaining focus and backing out are passed on to the manager, if one is set.
 */
#include "client-kit/navigation/NavigationView.h"

#include "engine/ui/Canvas.h"

namespace Brannoc {

Routine NavigationView::OnResolveView() { co_return; }

Routine NavigationView::OnEnterView() { co_return; }

Routine NavigationView::OnLoseFocus() { co_return; }

Routine NavigationView::OnGainFocus() {
    if (_manager) _manager->ViewGotFocus(*this);
    co_return;
}

void NavigationView::OnOcclusionStateChanged(bool occluded) { GetGameObject()->SetActive(!occluded); }

Routine NavigationView::OnLeaveView() { co_return; }

void NavigationView::OnBackOut() {
    if (_manager) _manager->RemoveTopView();
}

Canvas* NavigationView::GetCanvas() const { return GetGameObject()->GetComponent<Canvas>(); }

// Resets first so that the initial layer is recorded before it is overwritten.
void NavigationView::SetLayer(SortingLayer newLayer) {
    ResetLayer();
    if (Canvas* const canvas = GetCanvas()) canvas->Sorting = newLayer;
}

// The first call records the layer, and later ones restore it.
void NavigationView::ResetLayer() {
    Canvas* const canvas = GetCanvas();
    if (!canvas) return;
    // Not in `OnCreated`: a popup is set up before it first wakes.
    if (!_initialLayer) _initialLayer = canvas->Sorting;
    canvas->Sorting = *_initialLayer;
}

}  // namespace Brannoc
