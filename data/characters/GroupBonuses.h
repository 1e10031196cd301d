#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct AbilityData;
struct GroupBonusData;

/// The ability that the bonus gives to so many characters in a team, at least two. Null when the design data
/// doesn't know it.
std::shared_ptr<const AbilityData> GetAbilityData(const GroupBonusData& bonus, int numberOfCharacters,
                                                  const IDatabaseService& database);

/// Its place among the abilities of the bonus.
constexpr int GetAbilityDataIndex(int numberOfCharacters) noexcept { return numberOfCharacters - 2; }

}  // namespace Havrel
