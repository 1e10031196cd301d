#include "engine/scenes/World.h"

#include <algorithm>
#include <fmt/core.h>
#include <utility>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/loop/Guarded.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

namespace {

void DestroyObjectsOf(const Scene& scene) {
    // As many as there are now: an `OnDestroyed` that always makes a new object must not keep us here.
    for (std::size_t count = scene.Objects().size(); count > 0 && !scene.Objects().empty(); --count)
        Engine::Current().Objects.Destroy(*scene.Objects().front());
}

}  // namespace

class World::SceneLoad final : public AsyncOperation {
public:
    SceneLoad(std::string name, LoadSceneMode mode) : Name(std::move(name)), Mode(mode) {}

    using AsyncOperation::Complete;

    const std::string Name;
    const LoadSceneMode Mode;
};

World::World() : _active(&Open({})) {}

void World::Register(std::string name, std::function<void()> build) {
    ThrowIfNull(build, "build");
    _known.insert_or_assign(std::move(name), std::move(build));
}

std::shared_ptr<AsyncOperation> World::Load(const std::string& name, LoadSceneMode mode) {
    if (!_known.contains(name)) throw ArgumentException(fmt::format("There is no scene '{}'.", name), "name");
    return _loads.emplace_back(std::make_shared<SceneLoad>(name, mode));
}

Scene* World::Find(const std::string& name) const noexcept {
    const auto found = std::find_if(_scenes.rbegin(), _scenes.rend(),
                                    [&](const auto& scene) { return scene->Name() == name; });
    return found == _scenes.rend() ? nullptr : found->get();
}

std::vector<const Scene*> World::LiveScenes() const {
    std::vector<const Scene*> scenes;
    for (const auto& scene : _scenes)
        scenes.push_back(scene.get());
    scenes.push_back(&_survivors);
    return scenes;
}

void World::RunLoads() {
    if (_loads.empty()) return;
    for (const auto& load : std::exchange(_loads, {}))
        Run(*load);
}

void World::Run(SceneLoad& load) {
    const bool isAdditive = load.Mode == LoadSceneMode::Additive;
    const auto replaced = isAdditive ? std::vector<std::unique_ptr<Scene>>() : std::exchange(_scenes, {});
    Scene* const previous = std::exchange(_active, &Open(load.Name));
    for (const auto& scene : replaced) {
        // An `OnDestroyed` may move others to the top.
        while (!scene->Objects().empty())
            DestroyObjectsOf(*scene);
    }
    // Its objects wake once they are all there and know each other.
    Scene& scene = *_active;
    scene._isLive = false;
    Guarded(_known.at(load.Name));
    scene._isLive = true;
    Engine::Current().Objects.UpdateActivation(scene);
    if (isAdditive) _active = previous;
    Guarded([&] { load.Complete(); });
}

Scene& World::Open(std::string name) {
    return *_scenes.emplace_back(std::unique_ptr<Scene>(new Scene(std::move(name))));
}

void World::DestroyAll() {
    // Tells those who wait for a scene that it won't come.
    for (const auto& load : std::exchange(_loads, {}))
        load->Completed.Clear();
    for (const auto& scene : _scenes)
        DestroyObjectsOf(*scene);
    DestroyObjectsOf(_survivors);
    DestroyObjectsOf(_templates);
}

}  // namespace Ostrel
