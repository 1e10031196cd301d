/*
 * Declares a character event and its missions, which track completion and stars by difficulty. The
 * event owns the missions in chain order, and each mission holds a state object that can be
 * replaced whole or one difficulty at a time. Build the event first and then apply its state.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/EntryCostResourceType.h"
#include "data/MissionDifficulty.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/missions/MissionEvent.h"
#include "models/events/EventMissionModel.h"
#include "models/events/HubEventModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class NotificationModel;
struct CharacterEventState;
struct MissionByDifficultyState;
struct MissionState;

class CharacterEventMissionModel final : public EventMissionModel {
public:
    // `owner` is used during construction only, for its id and title, and isn't kept. `previous`
    // is kept and has to stay alive.
    CharacterEventMissionModel(const std::shared_ptr<const MissionEvent>& event, const HubEventModel& owner,
                               int index, const EventMissionModel* previous,
                               const IDatabaseService& database);

    void ApplyStateData(std::shared_ptr<MissionByDifficultyState> state);
    void ApplyStateByDifficulty(MissionDifficulty difficulty, std::shared_ptr<MissionState> state);

    // The next mission in the chain calls this through the base class to see whether it is
    // unlocked, so other difficulties don't open it.
    bool IsCompleted() const override { return IsCompleted(MissionDifficulty::Normal); }
    bool IsCompleted(MissionDifficulty difficulty) const;
    int GetStarsEarned(MissionDifficulty difficulty) const;
    /// Only once, unless the event is replayable.
    bool CanBePlayed(bool checkRequirements) const override;

    /// Those that its popup has shown.
    OrderedDictionary<MissionDifficulty, int> LastSeenStarsEarnedByDifficulty;

private:
    // Never null: it starts as a blank state, and `ApplyStateData` throws when given null.
    std::shared_ptr<MissionByDifficultyState> _state;
    bool _isReplayable;
};

/// A chain of missions that tells the story of a character.
class CharacterEventModel final : public FirstTabEventModel {
public:
    CharacterEventModel(const std::shared_ptr<const MissionEvent>& event, const IDatabaseService& database,
                        const NotificationModel& notifications);

    // The cast is unchecked. It holds because the constructor accepts nothing but a
    // `MissionEvent`.
    const MissionEvent& Data() const noexcept { return static_cast<const MissionEvent&>(*Event()); }
    /// That of its token, if it has one.
    const std::string& Id() const override { return IdOf(Data().Token).empty() ? TrackingId() : Data().Id(); }
    const std::vector<std::shared_ptr<CharacterEventMissionModel>>& Missions() const noexcept {
        return _missions;
    }
    EntryCost GetEntryCost(int missionIndex) const { return Data().GetEntryCost(missionIndex); }
    EntryCostResourceType GetEntryCostType() const noexcept { return Data().EntryCostType; }

    void ApplyStateData(const CharacterEventState& state);

    bool IsCompleted(MissionDifficulty difficulty) const;
    /// At the normal difficulty.
    int GetCompletedMissionAmount() const;

private:
    // In the order of the event's containers. Saved states are matched by position, so reordering
    // the list would make their uids fail to match.
    std::vector<std::shared_ptr<CharacterEventMissionModel>> _missions;
};

}  // namespace Havrel
