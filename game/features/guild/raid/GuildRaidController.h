#pragma once

#include "game/features/guild/screen/GuildScreenController.h"
#include "game/services/social/raid/GuildRaidClaimRewardModel.h"

namespace Havrel {

class GuildRaidBossPanel;

/// What the player does with the raid: fight, look at the ranking, and take his rewards.
class GuildRaidController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    /// Also fetches the raid's state, and brings what there is to claim.
    void Show(GuildRaidBossPanel& panel);
    void OpenGuildShop() const;

private:
    Task<> UpdateStateAndClaimReward(bool forced);
    void ShowRaidBossClaimRewardPopup(const GuildRaidClaimRewardModel& reward,
                                      const Handler<>& onClosed) const;
    void ShowRaidInfoPopup() const;
    Task<> StartRaid() const;
    PlayerList Members() const { return _model.IsGuilded() ? _model.Guild()->Members() : PlayerList(); }
};

}  // namespace Havrel
