/*
 * Keeps a strip of tabs and a parallel list of pages, where the same index means the same tab.
 * Presses and calls from code meet in SetCurrentTab, which updates the tab looks, then the pages,
 * then the listeners. Pages are hidden through their canvas and layer rather than by deactivating
 * them. An owner can take over the switching of pages, and the strip then handles only looks,
 * index and events.
 */
#include "game/ui/widgets/switches/TabsComponent.h"

#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/extensions/GameObjectExtension.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

namespace {

void ShowPage(GameObject& page, bool isOn) {
    // Lists on the page go by the layer of their canvas.
    GetOrAddComponent<Canvas>(page)->SetEnabled(isOn);
    // With true the search takes in inactive parts as well, so a part that is activated later
    // already has the right layer.
    for (const Transform* const part : page.GetComponentsInChildren<Transform>(true)) {
        part->GetGameObject()->SetLayer(isOn ? Layer::UI : Layer::HiddenUI);
        if (auto* const canvas = part->GetGameObject()->GetComponent<Canvas>()) canvas->TakesInput = isOn;
    }
}

}  // namespace

void TabsComponent::Build(Builder<TabsComponent>& ui) {
    ui.AsRow().On(Surface::Well).Pad(Space::Tiny).Gap(Space::Tiny).ContentX(Align::Stretch);
}

Builder<TabItem> TabsComponent::AddTab(std::string name, std::string_view caption, GameObject* page) {
    const auto tab = Builder(*this).Add<TabItem>(std::move(name));
    tab.Find("Caption").Says(caption);
    // The size is read before the tab is added, so the first tab is bound to 0, the second to 1.
    // This index is fixed, unlike the lookup in AddNewTabButton.
    tab.OnClick(&TabsComponent::OnTabPressed, static_cast<int>(_tabButtons.size()));
    _tabButtons.emplace_back(&tab.Self());
    _tabContents.emplace_back(page);
    if (page) Builder(*page->GetRectTransform()).AlignX(Align::Stretch).AlignY(Align::Stretch);
    return tab;
}

void TabsComponent::SetCurrentTab(int index, bool quietInitialize) {
    UpdateActivatedTabs(index);
    // Stored before the events, so that listeners asking for CurrentTabIndex get the new tab.
    _currentTabIndex = index;
    if (_switchesContents) UpdateTabContents(index);
    TabUpdateAction(index);
    // The field is read again because a listener of TabUpdateAction may itself have chosen another
    // tab; this event then carries that later index.
    if (!quietInitialize) TabButtonPressedAction(int(_currentTabIndex), false);
}

void TabsComponent::SetFirstActiveTab() {
    // Goes by whether the tab's own object is active, not by whether it is enabled. If no tab
    // qualifies, the current one stays and no event is raised.
    for (int i = 0; i < std::ssize(_tabButtons); ++i) {
        if (IsTabActive(i)) return SetCurrentTab(i);
    }
}

void TabsComponent::AddNewTabButton(TabItem& button, GameObject* content) {
    _tabButtons.emplace_back(&button);
    _tabContents.emplace_back(content);
    // The position is looked up at the time of the press, so it holds even if the list was rebuilt
    // since. A tab no longer in the list does nothing.
    button.AddOnClickListener({this, [this, tab = &button] {
                                   const auto found = std::ranges::find(_tabButtons, tab, &Ref<TabItem>::Get);
                                   if (found != _tabButtons.end())
                                       SetCurrentTab(static_cast<int>(found - _tabButtons.begin()));
                               }});
}

void TabsComponent::ClearTabList(GenericPool<Ref<TabItem>>* pool) {
    // The list is emptied before the loop, so the strip no longer holds a tab by the time the pool
    // gets it. Listeners go first, or a reused tab would still call its former ones.
    for (const auto& tab : std::exchange(_tabButtons, {})) {
        if (!tab) continue;
        tab->RemoveOnClickListener();
        tab->RemoveDisabledOnClickListener();
        if (pool) pool->Pool(tab);
    }
    _tabContents.clear();
}

TabItem& TabsComponent::Tab(int index) const { return *ElementAt(_tabButtons, index); }

void TabsComponent::OverrideTabDisabledPressAction(int index, Handler<> action) const {
    Tab(index).RemoveDisabledOnClickListener();
    Tab(index).AddDisabledOnClickListener(std::move(action));
}

void TabsComponent::UpdateActivatedTabs(int index) const {
    for (int i = 0; const auto& tab : _tabButtons) {
        // Counts before the check below, so an empty entry still uses up its index and later tabs
        // stay aligned.
        const bool isSelected = i++ == index;
        if (!tab || !tab->GetAnimator()) continue;
        tab->GetAnimator()->SetTrigger(isSelected                          ? "Selected"
                                       : tab->GetButton().IsInteractable() ? "Normal"
                                                                           : "Disabled");
    }
}

void TabsComponent::CancelTabUpdateAction() {
    // TabButtonPressedAction keeps its listeners and is still raised by SetCurrentTab.
    _switchesContents = false;
    TabUpdateAction.Clear();
}

void TabsComponent::UpdateTabContents(int selected) const {
    // Several tabs may share one page.
    const GameObject* const chosen = selected >= 0 && selected < std::ssize(_tabContents)
                                         ? ElementAt(_tabContents, selected).Get()
                                         : nullptr;
    // Compared by page, not by index: if tabs 0 and 1 share a page and 0 is chosen, going by index
    // would show it and then hide it again at 1. An index out of range, or a tab without a page,
    // hides them all.
    for (const auto& page : _tabContents) {
        if (page) ShowPage(*page, page.Get() == chosen);
    }
}

}  // namespace Havrel
