#pragma once

#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Havrel {

class CanvasManager;

/// Has the `CanvasManager` look after the canvas of its object for as long as it is enabled, from when there
/// is a manager. The builder's screens and dialogs have one.
class SafeCanvas : public Component {
public:
    static SafeCanvas* AddToObject(GameObject& object, RectTransform* safeArea, bool keepPlaneDistance,
                                   bool keepSortingLayer);

    /// The child that is fitted to the screen's safe area, or none.
    RectTransform* SafeArea() const noexcept { return _safeArea.Get(); }
    Canvas* GetCanvas() const { return GetGameObject()->GetComponent<Canvas>(); }
    bool KeepPlaneDistance() const noexcept { return _keepPlaneDistance; }
    bool KeepSortingLayer() const noexcept { return _keepSortingLayer; }

    void OverrideCanvasLayer(SortingLayer sortingLayer, int order);
    void ResetCanvasLayer() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void Register();

    Linked<RectTransform> _safeArea;
    Ref<CanvasManager> _manager;
    Rect _fittedTo;
    bool _holdOff = true;
    bool _keepPlaneDistance = false;
    bool _keepSortingLayer = false;
    SortingLayer _initialCanvasLayer = SortingLayer::Default;
    int _initialCanvasSortingOrder = 0;
};

}  // namespace Havrel
