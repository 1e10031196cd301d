/*
 * Keeps at most one state on the bottom bar, and pops only what it has pushed itself.
 */
#include "game/ui/navigation/bars/MenuBarState.h"

#include <utility>

namespace Havrel {

void MenuBarState::Push(Handler<> onBack, Handler<> onHome) {
    Pop();
    _isPushed = true;
    if (!onHome) onHome = Bind<&IBottomBar::GoToMainHub>(_bar.Get());
    _bar->SetBottomBarState({.Layout = _layout,
                             .BackAction = AfterPopping(std::move(onBack)),
                             .HomeAction = AfterPopping(std::move(onHome))});
}

void MenuBarState::Pop() {
    if (std::exchange(_isPushed, false)) _bar->PopBottomBarState(false);
}

Handler<> MenuBarState::AfterPopping(Handler<> action) {
    return {this, [this, action = std::move(action)] {
                // Cleared before the action runs, as the bar has popped the state by then.
                // Otherwise an action that pushes again would pop a state that isn't its own.
                _isPushed = false;
                action();
            }};
}

}  // namespace Havrel
