/*
 * Declares the panel for a campaign mission, which decides nothing about a press itself: it passes
 * its mission to one of three handlers given by the owner.
 */
#pragma once

#include "engine/ui/controls/Button.h"
#include "game/features/locator/LocatorSearch.h"
#include "game/features/locator/panels/LocatorRewardPanel.h"
#include "game/ui/missions/auto-win/AutoWinButton.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "game/ui/widgets/timers/Ticker.h"

namespace Havrel {

/// A mission of the campaign, with the buttons that play it, win it at once, or buy more wins.
class LocatorPanelCampaignMission final : public Component {
public:
    struct Actions {
        Handler<LocatedMission> AutoWin;
        Handler<LocatedMission> RefreshWins;
        Handler<LocatedMission> Battle;
    };

    static void Build(Builder<LocatorPanelCampaignMission>& ui);

    // Must come before Refresh, which uses the mission unchecked. A later call replaces both the
    // mission and the handlers.
    void Initialize(LocatedMission payload, Actions actions);
    void Refresh();

private:
    void UpdateAutoWins() const;
    // Each button names a member of Actions, and the handler is looked up at the press. So the
    // buttons can be wired in Build, before Initialize brings the handlers.
    void OnPressed(Handler<LocatedMission> Actions::*action) const { (_actions.*action)(_payload); }

    Wired<ImageComponent> _factionIcon;
    Wired<TextComponent> _missionName;
    Wired<GameObject> _hardTag;
    Wired<StarTierComponent> _stars;
    Wired<LocatorRewardPanel> _rewards;
    Wired<TextComponent> _winsRemainingText;
    Wired<GameObject> _lockedElement;
    Wired<GameObject> _buttonsElement;
    Wired<AutoWinButton> _autoWinButton;
    Wired<GameObject> _playButton;
    Wired<TextComponent> _playText;
    Wired<GameObject> _refreshWinsButton;
    Wired<TextComponent> _refreshWinsText;
    Wired<Ticker> _ticker;
    LocatedMission _payload;
    Actions _actions;
};

}  // namespace Havrel
