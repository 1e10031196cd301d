/*
 * Lays out one reward header and fills it with either the daily or the monthly amounts. A press on
 * the period button changes nothing here: it goes out through OnRewardsToggle, and the owner
 * answers by calling Populate again with the other flag.
 */
#include "game/features/pvp/leaderboard/PvPLeaderboardHeaderView.h"

#include "game/features/pvp/leaderboard/RewardAmounts.h"

namespace Havrel {

void PvPLeaderboardHeaderView::Build(Builder<PvPLeaderboardHeaderView>& ui) {
    ui.AsRow().On(Surface::Panel).Pad(Space::Medium, Space::Tiny);
    ui->_topText = ui.Text().Named("Group").Tint(Theme::Accent).FontSize(40).Grow();
    ui->_coinResourceText = AddCoins(ui);
    ui->_gemResourceText = AddGems(ui);
    ui.SecondaryButton("Period", {ui->_periodText, "IDS_PVP_DAILY_TITLE"})
        .Compact()
        .Width(230)
        .OnClick(&PvPLeaderboardHeaderView::OnRewardsToggle);
}

void PvPLeaderboardHeaderView::Populate(const PvPLeaderboardHeader& header, bool showsDaily) const {
    _topText->SetVariable("percent", header.Percent);
    _topText->SetLocalizationKey(header.TopText);
    _periodText->SetLocalizationKey(showsDaily ? "IDS_PVP_DAILY_TITLE" : "IDS_PVP_MONTHLY_TITLE");
    // Taken apart by position, so the pair must hold the coins first and the gems second.
    const auto [coins, gems] = showsDaily ? header.Daily : header.Monthly;
    _coinResourceText->SetText(coins);
    _gemResourceText->SetText(gems);
}

}  // namespace Havrel
