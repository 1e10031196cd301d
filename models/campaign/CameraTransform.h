#pragma once

#include "engine/math/Vector3.h"

namespace Havrel {

/// The map's camera at one moment. Two are equal when they differ by less than anybody could see.
struct CameraTransform {
    enum class eState { ZoomedOut, Transitionning, ZoomedIn };

    Vector3 Position;
    Vector3 Rotation;  // angles in degrees
    eState State = eState::ZoomedOut;
    float ZoomRatio = 0;  // 1 when zoomed out, 0 when zoomed in

    void Update(Vector3 position, Vector3 rotation) noexcept {
        Position = position;
        Rotation = rotation;
    }

    friend bool operator==(const CameraTransform& left, const CameraTransform& right) noexcept;
};

}  // namespace Havrel
