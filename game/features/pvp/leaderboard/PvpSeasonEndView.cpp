/*
 * Lays out the dialog at the end of a season and fills it in. Build makes the widgets and wires
 * them to the fields; SetupSeasonEnd then writes league, standing and the three amounts into those
 * widgets, so it needs a built view. The figures are shown as they are handed in.
 */
#include "game/features/pvp/leaderboard/PvpSeasonEndView.h"

#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/SpriteDataRef.h"
#include "game/features/pvp/leaderboard/RewardAmounts.h"

namespace Havrel {

void PvpSeasonEndView::Build(Builder<PvpSeasonEndView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_PVP_SEASON_END_TITLE");
    ui->_leagueIcon = dialog.Icon({}, IconSize::Huge).AlignX(Align::Center);
    ui->_leagueName = dialog.Heading().Named("League").ContentX(Align::Center);
    const auto standing = dialog.Row().Centered();
    // AddAmount gives back the number inside the pill, so a later SetText changes the figure and
    // leaves the icon alone.
    ui->_trophiesNumber = AddAmount(standing, "Trophies", "trophy");
    ui->_rankNumber = AddAmount(standing, "Rank", "chart-bar");
    const auto rewards = dialog.Row().On(Surface::Well).Centered();
    ui->_villainResource = AddAmount(rewards, "Villain", "skull");
    ui->_strongholdResource = AddAmount(rewards, "Stronghold", "castle");
    ui->_heroResource = AddAmount(rewards, "Hero", "shield");
    // The event itself is the click handler: a tap runs the subscribers of ContinueButtonPressed,
    // and nothing in this view closes the dialog.
    dialog.PrimaryButton("Continue", "IDS_FTUE_CONTINUE_TAP_DESC")
        .OnClick(&PvpSeasonEndView::ContinueButtonPressed);
}

void PvpSeasonEndView::SetupSeasonEnd(const PvpPlayerProfile& profile, const PvpLeagueData& league,
                                      int villainResource, int strongholdResource, int heroResource) const {
    _leagueIcon->ShowWithImage(SpriteBundledRef(league.Sprite));
    _leagueName->SetLocalizationKey(league.NameKey);
    _trophiesNumber->SetText(profile.TrophyNumber);
    _rankNumber->SetText(profile.Rank);
    _villainResource->SetText(villainResource);
    _strongholdResource->SetText(strongholdResource);
    _heroResource->SetText(heroResource);
}

}  // namespace Havrel
