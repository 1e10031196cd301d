#pragma once

#include <optional>
#include <vector>

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/bars/BottomNavigationBarView.h"

namespace Havrel {

/// Keeps what the bottom bar shows and does as a stack: a screen pushes its state, and backing out pops it.
class BottomNavigationBarController final : public Trackable {
public:
    struct State {
        ButtonLayout Layout = ButtonLayout::BasicLayout;
        /// Without one, a step back in the views.
        Handler<> BackAction;
        /// Without one, to the hub.
        Handler<> HomeAction;
        /// By which `TrimStateStackFromViewType` finds it.
        std::optional<ViewType> DiscardableViewType;
    };

    explicit BottomNavigationBarController(Ref<Context> home) : _home(std::move(home)) {}

    void SetView(Ref<BottomNavigationBarView> view);
    void ShowBar() const { SetShown(true); }
    void HideBar() const { SetShown(false); }
    void SetBottomBarInteractable(bool isInteractable) const;
    void ToggleBottomButtonNotification(ContextId tab, const InGameNotification& notification) const;

    void SetBottomBarState(State state, ContextId forcedTab = ContextId::None);
    /// Leaves the stack alone.
    void ForceChangeTab(ContextId tab, ButtonLayout layout) const;
    void PopBottomBarState(bool setLayout);
    void ClearBottomBarStack(bool setLayout);
    /// Drops the state of a view that is discarded. The one above it then leads back to the hub.
    void TrimStateStackFromViewType(ViewType viewType);

    /// While a screen has unsaved changes, leaving it has to be confirmed.
    void ShowConfirmation(bool show) noexcept { _needsConfirmation = show; }
    void OnBackTapped() { AfterConfirmation(Bind<&BottomNavigationBarController::ExecuteBackTapped>(this)); }
    void OnHomeTapped() { AfterConfirmation(Bind<&BottomNavigationBarController::ExecuteHomeTapped>(this)); }
    void GoToMainHub() { OnTabTapped(ContextId::MainHub); }

private:
    void OnTabTapped(ContextId tab);
    void AfterConfirmation(const Handler<>& leave) const;
    void ExecuteBackTapped();
    void ExecuteHomeTapped();
    std::optional<State> TakeStateToLeave();
    void ShowTopState() const;
    void SetRootLayout() const;
    ButtonLayout HandleFeatureFlags(ButtonLayout layout) const;
    void SetShown(bool isShown) const;

    const Ref<Context> _home;
    Ref<BottomNavigationBarView> _view;
    std::vector<State> _states;
    bool _needsConfirmation = false;
};

}  // namespace Havrel
