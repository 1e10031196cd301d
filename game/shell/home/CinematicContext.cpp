/*
 * Loads the intro film as a popup, plays it once the loading view is gone, and asks the context
 * switches to move on when it is done.
 */
#include "game/shell/home/CinematicContext.h"

#include "game/ui/cinematics/IntroCinematicHandler.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/switches/IContextSwitches.h"

namespace Havrel {

Routine CinematicContext::LoadContext() {
    const auto popup = GetBinding<NavigationManager>()->ShowPopup<IntroCinematicHandler>(this);
    _introCinematicHandler = popup.Handler.get();
    _introCinematicHandler->Initialize(this, {}, Bind<&CinematicContext::Done>(this), {});
    co_yield popup.Shown;
}

void CinematicContext::Play() {
    // Null until LoadContext has made the popup, and then there is nothing to play.
    if (_introCinematicHandler) _introCinematicHandler->Play();
}

void CinematicContext::Done() { GetBinding<IContextSwitches>()->ReturnFromCinematicContext(); }

}  // namespace Havrel
