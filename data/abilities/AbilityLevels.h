#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct AbilityData;
struct AbilityLevelData;

/// What the ability holds for a level, counted from 1; lower ones count as the first. Null without any level
/// data, and, reported, for a level beyond them.
const AbilityLevelData* GetAbilityLevelData(const AbilityData& ability, int abilityLevel);
bool IsAbilityLevelDataExists(const AbilityData& ability, int abilityLevel) noexcept;

/// The key of the ability's name, or its friendly name where it has none.
std::string_view GetAbilityNameLocalizationKey(const AbilityData& ability) noexcept;

/// The key of the description that holds at a level, here counted from 0: the one that started last.
std::string_view GetAbilityLocalizationKeyForLevel(const AbilityData& ability,
                                                   int zeroBasedAbilityLevel) noexcept;

}  // namespace Havrel
