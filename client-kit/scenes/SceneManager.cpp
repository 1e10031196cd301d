/*
 * Carries a scene from its name to a finished handle in one coroutine, which yields its progress
 * while it waits. Emptying and releasing come first where they apply, then the bundle, which must
 * hold the scene, then the scene itself. Last, its top objects are moved below a new root, and
 * makeHandle wraps scene and root in the caller's handle type.
 */
#include "client-kit/scenes/SceneManager.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>

#include "client-kit/assets/AssetManager.h"
#include "client-kit/bundles/AssetBundleManager.h"
#include "engine/bundles/Resources.h"
#include "runtime-kit/extensions/FloatExtensions.h"

namespace Brannoc::Assets {

namespace {

using Scenes = Ostrel::SceneManager;

// LoadSteps comes out as 4 and so counts the steps before it; a new step belongs above it, at its
// place in the running order.
enum LoadStep { Emptying, Releasing, LoadingBundle, LoadingScene, LoadSteps };

constexpr char EmptyScene[] = "Empty";

bool HasScene(const LoadedBundle& bundle, const std::string& sceneName) {
    return std::ranges::any_of(bundle.GetAllScenePaths(),
                               [&](const std::filesystem::path& path) { return path.stem() == sceneName; });
}

GameObject* GatherBelowRoot(Scene& scene) {
    Scene* const previous = Scenes::ActiveScene();
    // The root has to be created in this scene, or the loop below would never meet it.
    Scenes::SetActiveScene(&scene);
    GameObject* const root = GameObject::Create("SCENE-" + scene.Name() + "-ROOT");
    // Each object that gets a parent leaves the top list, so the front moves on: with A, B and the
    // root, A goes, then B, and the root in front ends the loop.
    while (scene.Objects().front().get() != root)
        scene.Objects().front()->GetTransform()->SetParent(root->GetTransform());
    AssetManager::CleanupZombieReferences();
    Scenes::SetActiveScene(previous);
    return root;
}

}  // namespace

std::shared_ptr<AsyncOperation> SceneManager::UnloadSceneAsync(const std::string& sceneName) {
    return Scenes::UnloadScene(Scenes::FindScene(sceneName));
}

Routine SceneManager::DoLoadSceneAsync(SceneDef scene, LoadSceneMode loadMode, MakeHandle makeHandle) {
    if (scene.SceneName.empty()) co_yield "Cannot load a scene with a null or empty name";

    if (loadMode == LoadSceneMode::Single && scene.SceneName != EmptyScene) {
        for (const auto load = Scenes::LoadScene(EmptyScene); !load->IsDone();)
            co_yield ToStepRange(load->Progress(), Emptying, LoadSteps);
        co_yield NextFrame;
        for (const auto release = Resources::UnloadUnusedAssets(); !release->IsDone();)
            co_yield ToStepRange(release->Progress(), Releasing, LoadSteps);
    }

    const bool isBuiltIn = scene.SceneBundle.empty();
    if (!isBuiltIn) {
        const auto bundle = AssetBundleManager::GetBundle(scene.SceneBundle, false);
        while (!bundle->IsDone())
            co_yield ToStepRange(bundle->Progress(), LoadingBundle, LoadSteps);
        // This yield must end the routine, as the payload is dereferenced right after it.
        if (!bundle->Payload()) co_yield bundle->FailReason();
        if (!HasScene(*bundle->Payload(), scene.SceneName)) {
            co_yield fmt::format("No scene '{}' found in the asset bundle '{}'", scene.SceneName,
                                 scene.SceneBundle);
        }
    }

    for (const auto load = Scenes::LoadScene(scene.SceneName, loadMode); !load->IsDone();)
        co_yield isBuiltIn ? load->Progress() : ToStepRange(load->Progress(), LoadingScene, LoadSteps);
    Scene* const loaded = Scenes::FindScene(scene.SceneName);
    if (!loaded) co_yield fmt::format("The scene '{}' was replaced while it was loading", scene.SceneName);
    co_yield makeHandle(loaded, GatherBelowRoot(*loaded));
}

}  // namespace Brannoc::Assets
