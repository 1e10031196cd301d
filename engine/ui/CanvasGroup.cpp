/*
 * Decides whether an object may be used by walking up to the top of its tree: one enabled group
 * that isn't interactable forbids it.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

bool CanvasGroup::AllowInteraction(const Transform& transform) {
    const auto* const group = transform.GetGameObject()->GetComponent<CanvasGroup>();
    if (group && group->IsEnabled() && !group->IsInteractable) return false;
    return !transform.Parent() || AllowInteraction(*transform.Parent());
}

}  // namespace Ostrel
