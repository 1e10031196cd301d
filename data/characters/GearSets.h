#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct BattleCharacterData;
struct GearPresetConfig;
struct GearSet;

/// The ready-made gear of a tier, or null. With a character, or with a role and a character type, that of its
/// kind.
const GearSet* GetGearSet(const GearPresetConfig& config, int tier);
const GearSet* GetGearSet(const GearPresetConfig& config, const BattleCharacterData* character, int tier);
const GearSet* GetGearSet(const GearPresetConfig& config, std::string_view role,
                          std::string_view characterType, int tier);

}  // namespace Havrel
