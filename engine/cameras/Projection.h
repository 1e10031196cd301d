#pragma once

#include "engine/math/Matrix.h"

namespace Ostrel {

/// How much of the world a camera takes in.
struct Lens {
    /// From the lower to the upper edge, in degrees.
    float FieldOfView = 60;
    /// Without perspective, things are as large at any distance.
    bool IsOrthographic = false;
    /// Half of the height that is then seen.
    float OrthographicSize = 5;
    float NearClip = 0.3f;
    float FarClip = 1000;
};

/// What a camera does to points at one moment. A point on the screen is in pixels from the lower left, with
/// the distance in front of the camera as its Z.
class Projection {
public:
    Projection(Vector3 position, Quaternion rotation, const Lens& lens, Vector2 screenSize) noexcept;

    /// For what is placed in pixels already.
    static Projection OfScreen(Vector2 screenSize) noexcept;

    /// To the camera's own space, in which it looks along Z.
    const Matrix& WorldToView() const noexcept { return _worldToView; }

    float PixelsPerUnit(float distance) const noexcept {
        return _lens.IsOrthographic ? _focus : _focus / NotZero(distance);
    }
    bool Sees(float distance) const noexcept {
        return distance >= _lens.NearClip && distance <= _lens.FarClip;
    }
    float NearClip() const noexcept { return _lens.NearClip; }
    float FarClip() const noexcept { return _lens.FarClip; }

    Vector3 ViewToScreen(Vector3 point) const noexcept {
        return ToVector3(_center + point.XY() * PixelsPerUnit(point.Z), point.Z);
    }
    Vector3 WorldToScreen(Vector3 point) const noexcept {
        return ViewToScreen(_worldToView.MultiplyPoint(point));
    }
    Vector3 ScreenToWorld(Vector3 point) const noexcept;

private:
    static float NotZero(float distance) noexcept { return distance == 0 ? 1e-6f : distance; }

    Lens _lens;
    Vector2 _center;
    float _focus;  // pixels to the unit, at a distance of 1
    Matrix _viewToWorld;
    Matrix _worldToView;
};

}  // namespace Ostrel
