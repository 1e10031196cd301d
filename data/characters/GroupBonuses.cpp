/*
 * Maps the size of a group to one of the abilities of a bonus and fetches that from the database.
 */
#include "data/characters/GroupBonuses.h"

#include <fmt/format.h>

#include "data/AbilityData.h"
#include "data/GroupBonusData.h"
#include "data/database/DataExtensionMethods.h"

namespace Havrel {

std::shared_ptr<const AbilityData> GetAbilityData(const GroupBonusData& bonus, int numberOfCharacters,
                                                  const IDatabaseService& database) {
    const std::string name = bonus.FriendlyName.value_or("");
    if (numberOfCharacters <= 1) {
        throw InvalidOperationException(
            fmt::format("Invalid number of characters: {} for GroupBonusData: {}", numberOfCharacters, name));
    }
    const int count = static_cast<int>(bonus.Abilities.size());
    // With 5 abilities, 2 characters give index 0, 5 give 3, and 6 or more give the last, 4.
    const int index = numberOfCharacters >= 6 ? count - 1 : GetAbilityDataIndex(numberOfCharacters);
    // Catches a list that is too short for the group, and an empty one, for which 6 characters
    // give index -1.
    if (index < 0 || index >= count) {
        throw InvalidOperationException(
            fmt::format("No data for {} characters in {}", numberOfCharacters, name));
    }
    return GetData<AbilityData>(bonus.Abilities[index], database);
}

}  // namespace Havrel
