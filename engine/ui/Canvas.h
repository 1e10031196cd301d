#pragma once

#include <cstdint>
#include <vector>

#include "engine/cameras/Camera.h"
#include "engine/math/Ray.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"
#include "engine/ui/SortingLayer.h"

namespace Ostrel {

enum class RenderMode {
    /// In front of all cameras; its world is the screen, in pixels.
    Overlay,
    /// Stands in front of its camera and fills its view. Without a camera it is an overlay.
    Camera,
    /// Stands wherever it is put.
    World
};

/// The root of an interface: what lies below it is drawn in the order of the tree, and can be touched. One
/// that lies below another takes mode, camera and scale from that, and its sorting too unless it overrides
/// it. Disabled, it hides all below it, which otherwise goes on as before.
class Canvas : public Component {
public:
    SortingLayer Sorting = SortingLayer::Default;
    int SortingOrder = 0;
    bool OverridesSorting = false;
    /// Without this, nothing that is drawn by it can be touched.
    bool TakesInput = true;

    RenderMode Mode() const noexcept { return Root()._mode; }
    void SetMode(RenderMode mode);

    /// None for an overlay. A canvas in the world that has none is seen by the main camera.
    Camera* GetCamera() const;
    void SetCamera(Camera* camera);

    float PlaneDistance() const noexcept { return Root()._planeDistance; }
    void SetPlaneDistance(float distance);

    /// Pixels for each of its units.
    float ScaleFactor() const;

    Ray ScreenPointToRay(Vector2 point) const;
    Vector2 WorldToScreenPoint(Vector3 point) const;

    const Canvas& Root() const noexcept;
    bool IsRoot() const noexcept { return &Root() == this; }
    /// Whether it is drawn in a turn of its own, not in that of the canvas above.
    bool IsSortedAlone() const noexcept { return OverridesSorting || IsRoot(); }

    /// Another number each time that it comes up, as a popup does that is used again.
    std::int64_t Showing() const noexcept { return _showing; }

    /// The nearest on or above the object, or none.
    static Canvas* Of(const Transform& transform) noexcept;

    /// Those that are sorted alone and aren't hidden, from back to front: by camera, with overlays last, then
    /// by sorting layer and order, then by their place in the tree. Valid until the next call.
    static const std::vector<Canvas*>& InDrawOrder();

    /// Whether drawing and touches pass over this object and all below it.
    static bool IsHidden(const GameObject& object);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnParentChanged() override { Fit(); }

private:
    friend class Layout;

    static void FitAll();
    void Fit() const;

    RenderMode _mode = RenderMode::Overlay;
    Linked<Camera> _camera;
    float _planeDistance = 10;
    std::int64_t _showing = 0;
};

}  // namespace Ostrel
