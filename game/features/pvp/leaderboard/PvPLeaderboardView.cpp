/*
 * Lays out the page of one league and shows what it is given. It does not choose the league
 * itself: arrows, the rewards button and the end of the season go out as events, and the setters
 * bring in what is to be shown. Gaining focus asks for a rebuild, so the page can be filled anew
 * whenever it comes to the front.
 */
#include "game/features/pvp/leaderboard/PvPLeaderboardView.h"

#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "data/pvp/PvpLeagues.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/shop/TimerModel.h"

namespace Havrel {

void PvPLeaderboardView::Build(Builder<PvPLeaderboardView>& ui) {
    using Self = PvPLeaderboardView;
    const auto screen = ui.ScreenBetweenBars().Gap(Space::Small);
    const auto banner = screen.Panel("Banner").Pad(Space::Medium).Gap(Space::Small);
    const auto league = banner.Row().Centered();
    ui->_leagueIcon = league.Icon({}, 140);
    ui->_leagueNameText = league.Title().Named("League");
    ui->_leftLeagueArrowBtn = league.IconButton("Previous", "chevron-left")
                                  .Pin(Align::Start, Align::Center)
                                  .OnClick(&Self::LeagueArrowPressed, -1)
                                  .Hidden();
    ui->_rightLeagueArrowBtn = league.IconButton("Next", "chevron-right")
                                   .Pin(Align::End, Align::Center)
                                   .OnClick(&Self::LeagueArrowPressed, 1)
                                   .Hidden();

    const auto facts = banner.Row();
    const auto next = facts.Pill("NextLeague");
    // Kept as a whole, so that SetLeagueInfo can hide icon and trophies together when there is no
    // next league.
    ui->_nextLeagueGameObject = next;
    ui->_nextLeagueIconImage = next.Icon({}, IconSize::Small);
    next.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_nextLeagueTrophyText = next.Number();
    ui->_leagueTimerComponent = facts.Add<TimerComponent>("Season").Hidden();
    facts.Spacer();
    facts.SecondaryButton("Rewards", "IDS_MISSION_REWARDS_TITLE").Compact().OnClick(&Self::OnRewardsPressed);
    ui->_waiting = screen.Add<AwaitedContent>().Grow();
    const auto list = screen.Add<PvPLeaderboardList>().Grow();
    ui->_list = list;
    ui->_waiting->Content = list;
}

void PvPLeaderboardView::SetLeagueInfo(const PvpLeagueData& league, const PvpLeagueData* nextLeague) const {
    _leagueNameText->SetLocalizationKey(league.NameKey);
    _leagueIcon->ShowWithImage(SpriteBundledRef(league.Sprite));
    _nextLeagueGameObject->SetActive(nextLeague != nullptr);
    if (!nextLeague) return;
    // The trophies at which the next league begins, not those of the league on show.
    _nextLeagueTrophyText->SetText(GetLeagueMinTrophyRequirement(*nextLeague));
    if (nextLeague->Sprite) _nextLeagueIconImage->ShowWithImage(SpriteBundledRef(nextLeague->Sprite));
}

void PvPLeaderboardView::ShowArrows(bool toPrevious, bool toNext) const {
    _leftLeagueArrowBtn->SetActive(toPrevious);
    _rightLeagueArrowBtn->SetActive(toNext);
}

void PvPLeaderboardView::SetSeason(const TimerData* season) {
    Activate(_leagueTimerComponent, season != nullptr);
    // The former timer goes first, also when there is no new season, so the view never holds an
    // outdated countdown.
    _leagueTimer.reset();
    if (!season) return;
    _leagueTimer = std::make_unique<Timer>(std::make_shared<TimerModel>(*season));
    // Attached before the start, so the timer cannot complete without a listener.
    _leagueTimer->TimerComplete += {this, [this] { PvpSeasonTimerEnded(); }};
    _leagueTimer->StartTimer(_leagueTimerComponent);
}

Routine PvPLeaderboardView::OnGainFocus() {
    // Raised before the base class is asked for its routine, so listeners have already run when
    // that begins.
    OnRebuildUiForLeagueChange();
    return TrackedView::OnGainFocus();
}

}  // namespace Havrel
