/*
 * Declares the two parts of a rewards list: a row for one group of ranks, and a league panel that
 * folds and keeps a pool of such rows. An owner fills a panel with Initialize and may set
 * PanelOpened to learn of its opening.
 */
#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/switches/CollapsiblePanel.h"

namespace Havrel {

class IDatabaseService;
struct LeaderboardReward;
struct LeaderboardRewardRankData;
struct LeaderboardRewardsData;
struct PvpLeagueData;

/// What one group of ranks wins.
class PvPRewardsListItem final : public Component {
public:
    static void Build(Builder<PvPRewardsListItem>& ui);

    void Initialize(const LeaderboardReward& reward, const LeaderboardRewardRankData& rank) const;

private:
    Wired<TextComponent> _headerText;
    Wired<TextComponent> _firstRewardAmount;
    Wired<TextComponent> _secondRewardAmount;
};

/// A league, which opens on the rewards of its board.
class PvPRewardsCollapsiblePanel final : public CollapsiblePanel {
public:
    static void Build(Builder<PvPRewardsCollapsiblePanel>& ui);

    // Not called on closing. It may stay empty.
    NotCloned<Handler<>> PanelOpened;

    void Initialize(const LeaderboardRewardsData& rewards, const PvpLeagueData& league,
                    const IDatabaseService& database);

private:
    void OnPanelOpenClosed(bool opened) override;

    Wired<ImageComponent> _leagueIcon;
    Wired<TextComponent> _leagueName;
    Wired<TextComponent> _targetAmount;
    // Gets its parent in Build, which must precede the first row, and is refilled by each
    // Initialize.
    ChildPool<PvPRewardsListItem> _rows;
};

}  // namespace Havrel
