/*
 * Runs a character event, whose missions keep separate progress for each difficulty. The event
 * builds the chain in order and later passes saved states to the missions by position. The normal
 * difficulty decides whether a mission counts as completed in the chain, while other difficulties
 * can be asked for by name. A difficulty without a state reads as not completed, with no stars.
 */
#include "models/events/CharacterEventModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/CharacterEventState.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionState.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "models/notifications/NotificationModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

CharacterEventMissionModel::CharacterEventMissionModel(const std::shared_ptr<const MissionEvent>& event,
                                                       const HubEventModel& owner, int index,
                                                       const EventMissionModel* previous,
                                                       const IDatabaseService& database)
    : EventMissionModel(event, owner.Id(), index, previous, "IDS_EVENT_MISSION_NUM_FLAVOR_TITLE", database),
      _state(std::make_shared<MissionByDifficultyState>()),
      _isReplayable(event->IsReplayable) {
    _state->MissionUid = MissionUid();
    // The base constructor has already chosen the text and filled in the mission number, so only
    // the event's title is left to insert.
    _name = LocalizationUtil::SetLocalizationVariable(_name, "EventName", owner.GetLocalizedTitle());
}

void CharacterEventMissionModel::ApplyStateData(std::shared_ptr<MissionByDifficultyState> state) {
    ThrowIfNull(state, "state");
    // The state is shared with the caller and not copied, so a later `ApplyStateByDifficulty`
    // changes the caller's object as well.
    _state = std::move(state);
}

void CharacterEventMissionModel::ApplyStateByDifficulty(MissionDifficulty difficulty,
                                                        std::shared_ptr<MissionState> state) {
    // Replaces the state of this difficulty alone and leaves the others as they are.
    _state->StateByDifficulty.Set(difficulty, std::move(state));
}

bool CharacterEventMissionModel::IsCompleted(MissionDifficulty difficulty) const {
    const auto* state = _state->StateByDifficulty.FindObject(difficulty);
    return state && state->IsCompleted;
}

int CharacterEventMissionModel::GetStarsEarned(MissionDifficulty difficulty) const {
    const auto* state = _state->StateByDifficulty.FindObject(difficulty);
    return state ? state->StarsEarned : 0;
}

bool CharacterEventMissionModel::CanBePlayed(bool checkRequirements) const {
    // Only the normal difficulty closes a mission that isn't replayable; completing another one
    // doesn't. The base class still checks the requirements and the previous mission.
    return (_isReplayable || !IsCompleted()) && EventMissionModel::CanBePlayed(checkRequirements);
}

CharacterEventModel::CharacterEventModel(const std::shared_ptr<const MissionEvent>& event,
                                         const IDatabaseService& database,
                                         const NotificationModel& notifications)
    : FirstTabEventModel(event) {
    // `Id` reads the event held by the base class, which is complete by now.
    IsSeen = notifications.HasSeenEvent(Id());
    for (int index = 0; index < std::ssize(OrEmpty(event->MissionContainers)); ++index) {
        const auto* previous = index > 0 ? _missions.back().get() : nullptr;
        // The mission reads the id and title of this event during the call, while the event itself
        // is still being built. Both have to be available before the loop.
        _missions.push_back(
            std::make_shared<CharacterEventMissionModel>(event, *this, index, previous, database));
    }
}

void CharacterEventModel::ApplyStateData(const CharacterEventState& state) {
    ApplyMissionStates(_missions, state.MissionStates, "character", Id());
}

bool CharacterEventModel::IsCompleted(MissionDifficulty difficulty) const {
    // An event without missions counts as completed at any difficulty, though
    // `GetCompletedMissionAmount` gives 0 for it.
    return std::ranges::all_of(_missions,
                               [&](const auto& mission) { return mission->IsCompleted(difficulty); });
}

int CharacterEventModel::GetCompletedMissionAmount() const {
    return static_cast<int>(
        std::ranges::count_if(_missions, [](const auto& mission) { return mission->IsCompleted(); }));
}

}  // namespace Havrel
