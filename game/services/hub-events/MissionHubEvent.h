#pragma once

#include "data/MissionEventType.h"
#include "data/battles/PreBattlePayload.h"
#include "data/live-events/missions/MissionEvent.h"
#include "game/services/hub-events/HubEvent.h"
#include "support/collections/Empty.h"

namespace Havrel {

class EventMissionModel;

/// A chain of missions, as maps, lists and popups need it of challenges and stories alike.
class MissionHubEvent : public HubEvent {
public:
    struct Stars {
        int Earned = 0;
        /// Those that had been shown before.
        int Seen = 0;
    };

    using HubEvent::HubEvent;

    const MissionEvent& Data() const noexcept { return static_cast<const MissionEvent&>(*Model().Event()); }
    bool IsChallenge() const noexcept { return Data().EventType == MissionEventType::ChallengeEvent; }

    int MissionCount() const noexcept { return static_cast<int>(OrEmpty(Data().MissionContainers).size()); }
    /// Fails for an index that it doesn't have.
    virtual EventMissionModel& MissionAt(int index) const = 0;
    virtual int StarsEarned(int index) const = 0;
    /// For whoever shows them: from then on all count as seen.
    Stars SeeStars(int index);

    /// Only a challenge limits them.
    virtual bool HasWinsRemaining() const { return true; }
    /// The one that a list of its missions opens on.
    virtual int GetActiveMissionIndex() const = 0;

    /// Sets the ticks of all its missions' requirements, by the roster as it is now.
    void InitializeRequirements() const;
    /// For a mission that has a record.
    MissionEventPreBattlePayload MakePreBattlePayload(int index, bool isFromLocator) const;

private:
    virtual int& LastSeenStars(int index) = 0;
};

}  // namespace Havrel
