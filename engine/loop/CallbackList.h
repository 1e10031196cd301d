#pragma once

#include <cstddef>
#include <vector>

#include "engine/loop/Guarded.h"
#include "engine/objects/Component.h"

namespace Ostrel {

/// The components that override one callback, in the order of their creation.
class CallbackList {
public:
    void Add(Component& component) { _components.push_back(&component); }

    /// Calls those that are active and enabled. What is created meanwhile has its turn the next time.
    template <class... Parameters>
    void Call(void (Component::*callback)(Parameters...), Parameters... arguments) const {
        const std::size_t count = _components.size();
        for (std::size_t i = 0; i < count; ++i) {
            Component& component = *_components[i];
            if (component.IsActiveAndEnabled()) Guarded([&] { (component.*callback)(arguments...); });
        }
    }

    /// Before their memory goes.
    void RemoveDestroyed() {
        std::erase_if(_components, [](const Component* component) { return component->IsDestroyed(); });
    }

private:
    std::vector<Component*> _components;
};

}  // namespace Ostrel
