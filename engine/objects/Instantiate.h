#pragma once

#include <concepts>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Ostrel {

/// Clones an object with its components and all below it: under the parent, else at the top of the active
/// scene. The clone's name ends in "(Clone)". What refers to other objects of the template is `Linked`.
GameObject* Instantiate(const GameObject* original, Transform* parent = nullptr);

/// A place in the world, which a clone takes before it wakes.
struct Placement {
    Vector3 Position;
    Quaternion Rotation;
};

GameObject* Instantiate(const GameObject* original, const Placement& placement, Transform* parent = nullptr);

namespace Detail {
Component* InstantiateWith(const Component* original, Transform* parent, const Placement* placement);
}

/// Clones the component's object and returns the component's counterpart.
template <std::derived_from<Component> T>
T* Instantiate(const T* original, Transform* parent = nullptr) {
    return static_cast<T*>(Detail::InstantiateWith(original, parent, nullptr));
}

template <std::derived_from<Component> T>
T* Instantiate(const T* original, const Placement& placement, Transform* parent = nullptr) {
    return static_cast<T*>(Detail::InstantiateWith(original, parent, &placement));
}

}  // namespace Ostrel
