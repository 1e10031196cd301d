/*
 * Switches or reparents lists of objects, which must hold no null, and searches a tree by name.
 */
#include "runtime-kit/extensions/GameObjectExtension.h"

namespace Brannoc {

void SetActiveAll(const std::vector<GameObject*>& objects, bool isActive) {
    for (GameObject* object : objects)
        object->SetActive(isActive);
}

void SetParentAll(const std::vector<GameObject*>& objects, Transform* parent) {
    for (GameObject* object : objects)
        object->GetTransform()->SetParent(parent);
}

GameObject* FindObject(GameObject& parent, std::string_view name) {
    if (parent.Name() == name) return &parent;
    // Searches a child's whole branch before its next sibling, so a deep match under the first
    // child beats the second child itself.
    for (const auto& child : parent.GetTransform()->Children()) {
        if (GameObject* found = FindObject(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace Brannoc
