/*
 * Draws the opponents on offer and the footer with the price and the countdown of a refresh. It
 * decides nothing itself: taps, focus and the end of the countdown go out as events, and the
 * controller answers by calling the Update methods. The rows are made once in Build and then
 * filled or hidden, so a row's index is also the opponent's place in the list.
 */
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingView.h"

#include <fmt/core.h>

#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "data/time/TimeUtil.h"
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void PvpCasualMatchmakingView::Build(Builder<PvpCasualMatchmakingView>& ui) {
    using Self = PvpCasualMatchmakingView;
    // Also the most opponents that can be shown; UpdateOpponents passes over those beyond the
    // fifth.
    constexpr int RowCount = 5;
    const auto panel =
        ui.ScreenBetweenBars().Panel().Grow().Pad(Space::Small, Space::Medium).Gap(Space::Small);
    panel.Title("IDS_PVP_OPPONENTS_TITLE");
    const auto own = panel.Pill("PlayerPower").AlignX(Align::Center);
    own.Text("IDS_PVP_YOUR_POWER_TITLE");
    own.Icon("swords", IconSize::Tiny).Tint(Theme::Accent);
    ui->_playerTeamPowerScore = own.Number().Named("OwnPower");

    ui->_waiting = panel.Add<AwaitedContent>().Grow();
    const auto list = panel.ScrollList().Gap(Space::Small);
    ui->_waiting->Content = list;
    for (int index = 0; index < RowCount; ++index) {
        const auto row = list.Add<PvpMatchmakingPlayerInfoView>(fmt::format("Opponent{}", index)).Hidden();
        ui->_opponentListItems.push_back(row);
        // The button is made in PvpMatchmakingPlayerInfoView::Build and found by its name, so the
        // two must agree. The index is bound here, which lets all rows share one event.
        row.Find("Challenge")
            .OnClick(&Self::GoToPvPPreBattle, index)
            .With<TutorialButton>()
            ->TutorialButtonID = fmt::format("PvpOpponent{}", index);
    }

    const auto footer = panel.Row().Centered().Gap(Space::Medium);
    const auto refresh = footer.SecondaryButton("Refresh", "IDS_PVP_REFRESH_BTN")
                             .Compact()
                             .OnClick(&Self::RefreshButtonClicked);
    ui->_refreshCurrency = refresh.Icon({}, IconSize::Small);
    ui->_refreshCost = refresh.Number().Named("Cost");
    ui->_timer = footer.Add<TimerComponent>("Timer").Hidden();
    // The ticker sits on the footer and not on the timer, because UpdateRefreshTimer hides the
    // timer.
    ui->_ticker = footer;
    panel.CloseCross().OnClick(&Self::OnBackOut);
}

void PvpCasualMatchmakingView::UpdateOpponents(std::span<const MatchedOpponentModel> opponents,
                                               PvpChallenger player, SocialManager& social,
                                               const IDatabaseService& database) const {
    for (std::size_t index = 0; index < _opponentListItems.size(); ++index) {
        // With 3 opponents, rows 0 to 2 are shown and rows 3 and 4 hidden.
        Activate(_opponentListItems[index], index < opponents.size());
        if (index >= opponents.size()) continue;
        const MatchedOpponentModel& opponent = opponents[index];
        const PvpPlayerProfile& profile = *opponent.PvpPlayerProfile;
        // A name that has not come yet is shown as an ellipsis; the controller calls this method
        // again once the names are there.
        const PlayerText name = PvpGamerIdUtil::HasName(social, profile)
                                    ? PvpGamerIdUtil::GetOpponentName(social, profile)
                                    : PlayerText("…");
        _opponentListItems[index]->UpdatePlayerInfo(opponent, name, player, database);
    }
}

void PvpCasualMatchmakingView::ExpandFirstOpponentItem() const {
    // It may only appear when the list has come.
    _opponentListItems.front()->OpenByDefault = true;
    // The line above covers a row that appears later, this call the row as it is now.
    _opponentListItems.front()->CollapsedPanelButtonPressed();
}

void PvpCasualMatchmakingView::UpdateRefreshCost(int cost, std::int64_t owned,
                                                 const ResourceData* currency) const {
    // Owned comes first: 120 in hand at a cost of 50 reads "120/50". A cost of 0 shows the word
    // for free, and the icon below is hidden with it.
    cost == 0 ? _refreshCost->SetLocalizationKey("IDS_GLOBAL_FREE_TITLE")
              : _refreshCost->SetText(fmt::format("{}/{}", owned, cost));
    cost != 0 && currency ? _refreshCurrency->ShowWithImage(SpriteBundledRef(currency->IconSprite))
                          : _refreshCurrency->Hide();
}

void PvpCasualMatchmakingView::UpdateRefreshTimer(std::int64_t endTimestamp, std::int64_t msPeriod) {
    const bool isRunning = endTimestamp > TimeUtil::GetUtcUnixTimestampMs();
    Activate(_timer, isRunning);
    if (!isRunning) return _ticker->Stop();
    // Both values are captured by copy, as the ticks outlive this call. Keeping the end as a
    // moment means that late or missed ticks don't make the countdown drift.
    _ticker->Run({this, [=, this] { UpdateTimer(endTimestamp, msPeriod); }});
}

// With the end at 10,000 and the clock at 7,500, 2,500 ms are shown. From 0 down each tick raises
// TimerEnded, until a handler has UpdateRefreshTimer stop the ticker.
void PvpCasualMatchmakingView::UpdateTimer(std::int64_t endTimestamp, std::int64_t msPeriod) {
    const std::int64_t remaining = endTimestamp - TimeUtil::GetUtcUnixTimestampMs();
    remaining > 0 ? _timer->SetTimer(remaining, msPeriod, "IDS_CAP_FREE_TIMER_TITLE") : TimerEnded();
}

// Not a coroutine itself, so GainFocus is raised during the call and not when the returned routine
// is first advanced.
Routine PvpCasualMatchmakingView::OnGainFocus() {
    GainFocus();
    return TrackedView::OnGainFocus();
}

}  // namespace Havrel
