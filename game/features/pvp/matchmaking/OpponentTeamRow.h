#pragma once

#include <span>

#include "game/ui/portraits/PlainPortraits.h"

namespace Havrel {

/// An opponent's characters side by side, each with its power.
class OpponentTeamRow final : public Component {
public:
    using Character = CharacterPortrait::Character;

    static void Build(Builder<OpponentTeamRow>& ui);

    /// Returns the power of those who have found room. A tap on one opens its tooltip.
    int Show(std::span<const Character> team) const;

private:
    std::vector<Wired<CharacterPortraitPrebattleEnemy>> _enemyPortraits;
};

/// Opens the tooltip of a character, whoever it belongs to.
void InspectCharacter(const OpponentTeamRow::Character& character);

}  // namespace Havrel
