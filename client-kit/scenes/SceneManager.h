#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "client-kit/scenes/SceneHandle.h"
#include "engine/scenes/SceneManager.h"
#include "runtime-kit/hook/EnumeratorPromise.h"

// In a namespace of its own, as the engine has a `SceneManager` too.
namespace Brannoc::Assets {

struct SceneDef {
    std::string SceneName;
    /// Empty for a scene that is built in.
    std::string SceneBundle{};
};

template <class T>
using ScenePromise = EnumeratorPromise<std::shared_ptr<T>>;

/// Loads scenes, also from bundles, and hands out a handle for each.
class SceneManager {
public:
    /// One that replaces the others frees their memory first, on its way through the scene "Empty".
    template <std::derived_from<SceneHandle> T = SceneHandle>
    static std::shared_ptr<ScenePromise<T>> LoadSceneAsync(SceneDef scene, LoadSceneMode loadMode) {
        return ScenePromise<T>::Start(
            DoLoadSceneAsync(std::move(scene), loadMode, [](Scene* loaded, GameObject* root) {
                return Yielded::Object(std::make_shared<T>(loaded, root));
            }));
    }

    /// Its bundle stays.
    static std::shared_ptr<AsyncOperation> UnloadSceneAsync(const std::string& sceneName);

private:
    using MakeHandle = Yielded (*)(Scene* scene, GameObject* root);

    static Routine DoLoadSceneAsync(SceneDef scene, LoadSceneMode loadMode, MakeHandle makeHandle);
};

}  // namespace Brannoc::Assets
