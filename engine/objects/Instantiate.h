#pragma once

#include <concepts>

#include "engine/objects/Component.h"

namespace Ostrel {

/// Clones an object with its components and all below it: under the parent, else at the top of the active
/// scene. The clone's name ends in "(Clone)". What refers to other objects of the template is `Linked`.
GameObject* Instantiate(const GameObject* original, Transform* parent = nullptr);

namespace Detail {
Component* InstantiateWith(const Component* original, Transform* parent);
}

/// Clones the component's object and returns the component's counterpart.
template <std::derived_from<Component> T>
T* Instantiate(const T* original, Transform* parent = nullptr) {
    return static_cast<T*>(Detail::InstantiateWith(original, parent));
}

}  // namespace Ostrel
