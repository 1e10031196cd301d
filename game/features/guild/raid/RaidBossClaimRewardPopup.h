#pragma once

#include "game/features/guild/raid/RaidContributionPanel.h"
#include "game/services/social/raid/GuildRaidClaimRewardModel.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"

namespace Havrel {

class NavigationManager;

/// One tier that the guild has defeated, and the player's share.
class RaidBossClaimRewardPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<RaidBossClaimRewardPopupView>& ui);

    void Show(const GuildRaidClaimRewardModel& reward, const PlayerList& members) const;

private:
    Wired<TextComponent> _tierDefeatedText;
    Wired<RaidContributionPanel> _raidContributionPanel;
    Wired<RewardsContentComponent> _rewards;
};

/// The action runs once, however it closes.
void ShowRaidBossClaimRewardPopup(NavigationManager& navigation, GuildRaidClaimRewardModel reward,
                                  PlayerList members, Handler<> closeAction);

}  // namespace Havrel
