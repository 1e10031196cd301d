#pragma once

#include <vector>

#include "client-kit/navigation/NavigationView.h"
#include "game/shell/home/bars/BottomTabs.h"
#include "game/ui/widgets/basic/BottomNavigationBarButtonComponent.h"

namespace Havrel {

/// The row of tabs below the home screens, or the two buttons that lead out of a deeper one.
class BottomNavigationBarView final : public NavigationView {
public:
    struct Actions {
        Handler<ContextId> TabTapped;
        Handler<> CloseTapped;
        Handler<> HomeTapped;
    };

    static void Build(Builder<BottomNavigationBarView>& ui);

    void SetActions(Actions actions) { _actions = std::move(actions); }
    void SetLayout(ButtonLayout layout) const;
    /// A place without a tab leaves the selection as it is.
    void Select(ContextId id) const;
    void TriggerRadarSearch(bool withPing) const { Activate(withPing ? _finding : _searching); }
    /// Ignores touches, but not a press that a tutorial passes on.
    void SetInteractable(bool isInteractable) const { _shield->SetActive(!isInteractable); }
    /// Null for a place without a tab.
    BottomNavigationBarButtonComponent* TabOf(ContextId id) const;

    bool FullyOccludes() const override { return false; }
    void OnOcclusionStateChanged(bool) override {}
    void OnBackOut() override {}

private:
    void OnTabTapped(ContextId id) { _actions.TabTapped(id); }
    void OnCloseTapped() { _actions.CloseTapped(); }
    void OnHomeTapped() { _actions.HomeTapped(); }

    // In the order of `BottomTabs`
    std::vector<Wired<BottomNavigationBarButtonComponent>> _tabs;
    std::vector<Wired<GameObject>> _highlights;
    Wired<GameObject> _searching;
    Wired<GameObject> _finding;
    Wired<GameObject> _background;
    Wired<GameObject> _close;
    Wired<GameObject> _home;
    Wired<GameObject> _shield;
    NotCloned<Actions> _actions;
};

}  // namespace Havrel
