/*
 * Runs a challenge event: a chain of missions that draw on one shared number of wins. The
 * constructor links each mission to the one before it, and saved state arrives later through
 * `ApplyStateData`, which hands it on to the missions. Until then the missions hold blank states
 * and the event counts as having all its wins left.
 */
#include "models/events/ChallengeEventModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/ChallengeEventState.h"
#include "data/database/IDatabaseService.h"
#include "models/notifications/InGameNotification.h"
#include "support/collections/Empty.h"

namespace Havrel {

ChallengeEventMissionModel::ChallengeEventMissionModel(const std::shared_ptr<const MissionEvent>& event,
                                                       std::string_view eventId, int index,
                                                       const EventMissionModel* previous,
                                                       const IDatabaseService& database)
    : EventMissionModel(event, eventId, index, previous, "IDS_EVENT_MISSION_NUM_TITLE", database),
      _state(std::make_shared<MissionState>()) {
    // The blank state lets the getters work before saved state arrives, as they don't check for
    // null.
    _state->MissionUid = MissionUid();
}

void ChallengeEventMissionModel::ApplyStateData(std::shared_ptr<MissionState> state) {
    ThrowIfNull(state, "state");
    _state = std::move(state);
}

ChallengeEventModel::ChallengeEventModel(const std::shared_ptr<const MissionEvent>& event,
                                         const IDatabaseService& database)
    : HubEventModel(event) {
    for (int index = 0; index < std::ssize(OrEmpty(event->MissionContainers)); ++index) {
        // `back` may not be called on an empty list. Missions are held by pointer, so the link to
        // the previous one stays valid when the list grows.
        const auto* previous = index > 0 ? _missions.back().get() : nullptr;
        _missions.push_back(
            std::make_shared<ChallengeEventMissionModel>(event, Id(), index, previous, database));
    }
}

void ChallengeEventModel::ApplyStateData(std::shared_ptr<ChallengeEventState> state) {
    ThrowIfNull(state, "state");
    _state = std::move(state);
    ApplyMissionStates(_missions, _state->MissionStates, "challenge", Id());
    // This has to follow `ApplyMissionStates`, which replaces the state objects. Done earlier, it
    // would write the wins into the old ones.
    for (const auto& mission : _missions)
        mission->UpdateAutoWin(_state->WinsRemaining);
}

int ChallengeEventModel::GetWinsRemaining() const {
    // A mission that was never won has the timestamp 0. The lower bound of 0 keeps it from
    // counting as a win.
    const auto liveSince = std::max<std::int64_t>(Event()->PreviewEnd(), 0);
    const bool hasWon = std::ranges::any_of(
        _missions, [&](const auto& mission) { return mission->LastWinTimestamp() > liveSince; });
    // A saved count from before the event went live is ignored. With 5 tokens given and 2 wins
    // left in the state, the result is 5 until a win is later than the end of the preview, then 2.
    return hasWon && _state ? _state->WinsRemaining : TokensGiven();
}

void ChallengeEventModel::UpdateNotifications(InGameNotification& notification) const {
    notification.AddDefaultNotifications(IsLive() && GetWinsRemaining() > 0 ? 1 : 0);
}

}  // namespace Havrel
