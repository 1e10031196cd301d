/*
 * Looks for the back key on each update and raises OnBackout once the bootstrap is done. A press
 * before that is dropped, not kept for later.
 */
#include "game/ui/navigation/BackButtonController.h"

#include "engine/ui/input/Input.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

BackButtonController::BackButtonController(Ref<IStartUp> startUp) : _startUp(std::move(startUp)) {
    RuntimeHook::OnUpdate += Bind<&BackButtonController::Update>(this);
}

void BackButtonController::Update() {
    if (_startUp->BootstrapIsDone() && Input::WasPressed(Key::Back)) OnBackout();
}

}  // namespace Havrel
