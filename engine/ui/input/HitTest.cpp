/*
 * Finds the object that a touch reaches by going through the canvases from the last drawn to the
 * first, and in each from the last child back to the parent. A ray through the screen point is
 * turned into a point in each object's own space, by which its filters and targets judge. The
 * first object that catches it ends the search.
 */
#include "engine/ui/input/HitTest.h"

#include "engine/math/Plane.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/input/IHitTarget.h"

namespace Ostrel {

namespace {

std::optional<Vector2> LocalPoint(const Transform& transform, const Ray& ray) {
    const Vector3 scale = transform.WorldScale();
    const auto distance = Plane(transform.Forward(), transform.Position()).Raycast(ray);
    // There is no point when the ray misses the object's plane, or when a scale of 0 leaves the
    // transform without an inverse.
    if (!distance || scale.X == 0 || scale.Y == 0) return std::nullopt;
    return transform.InverseTransformPoint(ray.PointAt(*distance)).XY();
}

/// Whether some enabled component of that kind passes the test at the point where the ray meets the object.
template <class T, class Test>
bool Any(const GameObject& object, const Ray& ray, Test test) {
    for (const auto& component : object.Components()) {
        const auto* const match = component->IsEnabled() ? dynamic_cast<const T*>(component.get()) : nullptr;
        if (match && test(*match, LocalPoint(*object.GetTransform(), ray))) return true;
    }
    return false;
}

bool LetsTouchesPass(const GameObject& object) {
    const auto* const group = object.GetComponent<CanvasGroup>();
    return group && group->IsEnabled() && !group->BlocksInput;
}

// HitWithin sees groups only from the canvas downwards, so a nested canvas needs this look at
// itself and all its ancestors.
bool IsPassedFromAbove(const Transform* transform) {
    return transform &&
           (LetsTouchesPass(*transform->GetGameObject()) || IsPassedFromAbove(transform->Parent()));
}

GameObject* HitWithin(GameObject& object, const Ray& ray) {
    const auto shuts = [](const IHitFilter& filter, auto point) {
        return !point || !filter.LetsThrough(*point);
    };
    // Returning here shuts out the children too. A filter also shuts when there is no point to ask
    // it about.
    if (LetsTouchesPass(object) || Any<IHitFilter>(object, ray, shuts)) return nullptr;

    const auto& children = object.GetTransform()->Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (Canvas::IsHidden(**child)) continue;
        const auto* const canvas = (*child)->GetComponent<Canvas>();
        if (canvas && (canvas->OverridesSorting || !canvas->TakesInput)) continue;
        if (GameObject* const hit = HitWithin(**child, ray)) return hit;
    }
    // The object itself is asked after its children, since they are drawn over it.
    const auto catches = [](const IHitTarget& target, auto point) { return point && target.IsHit(*point); };
    return Any<IHitTarget>(object, ray, catches) ? &object : nullptr;
}

}  // namespace

GameObject* HitTest(Vector2 point) {
    const auto& canvases = Canvas::InDrawOrder();
    for (auto it = canvases.rbegin(); it != canvases.rend(); ++it) {
        const Canvas& canvas = **it;
        if (!canvas.TakesInput || IsPassedFromAbove(canvas.GetTransform())) continue;
        if (GameObject* const hit = HitWithin(*canvas.GetGameObject(), canvas.ScreenPointToRay(point)))
            return hit;
    }
    return nullptr;
}

}  // namespace Ostrel
