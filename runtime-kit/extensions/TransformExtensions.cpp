/*
 * Resets transforms in local or world terms, and walks their tree down by name or up to count
 * levels.
 */
#include "runtime-kit/extensions/TransformExtensions.h"

#include "engine/objects/GameObject.h"

namespace Brannoc {

void ResetLocal(Transform& transform) {
    transform.SetLocalPosition({});
    transform.SetLocalRotation({});
    transform.SetLocalScale(Vector3::One());
}

void SetParentReset(Transform& child, Transform* parent) {
    child.SetParent(parent, false);
    // Comes last, so that the local values are reset relative to the new parent, whatever the move
    // made of them.
    ResetLocal(child);
}

void Reset(Transform& transform) {
    transform.SetPosition({});
    transform.SetRotation({});
}

Transform* FindRecursive(Transform* parent, std::string_view name) {
    if (!parent) return nullptr;
    // Direct children go before deeper matches. The parent's own name isn't tested, unlike in
    // FindObject.
    if (Transform* found = parent->Find(name)) return found;
    for (const auto& child : parent->Children()) {
        if (Transform* found = FindRecursive(child->GetTransform(), name)) return found;
    }
    return nullptr;
}

int GetNestingLevel(const Transform& transform) {
    int level = 0;
    // Counting starts at the parent: a root gives 0, its grandchild 2.
    for (const Transform* parent = transform.Parent(); parent; parent = parent->Parent())
        ++level;
    return level;
}

}  // namespace Brannoc
