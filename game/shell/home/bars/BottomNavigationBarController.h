/*
 * Declares the controller that stands between the screens, which talk to it through IBottomBar,
 * and the view that draws the bar. Screens push and pop states, and a Snapshot lets a caller put
 * the bar back after a screen has changed it. Taps from the view and calls through the interface
 * end in the same handlers, so both meet the same checks.
 */
#pragma once

#include <optional>
#include <vector>

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/bars/BottomNavigationBarView.h"
#include "game/ui/navigation/bars/IBottomBar.h"

namespace Havrel {

class Timer;

/// Keeps what the bottom bar shows and does.
class BottomNavigationBarController final : public IBottomBar {
public:
    /// All that a screen may change.
    struct Snapshot {
        // How many states there were, not the states themselves. It fits only while the lower ones
        // are still those of the save.
        std::size_t Depth = 0;
        ButtonLayout Layout = ButtonLayout::None;
        bool IsShown = true;
    };

    explicit BottomNavigationBarController(Ref<Context> home);
    // Defined in the source file, where Timer is complete, because the unique_ptr has to delete
    // it.
    ~BottomNavigationBarController() override;

    void SetView(Ref<BottomNavigationBarView> view);
    Snapshot Save() const { return {_states.size(), _layout, _isShown}; }
    void Restore(const Snapshot& snapshot);

    void ShowBar() override { SetShown(true); }
    void HideBar() override { SetShown(false); }

    void SetBottomBarState(BottomBarState state) override;
    void PopBottomBarState(bool setLayout) override;
    void ClearBottomBarStack(bool setLayout) override;

    void OnBackTapped() override {
        AfterConfirmation(Bind<&BottomNavigationBarController::ExecuteBackTapped>(this));
    }
    void OnHomeTapped() override {
        AfterConfirmation(Bind<&BottomNavigationBarController::ExecuteHomeTapped>(this));
    }
    // Goes the way of a tapped tab, so it is dropped while a context loads, and asks no question
    // before leaving.
    void GoToMainHub() override { OnTabTapped(ContextId::MainHub); }
    void GoToLivingWorld() override { OnTabTapped(ContextId::LivingWorld); }
    void ShowConfirmation(bool show) override;
    bool NeedsConfirmation() const override { return !_states.empty() && _states.back().NeedsConfirmation; }

    void Animate(ContextId tab) override;
    void ForceChangeTab(ContextId tab, ButtonLayout layout) override;
    void SetBottomBarInteractable(bool isInteractable) override;
    void TriggerRadarSearch(bool withPing) override;
    void ToggleBottomButtonResourceEventMultiplierIndicator(bool isVisible, ContextId tab) override;

private:
    void OnTabTapped(ContextId tab);
    /// Whatever the player taps while a context loads is dropped, with a line in the log.
    bool IgnoresTap(std::string_view way) const;
    void AfterConfirmation(const Handler<>& leave);
    /// The screen that it was about has closed.
    void DropQuestion();
    void ExecuteBackTapped();
    void ExecuteHomeTapped();
    // Empty when there is nothing to leave now; the caller must then do nothing more.
    std::optional<BottomBarState> TakeStateToLeave();
    void ShowTopState();
    void SetRootLayout();
    ButtonLayout HandleFeatureFlags(ButtonLayout layout) const;
    void SetShown(bool isShown);
    void UpdateRecruitmentButton();
    void ShowBadges() const;

    const Ref<Context> _home;
    Ref<BottomNavigationBarView> _view;
    // The last one is the top.
    std::vector<BottomBarState> _states;
    /// The view on top when the player went back last.
    Ref<NavigationView> _left;
    // Weak, as the popup belongs to others and may be gone before it is dropped here.
    std::weak_ptr<IPopupHandler> _question;
    std::unique_ptr<Timer> _recruitmentTimer;
    ButtonLayout _layout = ButtonLayout::None;
    bool _isShown = true;
};

}  // namespace Havrel
