#pragma once

#include <memory>
#include <string>
#include <vector>

#include "models/characters/CharacterStrength.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ICharacterDataWrapper;

/// All that a battle character is made of: who it is, how far it has come and what it wears. Whoever keeps it
/// can make the character anew, as for a replay.
struct BattleCharacterBuild {
    std::shared_ptr<const ICharacterDataWrapper> Data;
    CharacterStrength Strength;
    std::vector<bool> EquippedGears{};                                    // slot by slot
    OrderedDictionary<std::string, int> CharacterSynergyAbilityLevels{};  // by the uid of the partner
};

}  // namespace Havrel
