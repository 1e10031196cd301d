#include "engine/cameras/Camera.h"

#include "engine/application/Screen.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

Camera* Camera::Main() { return FindComponent<Camera>(); }

Vector2 Camera::ViewSizeAt(float distance) const {
    return Screen::Size() * (2 * distance * std::tan(ToRadians(30)) / Screen::Size().Y);
}

Ray Camera::ScreenPointToRay(Vector2 point) const {
    const Vector2 offset = (point - Screen::Size() / 2) * (ViewSizeAt(1).Y / Screen::Size().Y);
    return {GetTransform()->Position(), GetTransform()->Rotation() * ToVector3(offset, 1).Normalized()};
}

Vector3 Camera::WorldToScreenPoint(Vector3 point) const {
    const Vector3 local = GetTransform()->Rotation().Inverse() * (point - GetTransform()->Position());
    return ToVector3(Screen::Size() / 2 + local.XY() * (Screen::Size().Y / ViewSizeAt(local.Z).Y), local.Z);
}

}  // namespace Ostrel
