/*
 * Carries a ray into the collider's own space, lets the shape find where it enters, and keeps what
 * lies ahead. The direction isn't made unit length there, so a distance means the same in both
 * spaces.
 */
#include "engine/physics/Collider.h"

#include "engine/objects/EnabledOnes.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

std::optional<float> Collider::Raycast(const Ray& ray) const {
    const Matrix toLocal = GetTransform()->LocalToWorld().Inverse();
    const Ray local{toLocal.MultiplyPoint(ray.Origin) - Center, toLocal.MultiplyVector(ray.Direction)};
    // Shapes divide by the direction's length, so a zero one must not reach them.
    if (local.Direction == Vector3{}) return std::nullopt;
    const auto distance = Enter(local);
    // An empty distance compares as less than 0, so a miss ends here as well.
    return distance > 0 ? distance : std::nullopt;
}

void Collider::OnEnabled() { EnabledOnes<Collider>().push_back(this); }

void Collider::OnDisabled() { std::erase(EnabledOnes<Collider>(), this); }

std::optional<float> SphereCollider::Enter(const Ray& ray) const {
    // With radius 0.5, origin (0, 0, -2) and direction (0, 0, 2): pace 4, nearest 1, within 0.25,
    // so it enters at 1 - 0.25 = 0.75 directions, or 1.5 units.
    const float pace = ray.Direction.SquaredLength();
    const float nearest = -Dot(ray.Origin, ray.Direction) / pace;
    const float within = Radius * Radius - ray.PointAt(nearest).SquaredLength();
    if (within < 0) return std::nullopt;
    return nearest - std::sqrt(within / pace);
}

}  // namespace Ostrel
