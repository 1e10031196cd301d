/*
 * Declares the leaderboard page as something driven from outside: events carry the player's wishes
 * out, and setters bring in the league, the arrows and the season. The list and the waiting widget
 * are handed out by reference for the owner to work with, while the season's timer stays in the
 * view.
 */
#pragma once

#include "game/features/pvp/leaderboard/PvPLeaderboardList.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/lists/AwaitedContent.h"
#include "game/ui/widgets/timers/Timer.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

struct TimerData;

/// One league's board, with the season's countdown and arrows to the other leagues.
class PvPLeaderboardView final : public TrackedView {
public:
    static void Build(Builder<PvPLeaderboardView>& ui);

    Event<> OnRewardsPressed;
    /// With -1 or 1.
    Event<int> LeagueArrowPressed;
    Event<> PvpSeasonTimerEnded;
    // Raised on every gain of focus, whether or not the league has changed.
    Event<> OnRebuildUiForLeagueChange;

    /// The highest league has no next one.
    void SetLeagueInfo(const PvpLeagueData& league, const PvpLeagueData* nextLeague) const;
    void ShowArrows(bool toPrevious, bool toNext) const;
    /// Null hides the countdown.
    void SetSeason(const TimerData* season);
    PvPLeaderboardList& List() const { return *_list; }
    AwaitedContent& Waiting() const { return *_waiting; }

    bool CacheView() const override { return false; }
    Routine OnGainFocus() override;
    // Only passes the wish on; leaving is up to whoever listens to Backout.
    void OnBackOut() override { Backout(); }

    Event<> Backout;

private:
    Wired<GameObject> _leftLeagueArrowBtn;
    Wired<GameObject> _rightLeagueArrowBtn;
    Wired<ImageComponent> _leagueIcon;
    Wired<TextComponent> _leagueNameText;
    Wired<TimerComponent> _leagueTimerComponent;
    Wired<GameObject> _nextLeagueGameObject;
    Wired<ImageComponent> _nextLeagueIconImage;
    Wired<TextComponent> _nextLeagueTrophyText;
    Wired<PvPLeaderboardList> _list;
    Wired<AwaitedContent> _waiting;
    // Replaced by each SetSeason, and empty without a season.
    NotCloned<std::unique_ptr<Timer>> _leagueTimer;
};

}  // namespace Havrel
