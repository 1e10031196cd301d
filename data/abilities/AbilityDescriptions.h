#pragma once

#include <string>

#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
struct AbilityData;

/// What stands for the placeholders in the ability's description at a level, here counted from 0: each of its
/// numbers by name, as "Damage"; by how much the level raises it, as "^Damage"; and both in percent, as
/// "Damage%". Without a database, abilities that follow the battle configuration show the numbers of their
/// own levels.
OrderedDictionary<std::string, std::string> GetLocalizationParameters(const AbilityData& ability,
                                                                      int zeroBasedLevel,
                                                                      const IDatabaseService* database);

}  // namespace Havrel
