#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/GameObject.h"

namespace Ostrel {

// Searches through all loaded scenes, but not the templates: too slow for every frame.

/// The objects at the top of the scenes.
std::vector<GameObject*> RootObjects();

/// The first active object of that name, or none.
GameObject* FindObject(std::string_view name);

template <class T>
std::vector<T*> FindComponents(bool includeInactive = false) {
    std::vector<T*> found;
    for (const GameObject* root : RootObjects()) {
        const auto below = root->GetComponentsInChildren<T>(includeInactive);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

template <class T>
T* FindComponent(bool includeInactive = false) {
    for (const GameObject* root : RootObjects()) {
        if (T* const found = root->GetComponentInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
}

}  // namespace Ostrel
