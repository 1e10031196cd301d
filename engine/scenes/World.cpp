/*
 * Owns the scenes and changes which are loaded. Requests to load or unload wait in a queue until
 * `RunLoads` carries them out in order and completes their operations. One scene is active from
 * the constructor on, and each change picks the next active scene before it destroys objects, so
 * that code run by the destruction finds a valid one.
 */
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

class World::SceneChange final : public AsyncOperation {
public:
    explicit SceneChange(std::function<void()> make) : Make(std::move(make)) {}

    using AsyncOperation::Complete;

    const std::function<void()> Make;
};

// `_scenes` is declared before `_active`, so it is ready when the first, unnamed scene is opened.
World::World() : _active(&Open({})) {}

void World::Register(std::string name, std::function<void()> build) {
    ThrowIfNull(build, "build");
    _known.Set(name, std::move(build));
}

std::shared_ptr<AsyncOperation> World::Load(const std::string& name, LoadSceneMode mode) {
    // Checked when it is asked for, so the caller gets the exception. `LoadNow` can then rely on
    // the name.
    if (!_known.Find(name)) throw ArgumentException(fmt::format("There is no scene '{}'.", name), "name");
    return Queue([this, name, mode] { LoadNow(name, mode); });
}

std::shared_ptr<AsyncOperation> World::Unload(Scene& scene) {
    // A `Ref`, since an earlier change in the queue may destroy the scene before this one runs.
    return Queue([this, scene = Ref<Scene>(&scene)] { UnloadNow(scene.Get()); });
}

const std::string& World::NameOf(int index) const {
    if (index < 0 || index >= std::ssize(_known)) throw ArgumentOutOfRangeException("index");
    return std::next(_known.begin(), index)->first;
}

Scene* World::Find(const std::string& name) const noexcept {
    // Searched from the back, as the same name can be loaded more than once and the latest counts.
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
    if (_changes.empty()) return;
    // The queue is emptied first: what a change asks for while it runs goes into a new queue and
    // waits for the next call, and the loop's own list stays as it is.
    for (const auto& change : std::exchange(_changes, {})) {
        change->Make();
        Guarded([&] { change->Complete(); });
    }
}

std::shared_ptr<AsyncOperation> World::Queue(std::function<void()> change) {
    return _changes.emplace_back(std::make_shared<SceneChange>(std::move(change)));
}

void World::LoadNow(const std::string& name, LoadSceneMode mode) {
    const bool isAdditive = mode == LoadSceneMode::Additive;
    // The old scenes leave the list before their objects are destroyed, so `Find` no longer sees
    // them, but `replaced` keeps them alive until this method returns.
    const auto replaced = isAdditive ? std::vector<std::unique_ptr<Scene>>() : std::exchange(_scenes, {});
    Scene* const previous = std::exchange(_active, &Open(name));
    for (const auto& scene : replaced) {
        // An `OnDestroyed` may move others to the top.
        while (!scene->Objects().empty())
            DestroyObjectsOf(*scene);
    }
    // Its objects wake once they are all there and know each other.
    Scene& scene = *_active;
    scene._isLive = false;
    Guarded(_known[name]);
    scene._isLive = true;
    Engine::Current().Objects.UpdateActivation(scene);
    // The new scene was active only while it was built, so that its objects went there.
    if (isAdditive) _active = previous;
}

void World::UnloadNow(const Scene* scene) {
    const auto found = std::ranges::find(_scenes, scene, &std::unique_ptr<Scene>::get);
    if (found == _scenes.end()) return;
    // Keeps the scene alive to the end of this method, though it is no longer listed.
    const auto unloaded = std::move(*found);
    _scenes.erase(found);
    // With A, B and C loaded and B active, C takes over. If none is left, an empty scene without a
    // name does.
    if (_active == scene) _active = _scenes.empty() ? &Open({}) : _scenes.back().get();
    while (!scene->Objects().empty())
        DestroyObjectsOf(*scene);
}

Scene& World::Open(std::string name) {
    // The constructor is private and open to this class as a friend, which `std::make_unique` is
    // not.
    return *_scenes.emplace_back(std::unique_ptr<Scene>(new Scene(std::move(name))));
}

void World::DestroyAll() {
    // Tells those who wait for a scene that it won't come.
    for (const auto& change : std::exchange(_changes, {}))
        change->Completed.Clear();
    // The scenes themselves stay in the list, so there is still an active one while objects go.
    for (const auto& scene : _scenes)
        DestroyObjectsOf(*scene);
    DestroyObjectsOf(_survivors);
    DestroyObjectsOf(_templates);
}

}  // namespace Ostrel
