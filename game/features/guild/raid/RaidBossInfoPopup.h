/*
 * Declares the popup that pages through a raid's tiers, and the bundle of data it is opened with.
 * The view keeps that bundle along with the selected index, and redraws from both at each step.
 */
#pragma once

#include <cstdint>

#include "client-kit/navigation/PopupViewBase.h"
#include "game/features/guild/raid/RaidContributionPanel.h"
#include "game/features/guild/raid/RaidRewardForRanks.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

class NavigationManager;

struct RaidBossInfo {
    GuildRaidBossEventModel Raid;
    PlayerList GuildMembers;
    // The player whose own damage and rank are shown above the tabs.
    std::int64_t AccountId = 0;
};

/// Tier by tier: who has done how much, and what the ranks get.
class RaidBossInfoPopupView final : public PopupViewBase {
public:
    static void Build(Builder<RaidBossInfoPopupView>& ui);

    void Show(RaidBossInfo info);

private:
    // Takes -1 or 1 from the buttons, and 0 to redraw.
    void TurnTier(int steps);
    void ShowOwnStanding() const;
    void ShowRewards();

    Wired<TextComponent> _selectedTierText;
    Wired<GameObject> _previousTierButton;
    Wired<GameObject> _nextTierButton;
    Wired<TextComponent> _currentContributionText;
    Wired<TextComponent> _currentRankText;
    Wired<TabsComponent> _tabsComponent;
    Wired<RaidContributionPanel> _contributionPanel;
    EntryList<RaidRewardForRanks> _rewardTab;
    NotCloned<RaidBossInfo> _info;
    // Zero-based, and shown with 1 added.
    int _selectedTierIndex = 0;
    // The highest index that can be selected, itself included.
    int _maxTierIndexToShow = 0;
};

std::shared_ptr<IPopupHandler> ShowRaidBossInfoPopup(NavigationManager& navigation, RaidBossInfo info);

}  // namespace Havrel
