/*
 * Declares the mission popup of challenges and stories, which reports a pressed start button as an
 * event and leaves the starting to its owner. It is reused: Initialize binds it to a mission, and
 * Reset unbinds it again.
 */
#pragma once

#include <memory>
#include <string>

#include "core/events/Event.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/missions/auto-win/AutoWinButton.h"
#include "game/ui/missions/auto-win/AutoWinPanel.h"
#include "game/ui/missions/popup/BaseDetailedMissionNodePopupView.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

class EventMissionModel;

/// A mission of a challenge or a story. Its buttons follow the life of the event.
class EventMissionPopupView final : public BaseDetailedMissionNodePopupView {
public:
    static void Build(Builder<EventMissionPopupView>& ui);

    Event<> MissionStartPressed;

    /// For a mission that has a record.
    void Initialize(std::shared_ptr<MissionHubEvent> event, int missionIndex);
    /// After wins have been spent.
    void OnAutoWinRefresh();
    // The panel belongs to the popup; EventMissions fills it and listens to it.
    AutoWinPanel& AutoWin() const { return *_autoWinPanel; }

    void OnBackOut() override;

private:
    void Reset() override;
    // Runs repeatedly while the popup is open, so it must be able to follow any earlier state of
    // the buttons.
    void SetButtons() override;
    void SetStars() override;
    void SetRewards() override;
    void OnStartButton() override { MissionStartPressed(); }

    void CountDown();
    std::string StartLabel() const;
    // Valid only between Initialize and Reset, because it dereferences the event.
    const EventMissionModel& ShownMission() const { return _event->MissionAt(_missionIndex); }

    Wired<AutoWinButton> _autoWinButton;
    Wired<TextComponent> _winsRemainingText;
    Wired<TimerComponent> _timer;
    Wired<AutoWinPanel> _autoWinPanel;
    Wired<Ticker> _ticker;

    // Null while no mission is shown; OnAutoWinRefresh relies on that.
    std::shared_ptr<MissionHubEvent> _event;
    int _missionIndex = 0;
};

}  // namespace Havrel
