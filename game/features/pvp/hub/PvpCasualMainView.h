/*
 * Declares the hub's view as events going out and setters coming in, with no PvP state beyond what
 * its widgets show. Whoever drives it subscribes to the events, reaches the track, the waiting
 * content and the promotion by reference, and can block input.
 */
#pragma once

#include "game/features/pvp/hub/PvpCasualLeaguePromotionView.h"
#include "game/features/pvp/hub/PvpCasualRewardTrackPanel.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/lists/AwaitedContent.h"

namespace Havrel {

/// The hub of PvP: the player's league, the reward track, and the ways to opponents, defence, log,
/// leaderboard and shop.
class PvpCasualMainView final : public TrackedView {
public:
    static void Build(Builder<PvpCasualMainView>& ui);

    Event<> BattleLogButtonPressed;
    Event<> LeaderboardButtonPressed;
    Event<> ShopButtonPressed;
    Event<> DefenseTeamButtonPressed;
    Event<> FindOpponentButtonPressed;
    // Raised from OnGainFocus, ahead of the base's handling.
    Event<> OnViewGainFocus;
    // Raised for a back press that found no promotion to close.
    Event<> Backout;

    PvpCasualRewardTrackPanel& RewardTrack() const { return *_rewardTrackPanel; }
    /// In place of the track.
    AwaitedContent& Waiting() const { return *_waiting; }
    PvpCasualLeaguePromotionView& LeaguePromotion() const { return *_leaguePromotionView; }

    /// The league may be null.
    void SetLeagueIconAndTier(const PvpLeagueData* league, int tier) const;
    void SetDefenseTeamPowerScore(int power) const;
    void UpdatePvpBattleLogsNotification(const InGameNotification& badge) const;
    // A plain switch, not a counter: one false lifts the block, however many times it was set.
    void EnableBlockInput(bool isBlocked) const { _blockInputOverlay->SetActive(isBlocked); }

    bool CacheView() const override { return false; }
    Routine OnGainFocus() override;
    void OnBackOut() override;

private:
    // Calls the event that the pointer picks out of this view, so
    // &PvpCasualMainView::ShopButtonPressed raises the shop's.
    void Raise(Event<> PvpCasualMainView::*event) { (this->*event)(); }
    // The false asks for a scroll that isn't immediate.
    void OnScrollButtonPressed() const { _rewardTrackPanel->ScrollToCurrentTier(false); }

    Wired<ImageComponent> _leagueIcon;
    Wired<TextComponent> _leagueName;
    Wired<TextComponent> _tierLabel;
    Wired<TextComponent> _powerScoreLabel;
    Wired<InGameNotificationBlip> _battleLogsNotificationBlip;
    Wired<PvpCasualRewardTrackPanel> _rewardTrackPanel;
    Wired<AwaitedContent> _waiting;
    Wired<PvpCasualLeaguePromotionView> _leaguePromotionView;
    Wired<GameObject> _blockInputOverlay;
};

}  // namespace Havrel
