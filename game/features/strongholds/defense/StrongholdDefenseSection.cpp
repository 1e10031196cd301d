/*
 * Shows the team that defends a stronghold with its summed power, and a row of locked portraits
 * for minions. Build makes the portraits once, the setup methods reuse them, and a tap on a team
 * slot raises LoadDefenseManagementView.
 */
#include "game/features/strongholds/defense/StrongholdDefenseSection.h"

#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void StrongholdDefenseSection::Build(Builder<StrongholdDefenseSection>& ui) {
    const auto power = ui.AsColumn().Pill("DefensePower");
    power.Icon("bolt", IconSize::Small).Tint(Theme::Accent);
    ui->_defensePowerRating = power.Number();
    ui->_defenseTeamCharacters = ui.Add<PlayerTeamUi>("Defenders");
    const auto minions = ui.Row("Minions").Gap(Space::Tiny).Centered();
    for (int i = 0; i < GameConstants::MaxCharactersInTeam; ++i)
        ui->_possibleMinionsLockedPortraits.push_back(
            minions.Add<CharacterPortraitPvpDefenseStronghold>("Minion").Hidden());
}

void StrongholdDefenseSection::SetupDefenseTeam(Characters characters) {
    _defenseTeamCharacters->SetupTeam(
        characters,
        {.Tapped = {this, [this](const std::string&) { LoadDefenseManagementView(); }}, .IsEditable = true});
    int power = 0;
    // An empty slot is a null character and adds nothing: powers of 1200 and 800 with a gap
    // between them give 2000.
    for (const auto& character : characters)
        power += character ? character->GetPowerRating() : 0;
    _defensePowerRating->SetText(power);
}

void StrongholdDefenseSection::ClearDefenseTeamView() {
    // An empty team takes the same path as a full one, which also brings the power down to 0.
    SetupDefenseTeam({});
    for (const auto& portrait : _possibleMinionsLockedPortraits)
        portrait->ChangePortraitState(DefensePortraitState::Normal);
}

void StrongholdDefenseSection::SetupMinionsLockedPortrait(Characters minions, int count) const {
    // The smallest of count, minions and portraits ends the loop. std::cmp_less compares by value,
    // so a count of -1 locks none instead of turning into a huge unsigned number.
    for (std::size_t i = 0;
         std::cmp_less(i, count) && i < std::min(minions.size(), _possibleMinionsLockedPortraits.size());
         ++i) {
        CharacterPortraitPvpDefenseStronghold& portrait = *_possibleMinionsLockedPortraits[i];
        portrait.ResetView();
        portrait.Initialize(minions[i], false, false);
        portrait.ChangePortraitState(DefensePortraitState::Locked);
    }
}

}  // namespace Havrel
