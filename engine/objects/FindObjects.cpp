/*
 * Gathers the top objects of the live scenes, the starting point of the searches in the header.
 * The search by name goes through the transforms, since an object is given one when it is made.
 */
#include "engine/objects/FindObjects.h"

#include "engine/loop/Engine.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

std::vector<GameObject*> RootObjects() {
    std::vector<GameObject*> roots;
    for (const Scene* scene : Engine::Current().World.LiveScenes()) {
        for (const auto& object : scene->Objects())
            roots.push_back(object.get());
    }
    return roots;
}

GameObject* FindObject(std::string_view name) {
    for (const Transform* transform : FindComponents<Transform>()) {
        if (transform->Name() == name) return transform->GetGameObject();
    }
    return nullptr;
}

}  // namespace Ostrel
