#pragma once

#include <span>
#include <vector>

#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"
#include "game/ui/teams/group-bonuses/TeamGroupBonuses.h"

namespace Havrel {

/// What can be done with a slot. Both get the uid of its character.
struct TeamSlotActions {
    /// The uid is empty for an empty slot.
    Handler<std::string> Tapped;
    Handler<std::string> GroupPressed;
    /// An empty slot then shows a plus.
    bool IsEditable = false;
};

/// The five slots of one team, "Slot0" to "Slot4".
class PlayerTeamUi final : public Component {
public:
    using Character = CharacterPortrait::Character;

    static void Build(Builder<PlayerTeamUi>& ui);

    Event<Character> CharacterInspected;
    /// With the number of its synergies.
    Event<Character, int> CharacterGroupBonusPressed;

    /// Slots beyond the members are empty.
    void SetupTeam(std::span<const Character> members, const TeamSlotActions& actions);
    /// All who are there are guests. Slots beyond them stay as they are.
    void SetupRestrictedTeam(std::span<const Character> members, const TeamSlotActions& actions);
    /// A guest can't be tapped.
    void SetTeamMember(int index, const Character& member, const TeamSlotActions& actions,
                       bool isGuest = false);

    /// The number of each member's synergies.
    void UpdateGroupBonuses(std::span<const std::pair<Character, int>> counts) const;
    /// Lights the groups that have more than one member.
    void UpdateGroupBonuses(const TeamGroupBonuses& bonuses) const;

    CharacterPortraitPrebattlePlayer& Slot(int index) const { return *_teamMembers.at(index); }

private:
    void OnCharacterInspected(const Character& character) { CharacterInspected(character); }
    void OnCharacterBonusPressed(const Character& character, int count) {
        CharacterGroupBonusPressed(character, count);
    }

    std::vector<Wired<CharacterPortraitPrebattlePlayer>> _teamMembers;
};

}  // namespace Havrel
