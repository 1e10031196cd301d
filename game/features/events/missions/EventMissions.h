#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/MissionHubEvent.h"

namespace Havrel {

class AutoWinPanel;
class Context;
class EventMissionModel;
class RequirementDetailView;

/// What can be done with a mission of an event, from whichever screen offers it.
class EventMissions final : public Trackable {
public:
    using Subject = std::shared_ptr<MissionHubEvent>;

    struct StartOptions {
        Handler<> BackoutOfPrebattleAction;
        bool SkipNarrativeSequence = false;
        bool IsFromLocator = false;
    };

    explicit EventMissions(Ref<Context> context) : _context(std::move(context)) {}

    /// Through its story to the screen before the battle. A challenge's cost is checked first.
    void StartMission(const Subject& event, int missionIndex, const StartOptions& options) const;

    /// For a challenge. The handler follows each reply.
    void ShowAutoWin(Ref<AutoWinPanel> panel, const Subject& event, int missionIndex, const Handler<>& onWon);
    void ShowRequirements(RequirementDetailView& view, const EventMissionModel& mission) const;

private:
    Task<> OnChallengeEventAutoWin(Ref<AutoWinPanel> panel, std::shared_ptr<ChallengeHubEvent> challenge,
                                   int missionIndex, int amount, Handler<> onWon);

    const Ref<Context> _context;
    /// Of the panel, so that a late reply isn't drawn for another mission.
    int _showing = 0;
};

/// Tells the tutorial and analytics that the player has come to one of the screens of events.
void ReportEventHubVisit(Context& context);

}  // namespace Havrel
