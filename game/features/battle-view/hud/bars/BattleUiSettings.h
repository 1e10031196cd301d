#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

/// How the bars of a battle move and what colours they take.
namespace Havrel::BattleUiSettings {

// Seconds for a whole bar
inline constexpr float BarFillTime = 0.5f;
inline constexpr float DefaultBarEmptyTime = 0.9f;
inline constexpr float SpecialBarFillTime = 0.7f;
inline constexpr float SpecialBarEmptyTime = 0.5f;

inline constexpr float LowHealthPercentage = 0.3f;
inline constexpr float MediumHealthPercentage = 0.6f;
inline constexpr Color LowHealthColor = Color::Hex(0xFF5563);
inline constexpr Color MediumHealthColor = Color::Hex(0xFFC53D);
inline constexpr Color HighHealthColor = Color::Hex(0x55DD70);
inline constexpr Color EnemyHealthColor = Color::Hex(0xF0424F);
inline constexpr Color EquipmentHealthColor = Color::Hex(0xD96BFF);

struct GaugeParticleSystemSetting {
    float RateOverTime;
    Vector3 ParticleSystemSize;
    Vector3 MinParticleSize{22, 22, 22};
    Vector3 MaxParticleSize{44, 44, 44};
};
/// The sparks of a charge bar, by how many columns wide it is, from one.
inline constexpr GaugeParticleSystemSetting PerColumnParticleSetting[] = {
    {7, {130, 8, 0}}, {10, {190, 8, 0}}, {14, {320, 8, 0}}, {18, {450, 8, 0}}, {22, {580, 8, 0}}};

}  // namespace Havrel::BattleUiSettings
