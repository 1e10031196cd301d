/*
 * Keeps a canvas registered with the CanvasManager while its component is enabled. If no manager
 * is found yet, OnUpdate tries again each time; once there is one, it refits the canvas whenever
 * the screen's safe area changes.
 */
#include "game/ui/widgets/canvas/SafeCanvas.h"

#include "engine/application/Screen.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

SafeCanvas* SafeCanvas::AddToObject(GameObject& object, RectTransform* safeArea, bool keepPlaneDistance,
                                    bool keepSortingLayer) {
    auto* const canvas = object.AddComponent<SafeCanvas>();
    canvas->_safeArea = safeArea;
    canvas->_keepPlaneDistance = keepPlaneDistance;
    canvas->_keepSortingLayer = keepSortingLayer;
    // Until here OnEnabled must not register, as the safe area and the flags weren't set; from now
    // on it may.
    canvas->_holdOff = false;
    if (object.IsActive()) canvas->Register();
    return canvas;
}

void SafeCanvas::OverrideCanvasLayer(SortingLayer sortingLayer, int order) {
    _initialCanvasLayer = std::exchange(GetCanvas()->Sorting, sortingLayer);
    _initialCanvasSortingOrder = std::exchange(GetCanvas()->SortingOrder, order);
}

void SafeCanvas::ResetCanvasLayer() const {
    GetCanvas()->Sorting = _initialCanvasLayer;
    GetCanvas()->SortingOrder = _initialCanvasSortingOrder;
}

void SafeCanvas::OnEnabled() {
    if (!_holdOff) Register();
}

void SafeCanvas::OnUpdate() {
    if (!_manager) return Register();
    // Unlike a phone's screen, a window changes its shape.
    if (std::exchange(_fittedTo, Screen::SafeArea()) == Screen::SafeArea()) return;
    // SetCameraOnCanvas may reset the layer to the manager's own, which would undo
    // OverrideCanvasLayer.
    const SortingLayer layer = GetCanvas()->Sorting;
    _manager->SetCameraOnCanvas(*this);
    GetCanvas()->Sorting = layer;
}

void SafeCanvas::Register() {
    _manager = RootServices::TryGet<CanvasManager>();
    _fittedTo = Screen::SafeArea();
    if (_manager) _manager->RegisterCanvas(*this);
}

void SafeCanvas::OnDisabled() {
    // The manager is cleared in the same step, so a second call unregisters nothing.
    if (const auto manager = std::exchange(_manager, nullptr)) manager->UnRegisterCanvas(*this);
}

}  // namespace Havrel
