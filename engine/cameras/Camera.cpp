/*
 * Turns a camera's lens and transform into projections, view sizes and rays, and keeps the shared
 * list of enabled cameras from which Main chooses. GetProjection takes a new snapshot on each
 * call, so results follow the current transform and screen size.
 */
#include "engine/cameras/Camera.h"

#include "engine/application/Screen.h"
#include "engine/objects/EnabledOnes.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

Camera* Camera::Main() {
    for (Camera* const camera : AllEnabled()) {
        if (camera->GetGameObject()->Tag() == "MainCamera") return camera;
    }
    return AllEnabled().empty() ? nullptr : AllEnabled().front();
}

const std::vector<Camera*>& Camera::AllEnabled() { return EnabledOnes<Camera>(); }

// With an orthographic size of 5 on 1920 by 1080 pixels, a unit is 540 / 5 = 108 pixels, and the
// view about 17.8 by 10 units.
Vector2 Camera::ViewSizeAt(float distance) const {
    return Screen::Size() / GetProjection().PixelsPerUnit(distance);
}

Projection Camera::GetProjection() const {
    return {GetTransform()->Position(), GetTransform()->Rotation(), Lens, Screen::Size()};
}

Vector3 Camera::ScreenToViewportPoint(Vector3 point) { return Unscale(point, ToVector3(Screen::Size(), 1)); }

Ray Camera::ScreenPointToRay(Vector2 point) const {
    // In the camera's own space first: far from the origin, the difference of two points would be coarse.
    const Projection unplaced({}, {}, Lens, Screen::Size());
    // In perspective, the point at distance 0 all but falls on the camera; in an orthographic view
    // it is shifted sideways, and the ray runs straight ahead.
    const Vector3 near = unplaced.ScreenToWorld(ToVector3(point, 0));
    const Vector3 far = unplaced.ScreenToWorld(ToVector3(point, 1));
    const Quaternion rotation = GetTransform()->Rotation();
    return {GetTransform()->Position() + rotation * near, rotation * (far - near).Normalized()};
}

Ray Camera::ViewportPointToRay(Vector2 point) const { return ScreenPointToRay(Scale(point, Screen::Size())); }

void Camera::OnEnabled() { EnabledOnes<Camera>().push_back(this); }

// The list holds plain pointers, so a camera must leave it before it is destroyed.
void Camera::OnDisabled() { std::erase(EnabledOnes<Camera>(), this); }

}  // namespace Ostrel
