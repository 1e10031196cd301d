/*
 * Works out where a camera of fixed tilt stands while it is dragged, flung, pinched, zoomed or
 * panned over the ground at height 0. GroundUnder turns screen points into ground points, and
 * GetPositionToLookAtPoint turns those into camera positions. A gesture changes Position at once
 * or leaves a velocity or a glide, which Advance plays out frame by frame. ScreenSize has to be
 * set first, since pixels are divided by its height.
 */
#include "game/features/campaign/map/camera/CameraRig.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/animation/Ease.h"
#include "engine/cameras/Projection.h"
#include "engine/math/Scalar.h"

namespace Havrel {
namespace {

constexpr float MinHeight = 10;
// Units of the world to the height of the screen, so that the ground stays under the finger on each. From the
// default height.
constexpr float DragSpeed = 34.56f;
constexpr float ZoomSpeed = 192;
/// On the ground, between the last two frames of a drag.
constexpr float FlingMinDragDiff = 0.4f;
constexpr float FlingSpeed = 0.04f;
constexpr float FlingDecay = 0.7f;
constexpr float SlowestFling = 0.1f;
constexpr float ReturnToDefaultZoomDuration = 0.25f;

Vector3 Forward() noexcept { return CameraRig::Rotation() * Vector3::Forward(); }

}  // namespace

// Backs away from the point along the line of sight. At a pitch of 50, Forward().Y is about -0.77,
// so a height of 30 puts the camera some 25 units behind the point.
Vector3 CameraRig::GetPositionToLookAtPoint(Vector3 point, float height) noexcept {
    return point + Forward() * (height / Forward().Y);
}

Vector3 CameraRig::GroundUnder(Vector2 screenPoint) const noexcept {
    const Projection view(Position, Rotation(), {.FieldOfView = MapScene::FieldOfView}, ScreenSize);
    // The depth of 10 only gives the ray a direction; the next line stretches it until Y is 0.
    const Vector3 sight = view.ScreenToWorld(ToVector3(screenPoint, 10)) - Position;
    return sight.Y < 0 ? Position - sight * (Position.Y / sight.Y) : Vector3::Zero();
}

void CameraRig::BeginDrag(Vector2 screenPoint) noexcept {
    _flingVelocity = {};
    _shouldFling = false;
    _dragStartPosition = _dragLastPosition = screenPoint;
    _cameraDragStartPosition = Position;
}

void CameraRig::Drag(Vector2 screenPoint) noexcept {
    _shouldFling = Distance(GroundUnder(_dragLastPosition), GroundUnder(screenPoint)) > FlingMinDragDiff;
    _dragLastPosition = screenPoint;
    const float nearness = _cameraDragStartPosition.Y / DefaultHeight;
    // Counted from where the drag began. At the default height, 100 of 1080 pixels move it 3.2
    // units, at half that height 1.6.
    const Vector2 way = (_dragStartPosition - screenPoint) * (DragSpeed * nearness / ScreenSize.Y);
    MoveWithinLimits(_cameraDragStartPosition + Vector3{way.X, 0, way.Y});
}

void CameraRig::EndDrag() noexcept {
    // The last step decides whether it flings, the whole drag how fast: 10 units of ground give
    // 0.4 a frame.
    if (std::exchange(_shouldFling, false))
        _flingVelocity = (GroundUnder(_dragStartPosition) - GroundUnder(_dragLastPosition)) * FlingSpeed;
}

void CameraRig::BeginPinch(Vector2 center) noexcept {
    _flingVelocity = {};
    _pinchStartPosition = Position;
    _positionToLookAtPinchCenter = GetPositionToLookAtPoint(GroundUnder(center), Position.Y);
}

void CameraRig::Pinch(float pixels) noexcept {
    const float step = ZoomSpeed * pixels / ScreenSize.Y;
    _pinchOffset += step;
    Vector3 position = Position - Forward() * step;
    if (pixels < 0) {
        // The lower it is, the more it looks at the point between the fingers.
        const float nearness = 1 - InverseLerp(MinHeight, DefaultHeight, Position.Y);
        position =
            Lerp(_pinchStartPosition, _positionToLookAtPinchCenter, nearness) - Forward() * _pinchOffset;
    }
    if (position.Y >= MinHeight) Position = position;
}

void CameraRig::EndPinch() noexcept {
    _pinchOffset = 0;
    // From the lowered position back to the default height, over what is now in the middle. A pan
    // under way keeps its course.
    if (!_glide)
        _glide = Glide{Position, GetPositionToLookAtPoint(GroundUnder(ScreenSize / 2)),
                       ReturnToDefaultZoomDuration, false};
}

void CameraRig::Zoom(Vector2 screenPoint, float notches) noexcept {
    constexpr float NearerByNotch = 0.87f;
    _flingVelocity = {};
    const float height = std::clamp(Position.Y * std::pow(NearerByNotch, notches), MinHeight, DefaultHeight);
    const Vector3 target = GroundUnder(screenPoint);
    // Scaling the distance to the target keeps that point under the pointer. One notch takes a
    // height of 30 to 26.1.
    MoveWithinLimits(target + (Position - target) * (height / Position.Y));
}

void CameraRig::Stop() noexcept {
    _shouldFling = false;
    _flingVelocity = {};
    // A return to the default zoom goes on, or the camera would stay low.
    if (IsPanning()) _glide.reset();
}

void CameraRig::Advance(float seconds) noexcept {
    if (!_glide) return AdvanceFling(seconds);
    _glide->Elapsed += seconds;
    const float share = Clamp01(_glide->Elapsed / _glide->Seconds);
    Position = Lerp(_glide->From, _glide->To, Eased(_glide->IsPan ? Ease::InOut : Ease::Linear, share));
    if (share == 1) _glide.reset();
}

void CameraRig::AdvanceFling(float seconds) noexcept {
    if (_flingVelocity == Vector3::Zero()) return;
    MoveWithinLimits(Position + _flingVelocity);
    _flingVelocity = MoveTowards(_flingVelocity, Vector3::Zero(), FlingDecay * seconds);
    if (_flingVelocity.Length() < SlowestFling) _flingVelocity = {};
}

void CameraRig::MoveWithinLimits(Vector3 position) noexcept {
    // The limits are for the default height, from which it sees the same place.
    const Vector3 rise = Forward() * ((DefaultHeight - position.Y) / Forward().Y);
    // Height doesn't matter here: the clamped X and Z are taken at the default height, then moved
    // back down the line of sight.
    const Vector3 inside = Limits.ClosestPoint(position + rise);
    Position = Vector3{inside.X, DefaultHeight, inside.Z} - rise;
}

}  // namespace Havrel
