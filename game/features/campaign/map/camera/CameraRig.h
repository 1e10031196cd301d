#pragma once

#include <optional>

#include "engine/math/Bounds.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "game/features/campaign/map/MapScene.h"

namespace Havrel {

/// How the map's free camera moves, apart from any scene: it is dragged and flung over the ground, pinched
/// nearer for as long as the fingers stay, brought nearer by the wheel, and panned from place to place.
/// Points of the screen are in pixels.
class CameraRig {
public:
    Vector3 Position;
    float DefaultHeight = MapScene::CameraHeight;
    /// Only X and Z count.
    Bounds Limits;
    Vector2 ScreenSize;

    static Quaternion Rotation() noexcept { return Quaternion::Euler(MapScene::CameraPitch, 0, 0); }
    /// From where a camera that much higher has the point in the middle of its view.
    static Vector3 GetPositionToLookAtPoint(Vector3 point, float height) noexcept;
    Vector3 GetPositionToLookAtPoint(Vector3 point) const noexcept {
        return GetPositionToLookAtPoint(point, DefaultHeight);
    }
    /// Zero where the ray misses the ground.
    Vector3 GroundUnder(Vector2 screenPoint) const noexcept;
    /// A little above the middle of the screen, where the eye rests.
    Vector3 MapCenter() const noexcept { return GroundUnder(Scale(ScreenSize, {0.5f, 0.6f})); }

    void BeginDrag(Vector2 screenPoint) noexcept;
    void Drag(Vector2 screenPoint) noexcept;
    void EndDrag() noexcept;

    void BeginPinch(Vector2 center) noexcept;
    /// Below 0 the fingers spread, and it comes nearer.
    void Pinch(float pixels) noexcept;
    void EndPinch() noexcept;
    /// It pans, or returns to the default zoom.
    bool IsGliding() const noexcept { return _glide.has_value(); }

    /// By notches of the wheel, towards what is under it and back up to the default height.
    void Zoom(Vector2 screenPoint, float notches) noexcept;

    void PanTo(Vector3 destination, float seconds) noexcept {
        _glide = Glide{Position, destination, seconds, true};
    }
    bool IsPanning() const noexcept { return _glide && _glide->IsPan; }

    /// Ends a fling and a pan.
    void Stop() noexcept;
    /// Once a frame.
    void Advance(float seconds) noexcept;

private:
    struct Glide {
        Vector3 From;
        Vector3 To;
        float Seconds;
        bool IsPan;
        float Elapsed = 0;
    };

    void MoveWithinLimits(Vector3 position) noexcept;
    void AdvanceFling(float seconds) noexcept;

    Vector2 _dragStartPosition;
    Vector2 _dragLastPosition;
    Vector3 _cameraDragStartPosition;
    bool _shouldFling = false;
    /// On the ground, in units a frame.
    Vector3 _flingVelocity;

    Vector3 _pinchStartPosition;
    Vector3 _positionToLookAtPinchCenter;
    float _pinchOffset = 0;

    std::optional<Glide> _glide;
};

}  // namespace Havrel
