#pragma once

#include <optional>
#include <string_view>

#include "data/CharacterStatType.h"
#include "data/ColorAttackStatType.h"
#include "data/ColorType.h"

namespace Havrel {

struct BaseCharacterStat;
struct CharacterLevelStatMultiplierConfig;

inline constexpr int CharacterStatCount = static_cast<int>(CharacterStatType::CriticalDamage) + 1;

/// Complex stats grow with level, gear and stars; simple ones with gear alone.
constexpr bool IsComplexStat(CharacterStatType stat) noexcept { return stat < CharacterStatType::Armor; }

constexpr bool IsAttackStat(CharacterStatType stat) noexcept { return stat < CharacterStatType::Defense; }

constexpr bool IsPercentageStat(CharacterStatType stat) noexcept { return stat > CharacterStatType::Speed; }

/// None for what is no gem's colour.
constexpr std::optional<CharacterStatType> TryGetAttackStat(ColorType color) noexcept {
    switch (color) {
        case ColorType::Blue:
            return CharacterStatType::BlueAttack;
        case ColorType::Green:
            return CharacterStatType::GreenAttack;
        case ColorType::Purple:
            return CharacterStatType::PurpleAttack;
        case ColorType::Red:
            return CharacterStatType::RedAttack;
        case ColorType::Yellow:
            return CharacterStatType::YellowAttack;
        default:
            return std::nullopt;
    }
}

constexpr ColorAttackStatType GetColorAttackStatType(CharacterStatType stat, ColorType color) noexcept {
    return TryGetAttackStat(color) == stat ? ColorAttackStatType::PrimaryColorAttack
                                           : ColorAttackStatType::SecondaryColorAttacks;
}

double GetBaseStatWithModifier(const BaseCharacterStat& stat) noexcept;

/// Levels beyond the design data count as its last one, and a stat without any as not growing.
double GetLevelStatMultiplier(const CharacterLevelStatMultiplierConfig& config, CharacterStatType stat,
                              int level);

/// Of its label. Empty for what is no stat.
std::string_view GetLocalizationKey(CharacterStatType stat) noexcept;

}  // namespace Havrel
