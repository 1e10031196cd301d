/*
 * Answers questions about single stats from design data and a fixed table. The level multiplier is
 * looked up per stat and falls back to a neutral 1, while label keys come from a linear search
 * through pairs.
 */
#include "data/stats/CharacterStats.h"

#include "data/BaseCharacterStat.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/formulas/Curves.h"

namespace Havrel {

double GetBaseStatWithModifier(const BaseCharacterStat& stat) noexcept { return stat.Base * stat.Modifier; }

double GetLevelStatMultiplier(const CharacterLevelStatMultiplierConfig& config, CharacterStatType stat,
                              int level) {
    const auto* multipliers = config.LevelStatMultipliers.Find(stat);
    // Find yields a pointer to an entry that can itself be null, so both are tested before the
    // double dereference below. A factor of 1 leaves whatever is multiplied by it unchanged.
    if (level < 0 || !multipliers || !*multipliers) return 1;
    return NearestEntry(**multipliers, level, 1);
}

std::string_view GetLocalizationKey(CharacterStatType stat) noexcept {
    using enum CharacterStatType;
    constexpr std::pair<CharacterStatType, std::string_view> Keys[] = {
        {BlueAttack, "IDS_TAG_DMG_BLUE_TITLE"},
        {RedAttack, "IDS_TAG_DMG_RED_TITLE"},
        {GreenAttack, "IDS_TAG_DMG_GREEN_TITLE"},
        {YellowAttack, "IDS_TAG_DMG_YELLOW_TITLE"},
        {PurpleAttack, "IDS_TAG_DMG_PURPLE_TITLE"},
        {Defense, "IDS_CHAR_TOOL_DEFENSE_TITLE"},
        {Health, "IDS_CHAR_TOOL_HEALTH_TITLE"},
        {Armor, "IDS_CHAR_TOOL_ARMOR_TITLE"},
        {Speed, "IDS_CHAR_TOOL_SPEED_TITLE"},
        {Critical, "IDS_CHAR_TOOL_CRITCHANCE_TITLE"},
        {Accuracy, "IDS_CHAR_TOOL_ACCURACY_TITLE"},
        {Dodge, "IDS_CHAR_TOOL_DODGE_TITLE"},
        {Block, "IDS_CHAR_TOOL_BLOCK_TITLE"},
        {BlockAmount, "IDS_CHAR_TOOL_BLOCKAMT_TITLE"},
        {CriticalDamage, "IDS_CHAR_TOOL_CRITDMG_TITLE"},
    };
    // The returned views point to string literals, so callers may keep them. A stat missing from
    // the table ends in the empty view.
    for (const auto& [each, key] : Keys) {
        if (each == stat) return key;
    }
    return {};
}

}  // namespace Havrel
