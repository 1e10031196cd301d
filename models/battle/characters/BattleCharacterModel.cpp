/*
 * Works out a fighter's stats once from its data, level, gear tier and gear, and keeps them as the
 * base for status effects. A modified stat starts from that array and goes through the effects
 * model at each request. Setting a base stat also moves the maximum of the gauge that rests on it.
 */
#include "models/battle/characters/BattleCharacterModel.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

std::array<int, CharacterStatCount> ComputeStats(const BattleCharacterBuild& build) {
    ThrowIfNull(build.Data, "data");
    std::array<int, CharacterStatCount> stats;
    for (int stat = 0; stat < CharacterStatCount; ++stat) {
        stats[stat] = build.Data->GetComputedStat(static_cast<CharacterStatType>(stat), build.Strength.Level,
                                                  build.Strength.GearTier, build.EquippedGears);
    }
    return stats;
}

}  // namespace

// The stats are computed before the body moves the build away. Initialize then reads them back
// through GetUnmodifiedStat to start the gauges, so the array has to be filled by that time.
BattleCharacterModel::BattleCharacterModel(int modelRuntimeId, BattleCharacterBuild build,
                                           bool isOnPlayerTeam)
    : _unmodifiedStats(ComputeStats(build)),
      _hasBasicAttackStat(std::any_of(_unmodifiedStats.begin(),
                                      _unmodifiedStats.begin() + static_cast<int>(CharacterStatType::Defense),
                                      [](int attack) { return attack > 0; })) {
    Initialize(modelRuntimeId, std::move(build), isOnPlayerTeam);
}

int BattleCharacterModel::GetModifiedStat(CharacterStatType stat, Random* random) const {
    return SaturatingCast<int>(StatusEffectsModel().GetModifiedStat(stat, GetUnmodifiedStat(stat), random));
}

int BattleCharacterModel::GetUnmodifiedStat(CharacterStatType stat) const noexcept {
    return _unmodifiedStats[static_cast<std::size_t>(stat)];
}

// Without fillGauge, health at 80 of 100 drops to 50 when the maximum becomes 50, but stays at 80
// when it becomes 200.
void BattleCharacterModel::SetUnmodifiedStat(CharacterStatType stat, int value, bool fillGauge) {
    _unmodifiedStats[static_cast<std::size_t>(stat)] = value;
    const auto update = [&](auto& gauge) {
        gauge.SetMax(value);
        if (fillGauge) gauge.Fill();
    };
    if (stat == CharacterStatType::Health) update(Health());
    if (stat == CharacterStatType::Armor) update(Armor());
    if (stat == CharacterStatType::Speed) update(Special());
}

}  // namespace Havrel
