#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/features/events/entries/BlurredBackdrop.h"
#include "game/features/events/entries/EventHubEntry.h"
#include "game/features/events/maps/EventMapNode.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

/// A list of events, the chapters of a story, and the map of one event: one section at a time, each a step
/// deeper on the bottom bar.
class BaseEventView : public TrackedView, public IInjectableComponent {
public:
    static constexpr int MinimumMissionsAmountForScroll = 6;

    struct Actions {
        /// With the mission's index.
        Handler<std::shared_ptr<MissionHubEvent>, int> MapNodePressed;
        Handler<> Leave;
    };

    /// Begins with an empty list.
    void Open(Actions actions);

    void ClearEntries();
    /// It leaves the list when its event ends.
    void AddEntry(std::shared_ptr<HubEvent> event, EntryOptions options);

    void ShowMapForEvent(std::shared_ptr<MissionHubEvent> selectedEvent);

    void Inject(IServiceProvider& services) override { Fill(services, _topBar, _bottomBar); }
    void OnBackOut() override { _bottomBar->OnBackTapped(); }

protected:
    /// Returns where further sections go.
    static Node::Box BuildSections(const Builder<BaseEventView>& ui, std::string_view titleKey);

    /// Shows it in place of the present one, to which "back" then leads.
    void GoToSection(GameObject& section);
    /// For one that shows the event of a section: nothing can be played there any more when it ends.
    void LeaveWithEventOf(EventHubEntry& entry) const { entry.EventExpired = _actions.Leave; }

    /// What the top bar counts over the map.
    virtual TopBarResourceEnum ShownResource(const MissionHubEvent& event) const = 0;

private:
    void PoolEntry(std::string_view key);
    void GoToPreviousView();
    void ShowTopSection(TopBarResourceEnum resource = TopBarResourceEnum::None) const;
    void UpdateEmptyText() const { _emptyText->SetActive(_entries.InUse().empty()); }

    Wired<RectTransform> _sections;
    Wired<GameObject> _listViewSection;
    ChildPool<EventHubEntry> _entries;
    Wired<GameObject> _emptyText;

    Wired<GameObject> _mapViewSection;
    Wired<EventHubEntry> _banner;
    Wired<BlurredBackdrop> _mapBackdrop;
    Wired<ScrollView> _mapScrollRect;
    ChildPool<EventMapNode> _mapNodes;

    Ref<ITopBar> _topBar;
    Ref<IBottomBar> _bottomBar;
    NotCloned<Actions> _actions;
    /// The sections that the player has come through; the last is shown.
    std::vector<Ref<GameObject>> _path;
};

}  // namespace Havrel
