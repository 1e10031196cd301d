/*
 * Declares the panel that shows the missions of an event, and the node that stands for one of them
 * in its row. The panel holds the event, the focused index and the enemy powers worked out so far.
 * It doesn't start or win missions itself, but hands the focused index to its owner's Actions.
 * Initialize has to come before any change of focus, which reads the event.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/missions/auto-win/AutoWinButton.h"
#include "game/ui/missions/list/MissionNodeView.h"
#include "game/ui/missions/list/MissionScrollable.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/missions/stars/CampaignStars.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class EventMissionModel;

/// A mission in the row of an event's panel.
class EventMissionNode final : public MissionNodeView {
public:
    static void Build(Builder<EventMissionNode>& ui);

    // Can be called again on the same node for another mission, as it resets the view first.
    void Initialize(MissionHubEvent& event, int missionIndex);

private:
    Wired<CampaignStars> _stars;
};

/// The missions of an event in a row, and all about the one that is in the middle.
class MissionEventContent final : public Component {
public:
    /// Each gets the mission's index.
    struct Actions {
        Handler<int> MissionStart;
        Handler<int> AutoWin;
        // Raised by two buttons: the one that names the requirements and the one that takes the
        // place of Start while they aren't met.
        Handler<int> RequirementPressed;
    };

    static void Build(Builder<MissionEventContent>& ui);

    void Initialize(std::shared_ptr<MissionHubEvent> event, Actions actions);
    // An index without a node is logged and changes nothing.
    void SetFocusedMissionIndex(int index);
    int FocusedMissionIndex() const noexcept { return _focused; }

    void OnCreated() override;

private:
    void SetUpRequirements(const EventMissionModel& mission) const;
    void SetupRewards(const EventMissionModel& mission) const;
    // Not const like its neighbours, because it keeps the text it works out.
    void SetUpEnemyTeamPower(const EventMissionModel& mission);
    void SetUpButtons(const EventMissionModel& mission) const;

    void OnStartPressed() { _actions.MissionStart(_focused); }
    void OnAutoWinPressed() { _actions.AutoWin(_focused); }
    void OnRequirementPressed() { _actions.RequirementPressed(_focused); }

    Wired<MissionScrollable> _missionScrollable;
    ChildPool<EventMissionNode> _nodes;
    Wired<TextComponent> _missionName;
    Wired<TextComponent> _enemyPowerText;
    Wired<RewardTiles> _rewards;
    Wired<GameObject> _requirementButton;
    Wired<TextComponent> _requirementButtonText;
    Wired<Button> _startButton;
    Wired<GameObject> _startButtonRequirementNotMet;
    Wired<AutoWinButton> _autoWinButton;

    // Null until Initialize. The methods that fill the panel use it without a check.
    std::shared_ptr<MissionHubEvent> _event;
    NotCloned<Actions> _actions;
    /// By the index of the mission.
    std::vector<std::string> _enemyAveragePowers;
    // Index of the mission in the event and of its text in _enemyAveragePowers. After the start
    // only SetFocusedMissionIndex writes it, once the range is checked.
    int _focused = 0;
};

}  // namespace Havrel
