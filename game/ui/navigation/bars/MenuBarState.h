#pragma once

#include "game/ui/navigation/bars/IBottomBar.h"

namespace Havrel {

/// The one state that the open menu of a screen has on the bottom bar, so that "back" closes the menu. It
/// knows whether the bar has taken it off already, so closing the menu in any other way is safe, too.
class MenuBarState final : public Trackable {
public:
    MenuBarState(Ref<IBottomBar> bar, ButtonLayout layout) : _bar(std::move(bar)), _layout(layout) {}

    bool IsPushed() const noexcept { return _isPushed; }
    /// In place of the one before. Without an action, "home" leads to the hub.
    void Push(Handler<> onBack, Handler<> onHome = {});
    void Pop();

private:
    Handler<> AfterPopping(Handler<> action);

    const Ref<IBottomBar> _bar;
    const ButtonLayout _layout;
    bool _isPushed = false;
};

}  // namespace Havrel
