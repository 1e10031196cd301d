#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Brannoc {

/// The object's component of that type; adds one when it has none, and tells so.
template <std::derived_from<Component> T>
T* GetOrAddComponent(GameObject& object, bool& wasAdded) {
    T* const component = object.GetComponent<T>();
    wasAdded = !component;
    return component ? component : object.AddComponent<T>();
}
template <std::derived_from<Component> T>
T* GetOrAddComponent(GameObject& object) {
    bool wasAdded = false;
    return GetOrAddComponent<T>(object, wasAdded);
}

void SetActiveAll(const std::vector<GameObject*>& objects, bool isActive);

/// Puts them under the parent, in their order. They keep their place in the world.
void SetParentAll(const std::vector<GameObject*>& objects, Transform* parent);

/// The object itself or the first below it that bears the name, depth first and inactive ones included.
GameObject* FindObject(GameObject& parent, std::string_view name);

}  // namespace Brannoc
