#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scenes/Scene.h"
#include "engine/scenes/SceneManager.h"

namespace Ostrel {

/// The scenes with all their objects.
class World {
public:
    World();

    void Register(std::string name, std::function<void()> build);
    std::shared_ptr<AsyncOperation> Load(const std::string& name, LoadSceneMode mode);

    Scene* Find(const std::string& name) const noexcept;
    /// The loaded scenes in their order, then the survivors.
    std::vector<const Scene*> LiveScenes() const;
    Scene& Active() const noexcept { return *_active; }
    void SetActive(Scene& scene) noexcept { _active = &scene; }

    /// Holds what outlives the loading of scenes.
    Scene& Survivors() noexcept { return _survivors; }
    /// Holds what is only there to be cloned.
    Scene& Templates() noexcept { return _templates; }

    /// Loads what was asked for before now.
    void RunLoads();
    void DestroyAll();

private:
    class SceneLoad;

    void Run(SceneLoad& load);
    Scene& Open(std::string name);

    std::unordered_map<std::string, std::function<void()>> _known;
    std::vector<std::shared_ptr<SceneLoad>> _loads;
    std::vector<std::unique_ptr<Scene>> _scenes;
    Scene* _active;
    Scene _survivors{"Survivors"};
    Scene _templates{"Templates", false};
};

}  // namespace Ostrel
