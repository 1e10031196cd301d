#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/GameObject.h"

namespace Ostrel {

/// Which object a track changes, said so that all clones of a template can share the clip.
class AnimationTarget {
public:
    /// The object that plays the clip.
    AnimationTarget() = default;
    /// What lies below that object, by names joined with "/".
    AnimationTarget(const char* path) : _path(path) {}
    /// This object of a template, or its counterpart in a clone, whatever it is named and wherever it is
    /// moved.
    AnimationTarget(GameObject* object);
    AnimationTarget(const Component* component) : AnimationTarget(component->GetGameObject()) {}
    template <class T>
    AnimationTarget(const Ref<T>& objectOrComponent) : AnimationTarget(&*objectOrComponent) {}
    template <class Node>
    requires(std::is_class_v<Node>&& std::convertible_to<const Node&, GameObject*>)
        AnimationTarget(const Node& node)
        : AnimationTarget(static_cast<GameObject*>(node)) {}

    /// None when there is no such object.
    GameObject* Find(GameObject& player) const;

    friend bool operator==(const AnimationTarget&, const AnimationTarget&) = default;

private:
    std::string _path;
    std::uint64_t _mark = 0;
};

inline const AnimationTarget Itself;

}  // namespace Ostrel
