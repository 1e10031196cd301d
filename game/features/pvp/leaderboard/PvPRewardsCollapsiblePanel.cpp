/*
 * Fills the league panels of the rewards list and the rows inside them. A panel writes its league
 * into the header and then takes a row from its pool for each reward whose group of ranks is
 * known; the row shows that group and up to two amounts.
 */
#include "game/features/pvp/leaderboard/PvPRewardsCollapsiblePanel.h"

#include "data/LeaderboardReward.h"
#include "data/LeaderboardRewardRankData.h"
#include "data/LeaderboardRewardResource.h"
#include "data/LeaderboardRewardsData.h"
#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/pvp/PvpLeagues.h"
#include "game/features/pvp/leaderboard/RewardAmounts.h"

namespace Havrel {

void PvPRewardsListItem::Build(Builder<PvPRewardsListItem>& ui) {
    ui.AsRow().On(Surface::Well).Pad(Space::Medium, Space::Small);
    ui->_headerText = ui.Text().Grow();
    ui->_firstRewardAmount = AddCoins(ui);
    ui->_secondRewardAmount = AddGems(ui);
}

void PvPRewardsListItem::Initialize(const LeaderboardReward& reward,
                                    const LeaderboardRewardRankData& rank) const {
    // Falls back on the rank itself: a group with Rank 10 and no displayed percentage shows 10.
    if (rank.Perc) _headerText->SetVariable("percent", rank.DisplayedPercentage.value_or(rank.Rank));
    _headerText->SetLocalizationKey(rank.LocId);
    // Resources go by position, the first under coins and the second under gems. A reward with a
    // single one leaves the second text empty instead of reading past the end.
    const auto amount = [&](std::size_t index) {
        return index < reward.ResourceRewards.size() ? std::to_string(reward.ResourceRewards[index]->Amount)
                                                     : "";
    };
    _firstRewardAmount->SetText(amount(0));
    _secondRewardAmount->SetText(amount(1));
}

void PvPRewardsCollapsiblePanel::Build(Builder<PvPRewardsCollapsiblePanel>& ui) {
    // Has to come first, as the parts looked up by name below belong to the base panel.
    ui.BuildBase<CollapsiblePanel>();
    ui->OpenByDefault = ui->IsOpen = false;
    const auto header = ui.Find("HeaderContent");
    ui->_leagueIcon = header.Icon();
    ui->_leagueName = header.Heading().Named("League").Grow();
    const auto target = header.Pill();
    target.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_targetAmount = target.Number();
    ui->_rows.Parent = ui.Find("Expanded").Gap(Space::Tiny);
}

void PvPRewardsCollapsiblePanel::Initialize(const LeaderboardRewardsData& rewards,
                                            const PvpLeagueData& league, const IDatabaseService& database) {
    _leagueIcon->ShowWithImage(SpriteBundledRef(league.Sprite));
    _leagueName->SetLocalizationKey(league.NameKey);
    _targetAmount->SetText(GetLeagueMinTrophyRequirement(league));
    // A panel may be initialized again, and the old rows would otherwise stay among the new.
    _rows.Clear();
    for (const auto& reward : rewards.Rewards) {
        // A reward without its group is left out, since the row takes its heading from there.
        if (const auto rank = database.Get<LeaderboardRewardRankData>(UidOf(reward->RankGroup)))
            _rows.Get().Initialize(*reward, *rank);
    }
}

void PvPRewardsCollapsiblePanel::OnPanelOpenClosed(bool opened) {
    if (opened && PanelOpened) PanelOpened();
}

}  // namespace Havrel
