/*
 * Draws one goal of a chapter's progress bar, switching between its reward amount and a checkmark
 * as it is claimed.
 */
#include "game/features/campaign/missions/CampaignProgressBarGoalView.h"

#include "client-kit/assets/BundledReference.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CampaignProgressBarGoalView::Build(Builder<CampaignProgressBarGoalView>& ui) {
    ui.Size(112).Pin(Align::End, Align::Center);
    const auto tile = ui.Overlay("Tile").Cover();
    tile.Backdrop(Surface::Tile);
    ui->_rewardIcon = tile.Icon({}, 80);
    ui->_rewardAmount =
        tile.Number().FontSize(28).Centered().Size(112, 34).Pin(Align::Center, Align::End, {0, 2});
    ui->_checkmark = tile.Icon("shape circle fill=#6BE585,#2FA34F icon=check", IconSize::Small);
    const auto stars =
        ui.Row("Stars").Gap(2).Centered().Size(112, 40).Pin(Align::Center, Align::End, {0, -42});
    stars.Icon("item star", 34);
    ui->_starAmount = stars.Number().FontSize(30);
    // The clip moves the tile alone, so the star count below stays still while the reward swells
    // to 1.25 and rocks 8 degrees each way.
    ui->_claimAnimation =
        ui.Clip(ClipBuilder("Claim", 0.5f).Scale(tile, {1, 1.25f, 1}).Turn(tile, {0, 8, -8, 0}));
}

void CampaignProgressBarGoalView::Init(const CampaignNodeProgressionModel::Goal& goal, bool claimed) {
    _starAmount->SetText(std::to_string(goal.StarAmount));
    _rewardAmount->SetText(std::to_string(goal.RewardAmount));
    // The tint goes along with the image request, so a goal claimed earlier starts out grey.
    _rewardIcon->ShowWithImage(SpriteBundledRef(goal.RewardIcon), claimed ? Color::Grey() : Color::White());
    SetClaimed(claimed);
}

void CampaignProgressBarGoalView::SetClaimed(bool claimed) {
    _claimed = claimed;
    Activate(_checkmark, claimed);
    Activate(_rewardAmount, !claimed);
    // Greys an icon that is already showing, for a goal claimed after Init.
    if (claimed && _rewardIcon->HasImage()) _rewardIcon->SetColor(Color::Grey());
}

void CampaignProgressBarGoalView::PlayClaimAnimation() const {
    // Callers may pass over claimed goals without checking them first.
    if (!_claimed) _claimAnimation->Play();
}

}  // namespace Havrel
