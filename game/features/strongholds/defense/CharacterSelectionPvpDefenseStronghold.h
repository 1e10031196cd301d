#pragma once

#include <map>

#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"
#include "game/ui/portraits/lists/CharacterSelection.h"

namespace Havrel {

/// Those who could defend a stronghold, marked where they would add to a group.
class CharacterSelectionPvpDefenseStronghold final
    : public CharacterSelection<CharacterPortraitPvpDefenseStronghold> {
public:
    using Character = CharacterPortrait::Character;

    void UpdateGroupBonusesMap(std::map<Character, bool> marks) {
        _characterGroupBonusesMap = std::move(marks);
    }
    /// Puts the character in the place of the one with the same uid.
    void UpdatePortrait(const Character& character);
    void UpdatePortraits();

private:
    void InitializeEntry(const Character& character, CharacterPortraitPvpDefenseStronghold& entry,
                         int index) override;

    std::map<Character, bool> _characterGroupBonusesMap;
};

}  // namespace Havrel
