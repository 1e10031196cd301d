#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/routines/AsyncOperation.h"

namespace Ostrel {

class Scene;

enum class LoadSceneMode {
    /// The new scene replaces all others.
    Single,
    Additive
};

/// The scenes that can be loaded and those that are.
class SceneManager {
public:
    /// Makes a scene known by its name. The function creates the scene's objects each time it is loaded.
    /// Its index is the number of scenes that were known before.
    static void Register(std::string name, std::function<void()> build);

    /// Loads at the beginning of a later frame. A scene that replaces the others becomes the active one.
    static std::shared_ptr<AsyncOperation> LoadScene(const std::string& name,
                                                     LoadSceneMode mode = LoadSceneMode::Single);
    static std::shared_ptr<AsyncOperation> LoadScene(int index, LoadSceneMode mode = LoadSceneMode::Single);

    /// Destroys a loaded scene with its objects, likewise in a later frame. The last one stays, but empty.
    static std::shared_ptr<AsyncOperation> UnloadScene(Scene* scene);

    /// Where new objects go.
    static Scene* ActiveScene();
    static void SetActiveScene(Scene* scene);

    /// The latest loaded scene of that name, or none.
    static Scene* FindScene(const std::string& name);
};

}  // namespace Ostrel
