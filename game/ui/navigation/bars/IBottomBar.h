#pragma once

#include "core/events/Event.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/INavigationBar.h"
#include "game/ui/navigation/home/ContextId.h"

namespace Havrel {

struct BottomBarState {
    ButtonLayout Layout = ButtonLayout::BasicLayout;
    /// Without one, a step back in the views.
    Handler<> BackAction;
    /// Without one, to the hub.
    Handler<> HomeAction;
    /// Only shows the layout, and isn't pushed.
    bool IgnoreStack = false;
    /// The tab that is selected with it.
    ContextId ForcedTab = ContextId::None;
    /// See `IBottomBar::ShowConfirmation`.
    bool NeedsConfirmation = false;
};

/// The tabs below the home screens. What the bar shows and does is a stack: a screen pushes its state, and a
/// tap on "back" or "home" pops it and runs its action. A switch of context empties the stack.
class IBottomBar : public INavigationBar {
public:
    virtual void SetBottomBarState(BottomBarState state) = 0;
    virtual void PopBottomBarState(bool setLayout) = 0;
    virtual void ClearBottomBarStack(bool setLayout) = 0;

    // As if the player had tapped. A screen hands the back key to the first.
    virtual void OnBackTapped() = 0;
    virtual void OnHomeTapped() = 0;
    virtual void GoToMainHub() = 0;
    virtual void GoToLivingWorld() = 0;
    /// Whether the player has to confirm that he leaves what is on top, as it has unsaved changes.
    virtual void ShowConfirmation(bool show) = 0;
    virtual bool NeedsConfirmation() const = 0;

    /// Selects the tab. A place without one leaves the selection as it is.
    virtual void Animate(ContextId tab) = 0;
    /// Leaves the stack alone.
    virtual void ForceChangeTab(ContextId tab, ButtonLayout layout) = 0;
    virtual void SetBottomBarInteractable(bool isInteractable) = 0;
    virtual void TriggerRadarSearch(bool withPing) = 0;
    virtual void ToggleBottomButtonResourceEventMultiplierIndicator(bool isVisible, ContextId tab) = 0;

    Event<ContextId> ContextButtonPressed;
};

}  // namespace Havrel
