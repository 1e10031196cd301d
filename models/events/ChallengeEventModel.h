#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/MissionState.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/missions/MissionEvent.h"
#include "models/events/EventMissionModel.h"
#include "models/events/HubEventModel.h"

namespace Havrel {

class IDatabaseService;
struct ChallengeEventState;
struct InGameNotification;

class ChallengeEventMissionModel final : public EventMissionModel {
public:
    ChallengeEventMissionModel(const std::shared_ptr<const MissionEvent>& event, std::string_view eventId,
                               int index, const EventMissionModel* previous,
                               const IDatabaseService& database);

    void ApplyStateData(std::shared_ptr<MissionState> state);
    void UpdateAutoWin(int remainingWins) noexcept { _state->RemainingWins = remainingWins; }

    bool IsCompleted() const override { return _state->IsCompleted; }
    int StarsEarned() const noexcept { return _state->StarsEarned; }
    /// 0 for never.
    std::int64_t LastWinTimestamp() const noexcept { return _state->LastWinTimestamp.value_or(0); }

    /// Those that its popup has shown.
    int LastSeenStarsEarned = 0;

private:
    std::shared_ptr<MissionState> _state;
};

/// A chain of missions in which the player has so many wins to spend.
class ChallengeEventModel final : public HubEventModel {
public:
    ChallengeEventModel(const std::shared_ptr<const MissionEvent>& event, const IDatabaseService& database);

    const MissionEvent& Data() const noexcept { return static_cast<const MissionEvent&>(*Event()); }
    /// That of its token, if it has one.
    const std::string& Id() const override { return IdOf(Data().Token).empty() ? TrackingId() : Data().Id(); }
    const std::vector<std::shared_ptr<ChallengeEventMissionModel>>& Missions() const noexcept {
        return _missions;
    }
    EntryCost GetEntryCost(int missionIndex) const { return Data().GetEntryCost(missionIndex); }

    void ApplyStateData(std::shared_ptr<ChallengeEventState> state);

    int TokensGiven() const noexcept { return Data().TokensGiven; }
    /// All of them until there has been a win since the event went live.
    int GetWinsRemaining() const;
    void UpdateNotifications(InGameNotification& notification) const override;

private:
    std::vector<std::shared_ptr<ChallengeEventMissionModel>> _missions;
    std::shared_ptr<ChallengeEventState> _state;
};

}  // namespace Havrel
