/*
 * Shows a team on a fixed set of cards and adds up its power. Build makes a card for each possible
 * slot, and Show fills the same cards again for the next team.
 */
#include "game/features/pvp/matchmaking/OpponentTeamRow.h"

#include <fmt/core.h>

#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/roster/RosterCharacterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void OpponentTeamRow::Build(Builder<OpponentTeamRow>& ui) {
    ui.AsRow().Centered().Gap(Space::Tiny);
    for (int slot = 0; slot < GameConstants::MaxCharactersInTeam; ++slot)
        ui->_enemyPortraits.push_back(
            ui.Add<CharacterPortraitPrebattleEnemy>(fmt::format("Enemy{}", slot)).Size(176, 216));
}

int OpponentTeamRow::Show(std::span<const Character> team) const {
    int power = 0;
    // Runs over the cards, not the team: with a team of two, cards 0 and 1 are filled and the
    // others hidden. Characters beyond the last card are neither shown nor counted.
    for (std::size_t slot = 0; slot < _enemyPortraits.size(); ++slot) {
        CharacterPortraitPrebattleEnemy& card = *_enemyPortraits[slot];
        card.ResetView();
        card.SetVisible(slot < team.size());
        if (slot >= team.size()) continue;
        card.Initialize(team[slot], true, false, false, false);
        // The model is read at the tap, so the tooltip is that of the character whom the card
        // holds then.
        card.SetOnClickAction({&card, [&card](const std::string&) { InspectCharacter(card.Model()); }});
        power += team[slot]->GetPowerRating();
    }
    return power;
}

void InspectCharacter(const OpponentTeamRow::Character& character) {
    // Without a tooltip service the tap does nothing.
    if (const auto tooltips = RootServices::TryGet<ITooltipService>())
        RuntimeHook::StartCoroutine(tooltips->ShowCharacterTooltip(character));
}

}  // namespace Havrel
