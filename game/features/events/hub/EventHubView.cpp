/*
 * Builds the hub's screen and switches it between the tabbed list and the panel of one event.
 * SetUpTab fills a page and shows its tab when there are events, and selecting a tab activates the
 * page with the same index. ShowPanel and HidePanel swap the list and the panel. Going back closes
 * what lies over the screen before it reaches the bottom bar.
 */
#include "game/features/events/hub/EventHubView.h"

#include <fmt/format.h>

#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

void EventHubView::Build(Builder<EventHubView>& ui) {
    // The order must be that of EventHubTab, whose values index both the tabs and the pages.
    static constexpr std::pair<const char*, const char*> Tabs[] = {
        {"Character", "IDS_EVENT_TAB_CHARACTER_BTN"},
        {"Milestone", "IDS_EVENT_TAB_MILESTONE_BTN"},
        {"Challenge", "IDS_EVENT_TAB_CHALLENGE_BTN"},
        {"Special", "IDS_EVENT_TAB_SPECIAL_BTN"}};

    const auto screen = ui.ScreenBetweenBars();
    const auto background = ui.Add<BlurredBackdrop>();
    // Takes the place of SafeArea among the siblings, so the picture lies behind the content
    // instead of over it.
    background.Rectangle().SetSiblingIndex(ui.Find("SafeArea").Rectangle().SiblingIndex());
    ui->_background = background;

    const auto list = screen.Column("Events").Grow().Gap(Space::Medium);
    const auto tabs = list.Add<TabsComponent>("Tabs");
    const auto pages = list.Overlay("Pages").Grow();
    for (const auto& [name, caption] : Tabs) {
        // Hidden until SetUpTab gets events for it.
        tabs->AddTab(name, caption, nullptr).Hidden();
        ui->_tabContentControllers.push_back(
            pages.Add<EventHubTabContentController>(fmt::format("{}Events", name)).Grow().Hidden());
    }
    ui->_list = list;
    ui->_mainTabsComponent = tabs;

    ui->_panel = screen.Add<EventPanel>("Panel").Grow().Hidden();
    ui->_requirementDetailView = ui.Add<RequirementDetailView>();
    ui->_autoWinPanel = ui.Add<AutoWinPanel>();
}

void EventHubView::OnCreated() {
    _mainTabsComponent->TabUpdateAction += Bind<&EventHubView::OnSectionTabButtonSelected>(this);
    TrackedView::OnCreated();
}

void EventHubView::SetUpTab(EventHubTab tab, Events events, const Handler<std::string>& pressed) {
    const int index = static_cast<int>(tab);
    // One badge gathers the notifications of all the events in the tab.
    InGameNotification badge;
    for (const auto& event : events)
        event->Model().UpdateNotifications(badge);
    _mainTabsComponent->SetTabActiveState(index, !events.empty());
    _mainTabsComponent->SetNotificationForTab(index, badge);

    const bool isMilestones = tab == EventHubTab::Milestone;
    _tabContentControllers[index]->SetEvents(events, isMilestones, pressed);
    // While the panel is open the backdrop belongs to its event, so a refresh of the tab leaves it
    // alone.
    if (isMilestones && _list->IsActiveSelf())
        _background->Show(events.empty() ? nullptr : events.front()->EventSprite());
}

void EventHubView::SetCurrentTabIfActive(EventHubTab tab) const {
    if (_mainTabsComponent->IsTabActive(static_cast<int>(tab)))
        _mainTabsComponent->SetCurrentTab(static_cast<int>(tab));
}

void EventHubView::OnSectionTabButtonSelected(int index) const {
    // Index 1 leaves the second page active and hides the others.
    for (int each = 0; const auto& page : _tabContentControllers)
        Activate(page, each++ == index);
}

EventPanel& EventHubView::ShowPanel(const HubEvent& event) const {
    _list->SetActive(false);
    Activate(_panel);
    _background->Show(event.EventSprite());
    return *_panel;
}

void EventHubView::HidePanel() const {
    // This and the auto-win panel can lie over the event's panel, and must not outlast it.
    _requirementDetailView->Hide();
    Activate(_autoWinPanel, false);
    Activate(_panel, false);
    _list->SetActive(true);
}

void EventHubView::OnBackOut() {
    if (_requirementDetailView->IsShown()) return _requirementDetailView->Hide();
    if (_autoWinPanel->IsActive()) return _autoWinPanel->Close();
    // Neither overlay is open, so the bar's current back action decides.
    _bottomBar->OnBackTapped();
}

}  // namespace Havrel
