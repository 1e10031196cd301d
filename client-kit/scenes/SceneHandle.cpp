/*
 * Switching the one root switches every gathered object with it, and the hook for subclasses runs
 * only after that.
 */
#include "client-kit/scenes/SceneHandle.h"

#include "engine/scenes/SceneManager.h"

namespace Brannoc::Assets {

void SceneHandle::SetActive(bool active) {
    _rootObject->SetActive(active);
    OnActiveStateChanged(active);
}

std::shared_ptr<AsyncOperation> SceneHandle::UnloadAsync() const {
    return Ostrel::SceneManager::UnloadScene(Scene.Get());
}

}  // namespace Brannoc::Assets
