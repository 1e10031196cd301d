/*
 * Looks up preset gear, either by tier alone or through nested maps from role to character type to
 * tier. The overload with a character only takes out its two uids and leaves the search to the one
 * with strings.
 */
#include "data/characters/GearSets.h"

#include "data/BattleCharacterData.h"
#include "data/GearPresetConfig.h"

namespace Havrel {

const GearSet* GetGearSet(const GearPresetConfig& config, int tier) {
    return config.PresetByTier.FindObject(tier);
}

const GearSet* GetGearSet(const GearPresetConfig& config, const BattleCharacterData* character, int tier) {
    return character ? GetGearSet(config, character->Role.Uid, character->CharacterType.Uid, tier) : nullptr;
}

const GearSet* GetGearSet(const GearPresetConfig& config, std::string_view role,
                          std::string_view characterType, int tier) {
    if (role.empty() || characterType.empty()) return nullptr;
    const auto* ofRole = config.PresetByRoleCharacterTypeTier.FindObject(role);
    // Any of the three levels may lack its key, and the first miss makes the result null.
    const auto* ofType = ofRole ? ofRole->FindObject(characterType) : nullptr;
    return ofType ? ofType->FindObject(tier) : nullptr;
}

}  // namespace Havrel
