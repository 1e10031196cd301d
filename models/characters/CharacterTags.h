#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/Namespaces.h"

// What characters and raid bosses have in common of the words that describe them.

namespace Havrel {

class IDatabaseService;
class ICharacterDataWrapper;
struct BattleCharacterData;
struct CharacterTagData;

/// Without those that have no record.
std::vector<std::shared_ptr<const CharacterTagData>> GetTags(const BattleCharacterData& character,
                                                             const IDatabaseService& database);

/// Adds a pair of keys for each tag: its category, and the character's first tag of that category. The most
/// important categories come first.
void AddTagsByCategory(const ICharacterDataWrapper& character, const IDatabaseService& database,
                       std::vector<std::pair<std::string, std::string>>& texts);

std::string GetColorName(const ICharacterDataWrapper& character, const IDatabaseService& database);

}  // namespace Havrel
