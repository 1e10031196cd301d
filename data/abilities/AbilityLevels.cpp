/*
 * Picks what an ability holds for a level: its data, its name key and its description key. Levels
 * count from 1 in the data lookups and from 0 in the description lookup, so callers must mind
 * which one they pass. The returned pointers and views point into the ability and live no longer
 * than its data.
 */
#include "data/abilities/AbilityLevels.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/AbilityLevelData.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

const AbilityLevelData* GetAbilityLevelData(const AbilityData& ability, int abilityLevel) {
    const auto& levels = ability.LevelDatas;
    if (levels.empty()) return nullptr;
    // The check has no lower bound, so level 0 or -3 passes and is raised to index 0, which exists
    // because the list isn't empty.
    if (IsAbilityLevelDataExists(ability, abilityLevel)) return levels[std::max(abilityLevel - 1, 0)].get();
    HvLogger::LogException(IndexOutOfRangeException(
        fmt::format("No data for the ability *{}* available at level *{}* because the level is greater than "
                    "defined in the data {}.",
                    ability.FriendlyName.value_or(""), abilityLevel, levels.size())));
    return nullptr;
}

bool IsAbilityLevelDataExists(const AbilityData& ability, int abilityLevel) noexcept {
    return abilityLevel <= std::ssize(ability.LevelDatas);
}

std::string_view GetAbilityNameLocalizationKey(const AbilityData& ability) noexcept {
    for (const auto* name : {&ability.NameKey, &ability.FriendlyName}) {
        if (*name && !(*name)->empty()) return **name;
    }
    return {};
}

std::string_view GetAbilityLocalizationKeyForLevel(const AbilityData& ability,
                                                   int zeroBasedAbilityLevel) noexcept {
    std::string_view latest;
    if (!ability.LevelDatas.empty()) latest = ability.LevelDatas.front()->DescriptionKey;
    int latestStart = 0;
    // The entries may come in any order. With starts at 3 and 5, a zero-based level of 3 means
    // level 4 and takes the key from 3. Of equal starts the first entry wins.
    for (const auto& [key, start] : ability.DescriptionLocKeyForLevel) {
        if (start > latestStart && start <= zeroBasedAbilityLevel + 1) {
            latest = key;
            latestStart = start;
        }
    }
    return latest;
}

}  // namespace Havrel
