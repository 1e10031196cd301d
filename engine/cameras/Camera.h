#pragma once

#include "engine/math/Ray.h"
#include "engine/objects/Component.h"

namespace Ostrel {

/// Looks along its object's forward axis.
class Camera : public Component {
public:
    static Camera* Main();

    float Depth() const noexcept { return 0; }
    /// How much of the world it sees at that distance.
    Vector2 ViewSizeAt(float distance) const;
    Ray ScreenPointToRay(Vector2 point) const;
    Vector3 WorldToScreenPoint(Vector3 point) const;
};

}  // namespace Ostrel
