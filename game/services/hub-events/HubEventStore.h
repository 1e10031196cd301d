#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/MissionEventType.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

class Context;
class EventsModel;
class FimbrelService;

/// Holds each live event of the hub once, and keeps their models listed in the `EventsModel`.
class HubEventStore final : public Trackable {
public:
    template <class Kind>
    using List = std::vector<std::shared_ptr<Kind>>;

    HubEventStore(Ref<Context> root, Ref<FimbrelService> liveEvents, Ref<EventsModel> models);

    /// When all have their pictures, or have failed to get them.
    Event<> AllEventsLoaded;
    /// With the key of one that has been dropped.
    Event<std::string> EventExpired;

    /// Takes the events of the present. One that is here already keeps its model, and gets the stored state.
    void Load();

    /// Null unless it is of that kind.
    template <class Kind = HubEvent>
    std::shared_ptr<Kind> Find(std::string_view key) const {
        const auto found = std::ranges::find(_events, key, &HubEvent::Key);
        return found == _events.end() ? nullptr : std::dynamic_pointer_cast<Kind>(*found);
    }

    /// The higher priorities first.
    const List<HubEvent>& All() const noexcept { return _events; }

    // Those that can be shown, in the order of their screens
    List<ChallengeHubEvent> Challenges() const;
    List<CharacterHubEvent> ThematicEvents() const;
    List<FriendInviteHubEvent> FriendInviteEvents() const;
    List<MilestoneHubEvent> MilestoneEvents() const;
    /// The one that stands for all on the way into the hub. Null when none can be shown.
    std::shared_ptr<HubEvent> GetAccessPointInfo() const;

    // They add nothing until the first tutorial is over.
    void UpdateEventsNotificationCount(InGameNotification& badge) const;
    void UpdateChallengeNotificationCount(InGameNotification& badge) const;

    void SeeAllThematicEvents() const;

private:
    template <class Kind>
    List<Kind> Shown() const;
    template <class Kind, class Model>
    void Admit(List<HubEvent>& loaded, const auto& record, std::string_view name, const auto&... arguments);

    void LoadMissionEvents(List<HubEvent>& loaded, MissionEventType type);
    void OnEventLoaded() const;
    void OnEventEnded(const HubEvent& event) const;
    bool CountsBadges() const;

    const Ref<Context> _root;
    const Ref<FimbrelService> _liveEvents;
    const Ref<EventsModel> _models;
    List<HubEvent> _events;
};

}  // namespace Havrel
