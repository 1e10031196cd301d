#include "data/characters/GearSets.h"

#include "data/BattleCharacterData.h"
#include "data/GearPresetConfig.h"

namespace Havrel {

const GearSet* GetGearSet(const GearPresetConfig& config, int tier) {
    const auto* set = config.PresetByTier.Find(tier);
    return set ? set->get() : nullptr;
}

const GearSet* GetGearSet(const GearPresetConfig& config, const BattleCharacterData* character, int tier) {
    return character ? GetGearSet(config, character->Role.Uid, character->CharacterType.Uid, tier) : nullptr;
}

const GearSet* GetGearSet(const GearPresetConfig& config, std::string_view role,
                          std::string_view characterType, int tier) {
    if (role.empty() || characterType.empty()) return nullptr;
    const auto* ofRole = config.PresetByRoleCharacterTypeTier.Find(role);
    const auto* ofType = ofRole ? (*ofRole)->Find(characterType) : nullptr;
    const auto* set = ofType ? (*ofType)->Find(tier) : nullptr;
    return set ? set->get() : nullptr;
}

}  // namespace Havrel
