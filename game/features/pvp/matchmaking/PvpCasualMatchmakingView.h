#pragma once

#include "game/features/pvp/matchmaking/PvpMatchmakingPlayerInfoView.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/lists/AwaitedContent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

class SocialManager;
struct ResourceData;

/// The opponents on offer, and the price of new ones.
class PvpCasualMatchmakingView final : public TrackedView {
public:
    static void Build(Builder<PvpCasualMatchmakingView>& ui);

    Event<> RefreshButtonClicked;
    Event<> GainFocus;
    /// With the opponent's place in the list.
    Event<int> GoToPvPPreBattle;
    Event<> TimerEnded;
    Event<> Backout;

    /// In place of the opponents.
    AwaitedContent& Waiting() const { return *_waiting; }
    void SetPlayerPowerScore(int power) const { _playerTeamPowerScore->SetText(power); }
    /// As many as there are rows; the other rows are hidden.
    void UpdateOpponents(std::span<const MatchedOpponentModel> opponents, PvpChallenger player,
                         SocialManager& social, const IDatabaseService& database) const;
    void ExpandFirstOpponentItem() const;
    /// The currency may be null.
    void UpdateRefreshCost(int cost, std::int64_t owned, const ResourceData* currency) const;
    /// Counts down to that moment, or is hidden if it has passed.
    void UpdateRefreshTimer(std::int64_t endTimestamp, std::int64_t msPeriod);

    bool CacheView() const override { return false; }
    Routine OnGainFocus() override;
    void OnBackOut() override { Backout(); }

private:
    void UpdateTimer(std::int64_t endTimestamp, std::int64_t msPeriod);

    Wired<TextComponent> _playerTeamPowerScore;
    std::vector<Wired<PvpMatchmakingPlayerInfoView>> _opponentListItems;
    Wired<AwaitedContent> _waiting;
    Wired<ImageComponent> _refreshCurrency;
    Wired<TextComponent> _refreshCost;
    Wired<TimerComponent> _timer;
    Wired<Ticker> _ticker;
};

}  // namespace Havrel
