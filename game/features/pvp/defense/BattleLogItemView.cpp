/*
 * Builds one card of the defence log and fills it with an attack: the attacker, the outcome, the
 * credits and both teams. Build creates the widgets once, with a fixed number of portraits per
 * team, and SetupBattleLogItem then writes values into them. A card can be filled again with
 * another entry, so each fill sets the optional parts to shown or hidden instead of counting on a
 * fresh card.
 */
#include "game/features/pvp/defense/BattleLogItemView.h"

#include <algorithm>
#include <fmt/core.h>

#include "data/CurrencyRessource.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/SpriteDataRef.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/time/TimeUtil.h"
#include "game/features/pvp/matchmaking/OpponentTeamRow.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "models/pvp/PvpUtil.h"
#include "support/collections/Empty.h"

namespace Havrel {

void BattleLogItemView::Build(Builder<BattleLogItemView>& ui) {
    ui.AsColumn().On(Surface::Card).Pad(Space::Small).Gap(Space::Tiny);
    const auto header = ui.Row().Gap(Space::Medium);
    ui->_attackerPortrait = header.Add<OpponentPlayerPortraitView>();
    const auto who = header.Column().Grow().Gap(0);
    ui->_attackerName = who.Text().Named("Name").FontSize(40);
    ui->_attackerTitle = who.Note().ContentX(Align::Start);
    ui->_numberOfEnemiesDefeated =
        who.Note("IDS_PVP_RESULT_DEFEATED_DESC").Named("Fallen").ContentX(Align::Start);
    const auto outcome = header.Column().Gap(0).ContentX(Align::End);
    // Both outcome headings are built, and SetupHeader shows one of them.
    ui->_victoryTagContainer =
        outcome.Heading("IDS_PVP_LOG_VICTORY_TITLE").Named("Victory").Tint(Theme::Good);
    ui->_losingTagContainer = outcome.Heading("IDS_PVP_LOG_DEFEAT_TITLE").Named("Defeat").Tint(Theme::Bad);
    ui->_attackTime = outcome.Note().Named("Time");
    const auto credits = outcome.Pill("Credits");
    // The pill is kept as well as its icon and number, so that all of it can be hidden at once.
    ui->_credits = credits;
    ui->_pvpCreditsImage = credits.Icon({}, IconSize::Tiny);
    ui->_pvpCreditsAmountLabel = credits.Number();

    // Shared by both teams so that they look alike. It appends to Portraits, so it has to run just
    // once for each team.
    const auto build = [&](Team& team, std::string name, std::string_view caption) {
        const auto block = ui.Column(std::move(name)).Gap(Space::Tiny);
        const auto line = block.Row().Gap(Space::Tiny);
        line.Note(caption);
        line.Spacer();
        line.Icon("swords", IconSize::Tiny).Tint(Theme::Accent);
        team.Power = line.Number().Named("Power");
        const auto cards = block.Row().Centered().Gap(Space::Tiny);
        for (int slot = 0; slot < GameConstants::MaxCharactersInTeam; ++slot)
            team.Portraits.push_back(cards.Add<CharacterPortraitPvpBattleLog>(fmt::format("Slot{}", slot)));
    };
    build(ui->_attackers, "Attackers", "IDS_PVP_LOG_ATTACKERS_TITLE");
    build(ui->_defenders, "Defenders", "IDS_PVP_DEFENSE_TITLE");
}

void BattleLogItemView::SetupBattleLogItem(const PvpDefenseLogData& log, const PlayerText& attackerName,
                                           const IDatabaseService& database) const {
    _attackerName->SetText(attackerName.Markup());
    SetupHeader(log, database);
    FillTeam(_attackers, log.AttackerCharacters, log.AttackTeamPower);
    FillTeam(_defenders, log.DefenderCharacters, log.DefenseTeamPower);
}

void BattleLogItemView::SetupHeader(const PvpDefenseLogData& log, const IDatabaseService& database) const {
    // The log must carry an attacker profile, which is read unchecked. Its league and trophy
    // number together determine the tier index given to the portrait.
    const auto league = GetData<PvpLeagueData>(log.AttackerProfile->League, database);
    _attackerPortrait->Initialize(
        log.AttakerPortrait.get(), league.get(),
        PvpUtil::GetLeagueTierIndex(log.AttackerProfile->TrophyNumber, league.get(), database), database);
    // An entry without a title clears the text, or a card used again would keep the previous
    // attacker's title.
    log.AttackerTitle ? _attackerTitle->SetLocalizationKey(OrEmpty(log.AttackerTitle->LocalizationKey))
                      : _attackerTitle->SetText("");
    _victoryTagContainer->SetActive(log.IsVictory);
    _losingTagContainer->SetActive(!log.IsVictory);
    // Counts the attackers left with less than 1 health: with 0, 250 and 0 the number is 2. The
    // attackers are the enemies here, as the log belongs to the defender.
    _numberOfEnemiesDefeated->SetVariable(
        "NbEnemyDefeated", std::ranges::count_if(log.AttackerCharacters,
                                                 [](const auto& each) { return each.CurrentHealth < 1; }));
    // Comes after the variable is set, so that the text is made with the new count.
    _numberOfEnemiesDefeated->UpdateLocalizedText();
    // Worked out once per fill, so the age shown does not advance while the card stays on screen.
    _attackTime->SetText(ReadableTimeUtil::MilisecondsPastToReadable(TimeUtil::GetElapsedMs(log.AttackTime)));

    const auto currency = database.Get<CurrencyRessource>(log.CreditsUid);
    // If the database has no currency for this Uid, the whole pill is hidden and the method ends.
    // Its icon and number may still hold old values, but they are out of sight.
    _credits->SetActive(currency != nullptr);
    if (!currency) return;
    _pvpCreditsImage->ShowWithImage(SpriteBundledRef(currency->IconSprite));
    _pvpCreditsAmountLabel->SetText(log.CreditsAmount);
}

void BattleLogItemView::FillTeam(const Team& team, std::span<const PvpLogCharacter> characters,
                                 std::int64_t power) {
    team.Power->SetText(power);
    // Goes through the cards, not the characters. With five cards and three characters, cards 0 to
    // 2 are filled and 3 and 4 are hidden; characters beyond the last card would be left out.
    for (std::size_t slot = 0; slot < team.Portraits.size(); ++slot) {
        CharacterPortraitPvpBattleLog& card = *team.Portraits[slot];
        // Reset even when the card is about to be hidden, and before the calls below, so it cannot
        // undo what they set.
        card.ResetView();
        card.SetVisible(slot < characters.size());
        if (slot >= characters.size()) continue;
        card.Initialize(characters[slot], PvpUiSettings);
        card.SetOnLongPressAction({&card, InspectCharacter});
    }
}

}  // namespace Havrel
