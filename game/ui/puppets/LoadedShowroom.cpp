/*
 * Loads a showroom from a bundle, keeps one instance of it, and moves the canvases between its
 * camera and the one they had before. Load has to finish first, since Enter and Exit do nothing
 * without a room. Enter notes the former camera, and Exit hands it back.
 */
#include "game/ui/puppets/LoadedShowroom.h"

#include "client-kit/assets/AssetManager.h"
#include "core/errors/Errors.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

Routine LoadedShowroom::Load(std::string assetName, std::string bundleName) {
    if (_room) co_return;
    const auto load = AssetManager::GetAsset<GameObject>(assetName, bundleName);
    while (!load->IsDone())
        co_yield load->Progress();
    // Asks again, as another Load may have made the room while this one was waiting.
    if (_room) co_return;
    const Showroom* const original = load->Payload() ? load->Payload()->GetComponent<Showroom>() : nullptr;
    if (!original) throw InvalidOperationException("Could not load the scene " + assetName + ".");
    _room = Instantiate(original);
    Activate(_room, false);
}

void LoadedShowroom::Unload() {
    // Gives the screen back while the room and its camera still exist.
    Exit();
    if (_room) Destroy(std::exchange(_room, nullptr)->GetGameObject());
}

void LoadedShowroom::Enter() {
    if (!_room) return;
    Activate(_room);
    _canvases = RootServices::TryGet<CanvasManager>();
    if (!_canvases || _canvases->CurrentCamera().Get() == &_room->Camera()) return;
    // One that comes back to the front has been given the screen by those that were over it.
    if (!_formerCamera) _formerCamera = _canvases->CurrentCamera();
    _canvases->SetMainCamera(&_room->Camera());
}

void LoadedShowroom::Exit() {
    if (!_room) return;
    const Ref<Camera> former = std::exchange(_formerCamera, nullptr);
    // If another camera has taken over since, it keeps the screen, and the noted one is forgotten
    // all the same.
    if (_canvases && _canvases->CurrentCamera().Get() == &_room->Camera())
        former ? _canvases->SetMainCamera(former) : _canvases->ResetToDefault();
    Activate(_room, false);
}

}  // namespace Havrel
