#pragma once

#include <memory>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "game/features/events/maps/BaseEventView.h"
#include "game/features/events/missions/EventMissionPopupView.h"
#include "game/features/events/missions/EventMissions.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/navigation/SingleView.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

class Context;
class HubEventStore;

/// What the screens of challenges and of stories share: the way from a node of the map through its popup.
class MissionEventController : public Trackable {
protected:
    MissionEventController(Ref<Context> context, Ref<BaseEventView> view, HomeScreen screen);

    /// Loads the events, and opens the empty list.
    void OpenList();

    const Ref<Context> Scope;
    const Ref<HubEventStore> Events;

private:
    /// Of the events of this moment.
    virtual void AddEntries() = 0;
    void DisplayMissionPopup(const std::shared_ptr<MissionHubEvent>& event, int missionIndex);
    void ShowMissionPopup(const std::shared_ptr<MissionHubEvent>& event, int missionIndex);
    void RedirectToRoster();
    /// Disposes this controller.
    void Leave() const;

    const Ref<BaseEventView> _view;
    const HomeScreen _screen;
    EventMissions _missions;
    SingleView<EventMissionPopupView> _popup;
};

}  // namespace Havrel
