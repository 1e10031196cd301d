/*
 * Builds the PvP hub and turns its button presses into events. The ways to other screens go
 * through Raise with a pointer to the event, so the view leaves it to its listeners where they
 * lead, while scrolling the track and closing the promotion are handled here. The setters write
 * what they are given straight to the wired widgets.
 */
#include "game/features/pvp/hub/PvpCasualMainView.h"

#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

void PvpCasualMainView::Build(Builder<PvpCasualMainView>& ui) {
    ui->Music = Music::MenuBackgroundMusicLayer3;
    using Self = PvpCasualMainView;
    const auto screen = ui.ScreenBetweenBars().Gap(Space::Small);
    const auto header = screen.Panel("Header").Pad(Space::Medium).Gap(Space::Small);
    const auto standing = header.Row().Gap(Space::Medium);
    const auto badge = standing.Overlay("Badge").Size(IconSize::Large);
    ui->_leagueIcon = badge.Icon({}, IconSize::Large);
    ui->_tierLabel = badge.Number().Named("Tier").FontSize(56);
    const auto words = standing.Column().Grow().Gap(Space::Tiny);
    ui->_leagueName = words.Title().Named("League").ContentX(Align::Start);
    ui->_powerScoreLabel = words.Text().Named("Power").Tint(Theme::SoftText);

    const auto ways = header.Row().ContentX(Align::Stretch);
    // The event comes as a pointer to member, which OnClick hands to Raise at the press, so one
    // function serves all these buttons.
    const auto way = [&](std::string name, std::string_view caption, Event<> Self::*event) {
        return ways.SecondaryButton(std::move(name), caption).Compact().OnClick(&Self::Raise, event);
    };
    way("DefenseTeam", "IDS_PVP_DEFENSE_BTN", &Self::DefenseTeamButtonPressed)
        .With<TutorialButton>()
        ->TutorialButtonID = "PvpDefenseTeam";
    const auto log = way("BattleLog", "IDS_PVP_LOG_BTN", &Self::BattleLogButtonPressed);
    ui->_battleLogsNotificationBlip = log.Add<InGameNotificationBlip>("Blip");
    way("Leaderboard", "IDS_PVP_LEADERBOARD_BTN", &Self::LeaderboardButtonPressed);
    way("Shop", "IDS_PVP_SHOP_BTN", &Self::ShopButtonPressed);

    // An overlay stacks its children: the waiting content shares the track's space, and the scroll
    // button, added last, lies on top of both.
    const auto track = screen.Overlay("Track").Grow().On(Surface::Well).Pad(0);
    ui->_rewardTrackPanel = track.Add<PvpCasualRewardTrackPanel>().Grow();
    ui->_waiting = track.Add<AwaitedContent>();
    track.IconButton("Scroll", "crosshairs-gps", Tone::Muted)
        .Pin(Align::End, Align::End, {-16, 16})
        .OnClick(&Self::OnScrollButtonPressed);

    const auto find =
        screen.PrimaryButton("FindOpponent", "IDS_PVP_FIND_OPPONENT_BTN").Width(620).AlignX(Align::Center);
    find.OnClick(&Self::Raise, &Self::FindOpponentButtonPressed).With<TutorialButton>()->TutorialButtonID =
        "PvpFindOpponent";

    // Added after the screen so that it covers the buttons, and hidden until EnableBlockInput
    // shows it. The promotion comes later still and sorts in its own layer, so it stays above the
    // block.
    ui->_blockInputOverlay = ui.TouchArea("BlockInput").Hidden();
    ui->_leaguePromotionView = ui.Add<PvpCasualLeaguePromotionView>();
}

void PvpCasualMainView::SetLeagueIconAndTier(const PvpLeagueData* league, int tier) const {
    // The tier is written even without a league. The name and icon then keep what they showed
    // before.
    _tierLabel->SetText(tier);
    if (!league) return;
    _leagueName->SetLocalizationKey(league->NameKey);
    _leagueIcon->ShowWithImage(SpriteBundledRef(league->Sprite));
}

void PvpCasualMainView::SetDefenseTeamPowerScore(int power) const {
    // The number is handed over before the key, so it is already there when the text is set.
    _powerScoreLabel->SetVariable("Num", power);
    _powerScoreLabel->SetLocalizationKey("IDS_CHAR_POWER_TITLE");
}

void PvpCasualMainView::UpdatePvpBattleLogsNotification(const InGameNotification& badge) const {
    _battleLogsNotificationBlip->SetUpNotification(badge);
}

Routine PvpCasualMainView::OnGainFocus() {
    // This is no coroutine itself: the event is raised at the call, before the base's routine is
    // created and returned.
    OnViewGainFocus();
    return TrackedView::OnGainFocus();
}

void PvpCasualMainView::OnBackOut() {
    // With the promotion up, the first back press just hides it, and the next one raises Backout.
    if (!_leaguePromotionView->Close()) Backout();
}

}  // namespace Havrel
