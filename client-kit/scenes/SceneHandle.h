#pragma once

#include <memory>

#include "core/routines/AsyncOperation.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/scenes/Scene.h"

namespace Brannoc::Assets {

/// A loaded scene, all of whose objects have been gathered below one root.
class SceneHandle {
public:
    SceneHandle(Ref<Ostrel::Scene> scene, Ref<GameObject> rootObject)
        : Scene(std::move(scene)), _rootObject(std::move(rootObject)) {}
    virtual ~SceneHandle() = default;

    void SetActive(bool active);
    std::shared_ptr<AsyncOperation> UnloadAsync() const;

    /// The first on one of the objects that stood at the scene's top, or none.
    template <class T>
    T* GetRootComponent() const {
        for (const auto& child : _rootObject->GetTransform()->Children()) {
            if (T* const component = child->template GetComponent<T>()) return component;
        }
        return nullptr;
    }

    const Ref<Ostrel::Scene> Scene;

protected:
    virtual void OnActiveStateChanged(bool /*isActive*/) {}

private:
    const Ref<GameObject> _rootObject;
};

}  // namespace Brannoc::Assets
