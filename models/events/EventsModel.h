#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Trackable.h"

namespace Havrel {

class ChallengeEventMissionModel;
class ChallengeEventModel;
class CharacterEventMissionModel;
class CharacterEventModel;
class EventModel;
class FriendInviteEventModel;
class IObjectiveModel;
class MilestoneEventModel;
struct EventsState;

/// The live events that screens have loaded. What isn't found is null.
class EventsModel : public Trackable {
public:
    using Objectives = std::vector<std::shared_ptr<IObjectiveModel>>;

    // By the second part of the tracking id
    std::shared_ptr<CharacterEventModel> GetCharacterEvent(std::string_view eventId) const;
    std::shared_ptr<FriendInviteEventModel> GetFriendInviteEvent(std::string_view eventId) const;
    // By their `Id`
    std::shared_ptr<ChallengeEventModel> GetChallengeEvent(std::string_view eventId) const;
    std::shared_ptr<EventModel> GetShopEvent(std::string_view eventId) const;
    std::shared_ptr<MilestoneEventModel> GetMilestoneEvent(std::string_view eventId) const;

    std::shared_ptr<CharacterEventMissionModel> GetCharacterEventMission(std::string_view eventId,
                                                                         int missionIndex) const;
    std::shared_ptr<ChallengeEventMissionModel> GetChallengeEventMission(std::string_view eventId,
                                                                         int missionIndex) const;

    /// Only that of the milestone events.
    void ApplyStateData(const EventsState& state);
    /// How many events have something to claim.
    int GetNbClaimableMilestones() const;
    /// Those that have reached a threshold during this run, once for each time. It grows until it is taken.
    const Objectives& ClaimableMilestoneEvents() const noexcept { return _claimable; }
    Objectives TakeClaimableMilestoneEvents();
    void OnMilestoneEventExpired(const MilestoneEventModel& eventModel);

    // The event hub and the shop fill these.
    std::vector<std::shared_ptr<CharacterEventModel>> CharacterEvents;
    std::vector<std::shared_ptr<FriendInviteEventModel>> FriendInviteEvents;
    std::vector<std::shared_ptr<ChallengeEventModel>> ChallengeEvents;
    std::vector<std::shared_ptr<EventModel>> ShopEvents;
    std::vector<std::shared_ptr<MilestoneEventModel>> MilestoneEvents;

    Event<Objectives> ClaimableMilestoneEventsUpdated;
    Event<> MilestoneEventStateUpdated;
    /// With its id.
    Event<std::string> MilestoneEventExpired;

private:
    Objectives _claimable;
};

}  // namespace Havrel
