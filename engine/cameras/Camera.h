#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/cameras/Projection.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Ostrel {

class RenderPipeline;

/// Looks along its object's forward axis and fills the screen. A point of the screen is in pixels from the
/// lower left, one of the viewport in shares of that; the Z of both is the distance in front of the camera.
class Camera final : public Component {
public:
    Ostrel::Lens Lens;
    LayerMask CullingMask = LayerMask::All();
    /// Covers what the cameras before it have drawn. Without one, it draws over that.
    std::optional<Color> Background;
    /// None for the default one.
    std::shared_ptr<RenderPipeline> Pipeline;

    /// Of the enabled ones, the first with the tag "MainCamera", else the first of all, or none.
    static Camera* Main();
    /// In the order in which they were enabled.
    static const std::vector<Camera*>& AllEnabled();

    /// Cameras draw in the order of their depths.
    float Depth() const noexcept { return _depth; }
    void SetDepth(float depth) noexcept { _depth = depth; }

    /// How much of the world it sees at that distance.
    Vector2 ViewSizeAt(float distance) const;

    Projection GetProjection() const;
    Vector3 WorldToScreenPoint(Vector3 point) const { return GetProjection().WorldToScreen(point); }
    Vector3 ScreenToWorldPoint(Vector3 point) const { return GetProjection().ScreenToWorld(point); }
    Vector3 WorldToViewportPoint(Vector3 point) const {
        return ScreenToViewportPoint(WorldToScreenPoint(point));
    }
    static Vector3 ScreenToViewportPoint(Vector3 point);

    Ray ScreenPointToRay(Vector2 point) const;
    Ray ViewportPointToRay(Vector2 point) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    float _depth = 0;
};

}  // namespace Ostrel
