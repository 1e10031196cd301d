#include "game/ui/navigation/home/IHomeNavigationController.h"

#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void IHomeNavigationController::SwitchContext(ContextId id) {
    RuntimeHook::StartCoroutine(StartSwitchContext(id));
}

void IHomeNavigationController::GoTo(ScreenRequest request) {
    RuntimeHook::StartCoroutine(StartGoTo(std::move(request)));
}

}  // namespace Havrel
