/*
 * Gives the kinds of hub event their own ways to take over stored state, find missions, count
 * stars and decide whether to show. Stored state is looked up by the event's key, except for
 * friend invites, which take the player's one invite state. Where a lookup finds nothing, the
 * model is left as it is.
 */
#include "game/services/hub-events/HubEventKinds.h"

#include "data/ChallengeEventState.h"
#include "data/CharacterEventState.h"
#include "data/EventsState.h"
#include "data/InviteState.h"
#include "data/MissionDifficulty.h"
#include "data/constants/StaticDataUids.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/events/EventMissionModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "support/collections/ElementAt.h"

namespace Havrel {
namespace {

template <class State>
const State& Stored(Context& root) {
    return *root.GetBinding<PlayerStateService>()->Get<State>();
}

/// 0 when there is none.
int LastIndexWhere(const auto& missions, auto holds) {
    // Searches from the back and returns the mission's own index, not its place in the list. If
    // missions 0, 1 and 3 qualify, the result is 3. A 0 can mean the first mission or none at all.
    const auto found = std::find_if(missions.rbegin(), missions.rend(), holds);
    return found == missions.rend() ? 0 : (*found)->Index();
}

}  // namespace

void ChallengeHubEvent::ApplyStoredState() {
    if (const auto state = Stored<EventsState>(Root()).ChallengeEventStates.TryGet(Key()))
        Model().ApplyStateData(*state);
}

EventMissionModel& ChallengeHubEvent::MissionAt(int index) const {
    return *ElementAt(Model().Missions(), index);
}

int ChallengeHubEvent::StarsEarned(int index) const {
    return ElementAt(Model().Missions(), index)->StarsEarned();
}

int& ChallengeHubEvent::LastSeenStars(int index) {
    return ElementAt(Model().Missions(), index)->LastSeenStarsEarned;
}

int ChallengeHubEvent::GetActiveMissionIndex() const {
    return LastIndexWhere(Model().Missions(), [](const auto& mission) { return mission->IsCompleted(); });
}

void CharacterHubEvent::ApplyStoredState() {
    if (const auto* const state = Stored<EventsState>(Root()).CharacterEventStates.FindObject(Key()))
        Model().ApplyStateData(*state);
}

void CharacterHubEvent::MarkAsSeen() {
    Root().GetBinding<NotificationModel>()->SetSeenEvent(Model().Id());
    // The model is marked as well as the notifications, so that whoever reads the flag from it
    // sees the change at once.
    Model().IsSeen = true;
}

EventMissionModel& CharacterHubEvent::MissionAt(int index) const {
    return *ElementAt(Model().Missions(), index);
}

int CharacterHubEvent::StarsEarned(int index) const {
    // Only the normal difficulty counts, here and in the stars last seen, so that the two can be
    // compared.
    return ElementAt(Model().Missions(), index)->GetStarsEarned(MissionDifficulty::Normal);
}

int& CharacterHubEvent::LastSeenStars(int index) {
    // Adds the entry if it is missing, since the caller gets a reference to write through.
    return ElementAt(Model().Missions(), index)
        ->LastSeenStarsEarnedByDifficulty.GetOrAdd(MissionDifficulty::Normal);
}

int CharacterHubEvent::GetActiveMissionIndex() const {
    return LastIndexWhere(Model().Missions(), [](const auto& mission) { return mission->CanBePlayed(true); });
}

void MilestoneHubEvent::ApplyStoredState() {
    if (const auto state = Stored<EventsState>(Root()).MilestoneEventStates.TryGet(Key()))
        Model().ApplyStateData(*state);
}

std::optional<int> MilestoneHubEvent::FirstUnclaimedThreshold() const {
    const ObjectiveProgressModel& progress = Model().Progress();
    for (int index = 0; index < std::ssize(progress.Thresholds()); ++index) {
        // The first that is not claimed, whether or not it has been reached: with 0 and 1 claimed
        // of four, this gives 2. Without thresholds the result is none.
        if (!progress.IsThresholdClaimed(index)) return index;
    }
    return std::nullopt;
}

bool FriendInviteHubEvent::CanShow() const {
    // Stricter than HasBegunTutorial, which also accepts a tutorial that is still under way.
    return HubEvent::CanShow() &&
           Root().GetBinding<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain);
}

void FriendInviteHubEvent::ApplyStoredState() { Model().ApplyStateData(Stored<InviteState>(Root())); }

void FriendInviteHubEvent::MarkAsSeen() {
    Root().GetBinding<NotificationModel>()->SetSeenEvent(Model().TrackingId());
    Model().IsSeen = true;
}

}  // namespace Havrel
