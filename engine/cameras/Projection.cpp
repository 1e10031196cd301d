/*
 * Maps points between screen and world by a pair of matrices and one factor, the pixels that a
 * unit takes up at distance 1.
 */
#include "engine/cameras/Projection.h"

#include <limits>

namespace Ostrel {

// On a height of 1080, 60 degrees give 540 / tan(30°), about 935, and an orthographic size of 5
// gives 108. _center must stay declared ahead of _focus, which reads it.
Projection::Projection(Vector3 position, Quaternion rotation, const Lens& lens, Vector2 screenSize) noexcept
    : _lens(lens),
      _center(screenSize / 2),
      _focus(_center.Y /
             (lens.IsOrthographic ? lens.OrthographicSize : std::tan(ToRadians(lens.FieldOfView) / 2))),
      _viewToWorld(Matrix::Place(position, rotation, Vector3::One())),
      _worldToView(_viewToWorld.Inverse()) {}

Projection Projection::OfScreen(Vector2 screenSize) noexcept {
    constexpr float far = std::numeric_limits<float>::max();
    // Half the height as size makes a unit one pixel; with the position in the middle, (10, 20)
    // lands on pixel (10, 20).
    const Lens lens{
        .IsOrthographic = true, .OrthographicSize = screenSize.Y / 2, .NearClip = -far, .FarClip = far};
    return {ToVector3(screenSize / 2), {}, lens, screenSize};
}

Vector3 Projection::ScreenToWorld(Vector3 point) const noexcept {
    return _viewToWorld.MultiplyPoint(ToVector3((point.XY() - _center) / PixelsPerUnit(point.Z), point.Z));
}

}  // namespace Ostrel
