/*
 * Shows the guild's contributions to one defeated tier and the player's rewards for it. The free
 * function opens the popup through a handler that holds the data; the handler fills the view and
 * runs the close action when the popup closes. The view keeps none of the data itself.
 */
#include "game/features/guild/raid/RaidBossClaimRewardPopup.h"

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

class RaidBossClaimRewardPopupHandler final : public QuestionPopupHandler<RaidBossClaimRewardPopupView> {
public:
    RaidBossClaimRewardPopupHandler(GuildRaidClaimRewardModel reward, PlayerList members,
                                    Handler<> closeAction)
        : _reward(std::move(reward)), _members(std::move(members)), _closeAction(std::move(closeAction)) {}

    bool CanBackOut() const override { return true; }
    void OnClose() override { _closeAction(); }

private:
    void Fill(RaidBossClaimRewardPopupView& view) override { view.Show(_reward, _members); }

    // Held by value, since the popup outlives the call that opens it.
    const GuildRaidClaimRewardModel _reward;
    const PlayerList _members;
    const Handler<> _closeAction;
};

}  // namespace

void RaidBossClaimRewardPopupView::Build(Builder<RaidBossClaimRewardPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_tierDefeatedText = dialog.Title().Named("Title");
    ui->_raidContributionPanel = dialog.Add<RaidContributionPanel>().Height(640);
    ui->_rewards = dialog.Well().Add<RewardsContentComponent>();
    dialog.PositiveButton("Claim", "IDS_RAID_CLAIM_BTN").OnClick(&QuestionPopupView::Answer, 0);
}

void RaidBossClaimRewardPopupView::Show(const GuildRaidClaimRewardModel& reward,
                                        const PlayerList& members) const {
    // TierDefeated counts from 0, so 0 is shown as tier 1.
    _tierDefeatedText->SetVariable("RaidTier", reward.TierDefeated + 1);
    _tierDefeatedText->SetLocalizationKey("IDS_RAID_CLAIM_TITLE");
    // The last argument marks the tier as defeated, which makes the panel show guild points.
    _raidContributionPanel->Initialize(members, reward.Raid, reward.TierDefeated, true);
    // Cleared before it is filled, so that the new rewards start from an empty state.
    _rewards->ResetState();
    _rewards->Initialize("IDS_RAID_CLAIM_SHARE_TITLE", reward.Rewards);
}

void ShowRaidBossClaimRewardPopup(NavigationManager& navigation, GuildRaidClaimRewardModel reward,
                                  PlayerList members, Handler<> closeAction) {
    navigation.ShowPopup<RaidBossClaimRewardPopupHandler>(nullptr, std::move(reward), std::move(members),
                                                          std::move(closeAction));
}

}  // namespace Havrel
