#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "game/features/events/hub/EventHubView.h"
#include "game/features/events/missions/EventMissions.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/navigation/home/ScreenContext.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/events/MilestoneEventModel.h"

namespace Havrel {

class Context;
class EventPanel;
class HubEventStore;

/// Fills the hub of events, and carries out the commands that other screens have left for it. Challenges and
/// stories have screens of their own, to which it leads.
class EventHubController final : public Trackable {
public:
    static constexpr std::string_view CommandGoToEvent = "GoToEvent";
    static constexpr std::string_view OpenCharacterTab = "Character";
    static constexpr std::string_view OpenMilestoneTab = "Milestone";
    static constexpr std::string_view OpenChallengeTab = "Challenge";

    EventHubController(Ref<Context> context, Ref<EventHubView> view);

    void Open(const ScreenRequest& request);
    /// In place of the tabs, until the player backs out of it.
    void SetupPanel(const std::shared_ptr<HubEvent>& event);

private:
    void SetUpMilestonesTab();
    void ExecuteControllerCommands();
    void OpenTab(const std::string& name);
    void OnEventEntryPressed(const std::string& key);
    void OnEventExpired(const std::string& key);
    void OnEventPanelBackout();
    void SetUpMissions(EventPanel& panel, const std::shared_ptr<MissionHubEvent>& event);
    Task<> ClaimMilestoneReward(std::shared_ptr<MilestoneEventModel> model, int milestoneIndex);
    /// Disposes this controller.
    void LeaveEventHub() const;

    const Ref<Context> _context;
    const Ref<EventHubView> _view;
    const Ref<HubEventStore> _events;
    EventMissions _missions;
    /// Empty while the tabs show.
    std::string _panelKey;
};

using EventHubContext = ScreenContext<EventHubView, EventHubController>;

}  // namespace Havrel
