#pragma once

#include <span>
#include <vector>

#include "game/ui/teams/pages/PlayerTeamUi.h"

namespace Havrel {

/// The team that defends a stronghold, and the minions that it could have.
class StrongholdDefenseSection final : public Component {
public:
    using Characters = std::span<const CharacterPortrait::Character>;

    static void Build(Builder<StrongholdDefenseSection>& ui);

    /// A slot has been tapped.
    Event<> LoadDefenseManagementView;

    void SetupDefenseTeam(Characters characters);
    void ClearDefenseTeamView();
    /// So many of them, as far as there is room.
    void SetupMinionsLockedPortrait(Characters minions, int count) const;

private:
    Wired<PlayerTeamUi> _defenseTeamCharacters;
    std::vector<Wired<CharacterPortraitPvpDefenseStronghold>> _possibleMinionsLockedPortraits;
    Wired<TextComponent> _defensePowerRating;
};

}  // namespace Havrel
