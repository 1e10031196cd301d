/*
 * Registers the two scenes by name with the code that fills them: the boot scene creates a camera
 * and the graphics, localization and sound objects, which survive later scene loads, while the
 * empty scene builds nothing.
 */
#include "app/start-up/BootScene.h"

#include "client-kit/localization/LocalizationManager.h"
#include "client-kit/sound/MixerGroupController.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/scenes/SceneManager.h"
#include "game/services/graphics/tier/GraphicsManager.h"
#include "game/ui/widgets/input/LongPressOverlay.h"

namespace Havrel {
namespace {

/// What the whole run needs outlives the boot scene.
template <class T>
T* AddLasting(const char* name) {
    GameObject* const object = GameObject::Create(name);
    object->SurviveSceneLoads();
    return object->AddComponent<T>();
}

void BuildBootScene() {
    AddLasting<Camera>("DefaultCamera");
    AddLasting<GraphicsManager>("GraphicsManager");
    AddLasting<LocalizationManager>("LocalizationManager");
    // InitializeSoundManagement later finds this object by its component type, so it has to exist
    // before that step runs.
    AddLasting<MixerGroupController>("Mixer");
    LongPressOverlay::Create();
}

}  // namespace

void RegisterBootScenes() {
    SceneManager::Register(BootScene, BuildBootScene);
    SceneManager::Register(EmptyScene, [] {});
}

}  // namespace Havrel
