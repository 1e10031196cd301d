#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "engine/scenes/Scene.h"
#include "engine/scenes/SceneManager.h"
#include "support/collections/OrderedDictionary.h"

namespace Ostrel {

/// The scenes with all their objects.
class World {
public:
    World();

    void Register(std::string name, std::function<void()> build);
    std::shared_ptr<AsyncOperation> Load(const std::string& name, LoadSceneMode mode);
    std::shared_ptr<AsyncOperation> Unload(Scene& scene);
    const std::string& NameOf(int index) const;

    Scene* Find(const std::string& name) const noexcept;
    /// The loaded scenes in their order, then the survivors.
    std::vector<const Scene*> LiveScenes() const;
    Scene& Active() const noexcept { return *_active; }
    void SetActive(Scene& scene) noexcept { _active = &scene; }

    /// Holds what outlives the loading of scenes.
    Scene& Survivors() noexcept { return _survivors; }
    /// Holds what is only there to be cloned.
    Scene& Templates() noexcept { return _templates; }

    /// Loads and unloads what was asked for before now.
    void RunLoads();
    void DestroyAll();

private:
    class SceneChange;

    std::shared_ptr<AsyncOperation> Queue(std::function<void()> change);
    void LoadNow(const std::string& name, LoadSceneMode mode);
    void UnloadNow(const Scene* scene);
    Scene& Open(std::string name);

    OrderedDictionary<std::string, std::function<void()>> _known;
    std::vector<std::shared_ptr<SceneChange>> _changes;
    std::vector<std::unique_ptr<Scene>> _scenes;
    Scene* _active;
    Scene _survivors{"Survivors"};
    Scene _templates{"Templates", false};
};

}  // namespace Ostrel
