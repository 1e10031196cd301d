/*
 * Lets the player leaf through the raid's tiers and see, for each, the members' damage, his own
 * standing and the rewards by rank. The handler passes its data to Show, which picks the first
 * tier and the last one that can be reached. From there each step goes through TurnTier, which
 * stores the new index and then redraws all parts from _info. The data is a copy taken on opening,
 * and nothing here fetches it anew.
 */
#include "game/features/guild/raid/RaidBossInfoPopup.h"

#include <algorithm>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/raids/RaidProgress.h"
#include "data/raids/RaidRanking.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/switches/TabItem.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

class RaidBossInfoPopupHandler final : public PopupHandlerBase<RaidBossInfoPopupView> {
public:
    explicit RaidBossInfoPopupHandler(RaidBossInfo info) : _info(std::move(info)) {}

    bool CanBackOut() const override { return true; }

    // Fills the view before the base class goes on with showing it.
    void OnShow() override {
        PopupView()->Show(_info);
        PopupHandler::OnShow();
    }

private:
    const RaidBossInfo _info;
};

}  // namespace

void RaidBossInfoPopupView::Build(Builder<RaidBossInfoPopupView>& ui) {
    const auto dialog = ui.Dialog();
    const auto tiers = dialog.Row().Centered().Gap(Space::Medium);
    // The button sits in an overlay of fixed size. Hiding the button at the first tier leaves the
    // overlay in place, so the tier's title doesn't move. The next button works the same way.
    ui->_previousTierButton = tiers.Overlay()
                                  .Size(100)
                                  .IconButton("Previous", "chevron-left")
                                  .OnClick(&RaidBossInfoPopupView::TurnTier, -1);
    ui->_selectedTierText = tiers.Title().Named("Tier").Width(360);
    ui->_nextTierButton = tiers.Overlay()
                              .Size(100)
                              .IconButton("Next", "chevron-right")
                              .OnClick(&RaidBossInfoPopupView::TurnTier, 1);
    const auto own = dialog.Row().ContentX(Align::Stretch);
    ui->_currentContributionText = own.Text().Named("OwnDamage").ContentX(Align::Center);
    ui->_currentRankText = own.Text().Named("OwnRank").ContentX(Align::Center);

    ui->_tabsComponent = dialog.Add<TabsComponent>();
    const auto pages = dialog.Overlay("Pages").Height(860);
    const auto contributions = pages.Add<RaidContributionPanel>().Grow();
    const auto rewards = pages.Column("RewardPage").Grow();
    ui->_contributionPanel = contributions;
    ui->_rewardTab.Build(rewards.ScrollList(), "Brackets", {});
    // Added first, so this is the tab with index 0 that Show selects.
    ui->_tabsComponent->AddTab("DamageTab", "IDS_RAID_PROGRESS_POP_DAMAGE_BTN", contributions);
    ui->_tabsComponent->AddTab("RewardsTab", "IDS_RAID_PROGRESS_POP_REWARDS_BTN", rewards);
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void RaidBossInfoPopupView::Show(RaidBossInfo info) {
    // Stored first: the parameter is empty-handed after the move, and the methods below read only
    // _info.
    _info = std::move(info);
    const auto database = RootServices::Get<IDatabaseService>();
    const auto progression = _info.Raid.Event->GuildRaidBossProgressionReference.GetData(*database);
    _selectedTierIndex = _info.Raid.Result->CurrentTierZeroBased;
    // There is none after the last.
    if (_selectedTierIndex > 0 && !_info.Raid.TierHealth(*database)) --_selectedTierIndex;
    // The index of the last tier, e.g. 4 for five tiers. Without progression data it's 0, and the
    // maximum with the selected index keeps the range from ending below the tier on show.
    _maxTierIndexToShow =
        std::max(_selectedTierIndex, progression ? static_cast<int>(progression->Tiers.size()) - 1 : 0);
    _tabsComponent->SetCurrentTab(0, true);
    // Zero steps move nothing and just draw the selected tier.
    TurnTier(0);
}

// Doesn't check the range itself. The index stays valid because the previous button is hidden at 0
// and the next button at the last tier.
void RaidBossInfoPopupView::TurnTier(int steps) {
    // The member has to change before the calls at the end, which read it and not the local.
    const int tier = _selectedTierIndex += steps;
    _selectedTierText->SetVariable("RaidTier", tier + 1);
    _selectedTierText->SetLocalizationKey("IDS_RAID_TIER_TITLE");
    _previousTierButton->SetActive(tier > 0);
    _nextTierButton->SetActive(tier < _maxTierIndexToShow);
    // Tiers below the current one are defeated. With the current index at 2, tiers 0 and 1 show
    // guild points and tier 2 doesn't. Once all five are beaten the current index is 5, so the
    // last tier, 4, counts as defeated too.
    _contributionPanel->Initialize(_info.GuildMembers, _info.Raid, tier,
                                   tier < _info.Raid.Result->CurrentTierZeroBased);
    ShowOwnStanding();
    ShowRewards();
}

void RaidBossInfoPopupView::ShowOwnStanding() const {
    const RaidBossTierContributions& contributions = GetContributions(*_info.Raid.Result, _selectedTierIndex);
    const auto* const own = contributions.AccountIdToDamageContribution.FindObject(_info.AccountId);
    // An entry with no damage is treated like a missing one: both texts then show the word for
    // none. It also guards the reads of own below, which is null for a player without an entry.
    const bool hasHit = own && own->DamageDone > 0;
    const std::string none = LocalizationUtil::Localize("IDS_RAID_PROGRESS_POP_RANK_NONE_TITLE");
    _currentContributionText->SetVariable("RaidPoints", hasHit ? std::to_string(own->DamageDone) : none);
    _currentContributionText->SetLocalizationKey("IDS_RAID_PROGRESS_POP_DAMAGE_TITLE");
    // GetRank counts from 0, hence the 1 added: the best has 0 and sees 1.
    _currentRankText->SetVariable(
        "RaidRank", hasHit ? std::to_string(RaidRanking(contributions).GetRank(_info.AccountId) + 1) : none);
    _currentRankText->SetLocalizationKey("IDS_RAID_PROGRESS_POP_RANK_TITLE");
}

void RaidBossInfoPopupView::ShowRewards() {
    std::vector<RaidRewardForRanks::Data> brackets;
    if (const auto* const rewards = _info.Raid.RewardsForTier(_selectedTierIndex)) {
        // Each bracket also gets the MinimumRank of the one before, or 0 for the first, so that
        // the row can tell where it starts. Values of 1, 3 and 10 become the ranks 1, 2 - 3 and 4
        // - 10. This needs the rewards sorted by rising rank, with an open-ended -1 last.
        for (const GuildRaidRewardObject& reward : rewards->RewardsPerRank)
            brackets.push_back({reward, brackets.empty() ? 0 : brackets.back().Reward.MinimumRank});
    }
    // Also called with an empty list, so a tier without rewards doesn't keep the rows of the tier
    // before.
    _rewardTab.Show(brackets);
}

// Returns the handler so that the caller can hold on to the open popup.
std::shared_ptr<IPopupHandler> ShowRaidBossInfoPopup(NavigationManager& navigation, RaidBossInfo info) {
    return navigation.ShowPopup<RaidBossInfoPopupHandler>(nullptr, std::move(info)).Handler;
}

}  // namespace Havrel
