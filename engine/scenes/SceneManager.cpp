/*
 * Passes requests for scenes on to the world of the current engine and keeps no state of its own.
 * Loading and unloading are only queued there, and the caller gets an operation that completes
 * later.
 */
#include "engine/scenes/SceneManager.h"

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"

namespace Ostrel {

void SceneManager::Register(std::string name, std::function<void()> build) {
    Engine::Current().World.Register(std::move(name), std::move(build));
}

std::shared_ptr<AsyncOperation> SceneManager::LoadScene(const std::string& name, LoadSceneMode mode) {
    return Engine::Current().World.Load(name, mode);
}

std::shared_ptr<AsyncOperation> SceneManager::LoadScene(int index, LoadSceneMode mode) {
    // The index becomes a name at once, so a wrong one throws here and not in a later frame.
    return LoadScene(Engine::Current().World.NameOf(index), mode);
}

std::shared_ptr<AsyncOperation> SceneManager::UnloadScene(Scene* scene) {
    ThrowIfNull(scene, "scene");
    return Engine::Current().World.Unload(*scene);
}

Scene* SceneManager::ActiveScene() { return &Engine::Current().World.Active(); }

void SceneManager::SetActiveScene(Scene* scene) {
    ThrowIfNull(scene, "scene");
    Engine::Current().World.SetActive(*scene);
}

Scene* SceneManager::FindScene(const std::string& name) { return Engine::Current().World.Find(name); }

}  // namespace Ostrel
