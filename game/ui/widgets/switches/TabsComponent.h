#pragma once

#include <vector>

#include "game/ui/widgets/switches/TabItem.h"
#include "support/pools/GenericPool.h"

namespace Havrel {

/// A strip of tabs, each with a page. The pages that aren't chosen stay active and keep their state: they are
/// only neither drawn nor touched. No tab is chosen until the owner does so.
class TabsComponent : public Component {
public:
    static void Build(Builder<TabsComponent>& ui);

    /// For the template. The pages of a strip lie in one overlay; a tab may have none.
    Builder<TabItem> AddTab(std::string name, std::string_view caption, GameObject* page);

    /// For every change, and for those that aren't quiet.
    Event<int> TabUpdateAction;
    Event<int, bool> TabButtonPressedAction;

    int CurrentTabIndex() const noexcept { return _currentTabIndex; }
    void SetCurrentTab(int index, bool quietInitialize = false);
    void SetFirstActiveTab();

    void AddNewTabButton(TabItem& button, GameObject* content);
    /// The pages stay as they are.
    void ClearTabList(GenericPool<Ref<TabItem>>* pool = nullptr);

    TabItem& Tab(int index) const;
    const std::vector<Linked<GameObject>>& TabContent() const noexcept { return _tabContents; }

    bool IsTabActive(int index) const { return Tab(index).GetGameObject()->IsActiveSelf(); }
    void SetTabEnabledState(int index, bool isEnabled) const { Tab(index).SetButtonEnabled(isEnabled); }
    void SetTabActiveState(int index, bool isActive) const { Tab(index).SetTabActive(isActive); }
    void SetNotificationForTab(int index, const InGameNotification& notification) const {
        Tab(index).ShowBlip(notification);
    }
    void OverrideTabDisabledPressAction(int index, Handler<> action) const;

    /// Only the looks of the tabs.
    void UpdateActivatedTabs() const { UpdateActivatedTabs(_currentTabIndex); }
    void UpdateActivatedTabs(int index) const;

    /// From now on the owner switches the pages.
    void CancelTabUpdateAction();

private:
    void OnTabPressed(int index) { SetCurrentTab(index); }
    void UpdateTabContents(int selected) const;

    std::vector<Linked<TabItem>> _tabButtons;
    std::vector<Linked<GameObject>> _tabContents;
    int _currentTabIndex = 0;
    bool _switchesContents = true;
};

}  // namespace Havrel
