/*
 * Finds loaded live events by id and turns the server's milestone states into a queue of events
 * that reached a threshold. `ApplyStateData` passes each state to its event's progress and appends
 * the event to `_claimable` when that progress moved past a threshold.
 * `TakeClaimableMilestoneEvents` empties the queue and looks each entry up again, because the
 * public lists may have been refilled in between.
 */
#include "models/events/EventsModel.h"

#include <algorithm>

#include "data/EventsState.h"
#include "data/ObjectiveState.h"
#include "data/ObjectiveStateType.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventModel.h"
#include "models/events/FriendInviteEventModel.h"
#include "models/events/MilestoneEventModel.h"
#include "models/objectives/ObjectiveProgressModel.h"

namespace Havrel {
namespace {

template <class Model>
std::shared_ptr<Model> Find(const std::vector<std::shared_ptr<Model>>& events, std::string_view id,
                            auto idOf) {
    // `idOf` is a member function called on each entry, so the lists must hold no null. Of two
    // events with the same id the first is found.
    const auto found = std::ranges::find(events, id, idOf);
    return found == events.end() ? nullptr : *found;
}

// Takes the null of a failed lookup, so callers can chain it. An index below zero or past the last
// mission gives null too.
auto MissionOf(const auto& event, int index) {
    return event && index >= 0 && index < std::ssize(event->Missions()) ? event->Missions()[index] : nullptr;
}

/// Tells whether that has reached a threshold.
bool Advance(ObjectiveProgressModel& progress, std::shared_ptr<ObjectiveState> state) {
    // Both values have to be read before `ApplyState` changes them. A jump of the index from 0 to
    // 2 within one state counts as one advance.
    const int thresholdBefore = progress.GetInProgressThresholdIndex();
    const bool wasAtLast = progress.GetLastThresholdState() == ObjectiveStateType::InProgress;
    progress.ApplyState(std::move(state));
    // The second test catches the last threshold turning from in progress to claimable even when
    // the index doesn't rise.
    return progress.GetInProgressThresholdIndex() > thresholdBefore ||
           (wasAtLast && progress.GetLastThresholdState() == ObjectiveStateType::Claimable);
}

}  // namespace

std::shared_ptr<CharacterEventModel> EventsModel::GetCharacterEvent(std::string_view eventId) const {
    return Find(CharacterEvents, eventId, &EventModel::TrackingId);
}

std::shared_ptr<FriendInviteEventModel> EventsModel::GetFriendInviteEvent(std::string_view eventId) const {
    return Find(FriendInviteEvents, eventId, &EventModel::TrackingId);
}

std::shared_ptr<ChallengeEventModel> EventsModel::GetChallengeEvent(std::string_view eventId) const {
    // Called through a member pointer, `Id` still dispatches virtually, so an event that overrides
    // it is found by its own id.
    return Find(ChallengeEvents, eventId, &EventModel::Id);
}

std::shared_ptr<EventModel> EventsModel::GetShopEvent(std::string_view eventId) const {
    return Find(ShopEvents, eventId, &EventModel::Id);
}

std::shared_ptr<MilestoneEventModel> EventsModel::GetMilestoneEvent(std::string_view eventId) const {
    return Find(MilestoneEvents, eventId, &EventModel::Id);
}

std::shared_ptr<CharacterEventMissionModel> EventsModel::GetCharacterEventMission(std::string_view eventId,
                                                                                  int missionIndex) const {
    return MissionOf(GetCharacterEvent(eventId), missionIndex);
}

std::shared_ptr<ChallengeEventMissionModel> EventsModel::GetChallengeEventMission(std::string_view eventId,
                                                                                  int missionIndex) const {
    return MissionOf(GetChallengeEvent(eventId), missionIndex);
}

void EventsModel::ApplyStateData(const EventsState& state) {
    // With one event still waiting from before, only a second one added by this call raises the
    // update, which then carries both.
    const auto countBefore = _claimable.size();
    for (const auto& event : MilestoneEvents) {
        const auto* own = state.MilestoneEventStates.Find(event->Id());
        // An event that the state doesn't mention keeps its progress.
        if (own && Advance(event->Progress(), *own)) _claimable.push_back(event);
    }
    if (_claimable.size() > countBefore) ClaimableMilestoneEventsUpdated(_claimable);
    MilestoneEventStateUpdated();
}

EventsModel::Objectives EventsModel::TakeClaimableMilestoneEvents() {
    Objectives present;
    // The queue is emptied before the loop. The cast holds because only `ApplyStateData` fills it,
    // with milestone events; one whose id is no longer listed is dropped.
    for (const auto& reached : std::exchange(_claimable, {})) {
        // A change of the live events may have made it anew.
        if (auto event = GetMilestoneEvent(static_cast<const MilestoneEventModel&>(*reached).Id()))
            present.push_back(std::move(event));
    }
    return present;
}

int EventsModel::GetNbClaimableMilestones() const {
    return static_cast<int>(std::ranges::count_if(MilestoneEvents, [](const auto& event) {
        // An event with three claimable thresholds counts once.
        return event->Progress().GetThresholdClaimableCount() > 0;
    }));
}

void EventsModel::OnMilestoneEventExpired(const MilestoneEventModel& eventModel) {
    const std::string id = eventModel.Id();  // the list may be all that holds it
    // Compares addresses, not ids, so a newer model with the same id stays in the list.
    std::erase_if(MilestoneEvents,
                  [address = &eventModel](const auto& event) { return event.get() == address; });
    MilestoneEventExpired(id);
}

}  // namespace Havrel
