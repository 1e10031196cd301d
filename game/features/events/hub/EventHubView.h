/*
 * Shows events sorted into tabs and can put the full panel of one event in their place. The tabs,
 * the panel and the detail widgets are wired parts of the view, whereas the bottom bar comes in
 * through Inject. The methods that switch between tabs and panel are const, because they act on
 * the wired parts and not on the view's own members. Panel, Requirements and AutoWin hand such
 * parts out by reference, so a caller works on them directly and must not keep the reference
 * longer than the view lives.
 */
#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/features/events/entries/BlurredBackdrop.h"
#include "game/features/events/hub/EventHubTabContentController.h"
#include "game/features/events/hub/EventPanel.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/ui/missions/auto-win/AutoWinPanel.h"
#include "game/ui/missions/requirements/RequirementDetailView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/switches/TabsComponent.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

enum class EventHubTab { Character, Milestone, Challenge, Special };

/// The events in tabs, or the panel of one of them.
class EventHubView final : public TrackedView, public IInjectableComponent {
public:
    using Events = std::span<const std::shared_ptr<HubEvent>>;

    static void Build(Builder<EventHubView>& ui);

    /// A tab without events isn't there. The first of the milestones is featured.
    void SetUpTab(EventHubTab tab, Events events, const Handler<std::string>& pressed);
    void SetFirstActiveTab() const { _mainTabsComponent->SetFirstActiveTab(); }
    void SetCurrentTabIfActive(EventHubTab tab) const;

    /// In place of the tabs, and back.
    EventPanel& ShowPanel(const HubEvent& event) const;
    void HidePanel() const;
    // Leaves what is shown as it is, so it suits a panel that is already set up.
    EventPanel& Panel() const { return *_panel; }

    RequirementDetailView& Requirements() const { return *_requirementDetailView; }
    AutoWinPanel& AutoWin() const { return *_autoWinPanel; }

    void Inject(IServiceProvider& services) override { Fill(services, _bottomBar); }
    void OnCreated() override;
    void OnBackOut() override;

private:
    void OnSectionTabButtonSelected(int index) const;

    Wired<BlurredBackdrop> _background;
    Wired<GameObject> _list;
    Wired<TabsComponent> _mainTabsComponent;
    std::vector<Wired<EventHubTabContentController>> _tabContentControllers;
    Wired<EventPanel> _panel;
    Wired<RequirementDetailView> _requirementDetailView;
    Wired<AutoWinPanel> _autoWinPanel;
    // Filled by Inject, so it can't be used before the services have been handed over.
    Ref<IBottomBar> _bottomBar;
};

}  // namespace Havrel
