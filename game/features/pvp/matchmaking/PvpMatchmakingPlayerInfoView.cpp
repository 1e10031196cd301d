/*
 * Builds one collapsible row of the opponent list and fills it from a matched opponent. The header
 * carries portrait, name, title, reward, power and difficulty; the part that opens holds the team
 * and the challenge button. UpdatePlayerInfo may run several times on the same row, for another
 * opponent or for the same one when his name has come, so it sets each field anew.
 */
#include "game/features/pvp/matchmaking/PvpMatchmakingPlayerInfoView.h"

#include <fmt/core.h>

#include "data/PlayerProfileTitleData.h"
#include "data/PvpConfig.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/collections/Empty.h"

namespace Havrel {

void PvpMatchmakingPlayerInfoView::Build(Builder<PvpMatchmakingPlayerInfoView>& ui) {
    // Has to come first: "HeaderContent" and "Expanded", which are looked up below, belong to the
    // base panel.
    ui.BuildBase<CollapsiblePanel>();
    // Rows start closed; the matchmaking view opens the first one itself when it is told to.
    ui->OpenByDefault = ui->IsOpen = false;
    const auto header = ui.Find("HeaderContent").Gap(Space::Medium);
    ui->_portraitView = header.Add<OpponentPlayerPortraitView>();
    const auto who = header.Column().Grow().Gap(0);
    ui->_playerName = who.Text().Named("Name").FontSize(40);
    ui->_playerTitle = who.Note().Named("PlayerTitle").ContentX(Align::Start);
    const auto figures = header.Column().Gap(Space::Tiny);
    // Makes a pill with a tinted icon and returns its number, the one part that changes later.
    const auto figure = [&](std::string name, std::string_view icon, Color color) {
        const auto pill = figures.Pill(std::move(name)).MinWidth(170);
        pill.Icon(icon, IconSize::Tiny).Tint(color);
        return pill.Number();
    };
    ui->_trophyReward = figure("Trophies", "trophy", Theme::Accent);
    ui->_playerTeamPowerScore = figure("Power", "swords", Theme::Bad);
    ui->_pvpDifficultyIndicator = header.Add<PvpDifficultyIndicator>();

    const auto details = ui.Find("Expanded").Gap(Space::Small);
    ui->_team = details.Add<OpponentTeamRow>();
    // Gets no click handler here. The matchmaking view finds the button by this name and binds the
    // row's index to it.
    const auto challenge =
        details.PrimaryButton("Challenge", "IDS_PVP_CHALLENGE_BTN").Compact().AlignX(Align::Center);
    challenge.Icon("item energy color=#FF6A4D", IconSize::Small);
    ui->_energyText = challenge.Number().Named("Energy");
}

void PvpMatchmakingPlayerInfoView::UpdatePlayerInfo(const MatchedOpponentModel& opponent,
                                                    const PlayerText& name, PvpChallenger player,
                                                    const IDatabaseService& database) const {
    const auto config = database.GetConfig<PvpConfig>();
    _portraitView->Initialize(opponent.OpponentPortrait.get(), opponent.OpponentLeague.get(),
                              opponent.OpponentTier, database);
    _playerName->SetText(name.Markup());
    // Without a title the text is emptied, or the row would keep that of the opponent before.
    opponent.OpponentTitle
        ? _playerTitle->SetLocalizationKey(OrEmpty(opponent.OpponentTitle->LocalizationKey))
        : _playerTitle->SetText("");
    _trophyReward->SetText(opponent.TrophyRewarded);
    _playerTeamPowerScore->SetText(opponent.OpponentTeamPowerScore);
    _pvpDifficultyIndicator->Initialize(player.Trophies, opponent.OpponentTrophyNumber, *config);
    // Energy in hand, then the entry cost: 7 with a cost of 5 reads "7/5". Too little is shown the
    // same way, as the check follows at the tap.
    _energyText->SetText(fmt::format("{}/{}", player.Energy, config->CasualPvpEntryCost));
    // The sum that Show returns is not used; the power in the header comes from the model.
    _team->Show(opponent.OpponentCharacterModels);
}

}  // namespace Havrel
