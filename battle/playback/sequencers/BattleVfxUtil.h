#pragma once

#include <optional>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "battle/playback/payloads/TileProjectilePayload.h"
#include "battle/rules/damage/DamageInfo.h"
#include "battle/rules/listening/BattleFact.h"
#include "data/BattleCharacterEventType.h"

// Which visual effect goes with what. Where the design data has none, a payload is without data.

namespace Havrel {
struct BattleConfig;
}

namespace Havrel::Playback {

bool HasData(const BattleVfxPayload& payload) noexcept;

/// That of the attacker's equipment, or else of its colour.
std::optional<BattleVfxPayload> GetBasicAttackPayload(const BattleConfig& config,
                                                      IBattleCharacterModel& attacker,
                                                      IBattleCharacterModel& target);
/// A reflected effect comes back from each target.
std::vector<BattleVfxPayload> GetAbilityEffectPayloads(const Facts::EffectApplied& applied);
BattleVfxPayload GetCharacterEventPayload(const BattleConfig& config, BattleCharacterEventType type,
                                          IBattleCharacterModel& target, const RecordType* source);
BattleVfxPayload GetStatusEffectsPayload(const BattleConfig& config, BattleCharacterEventType type,
                                         IBattleCharacterModel& target,
                                         std::vector<std::shared_ptr<StatusEffect>> effects);
BattleVfxPayload GetFadeInPayload(const BattleConfig& config, IBattleCharacterModel& enemy);
BattleVfxPayload GetSummoningPayload(const Facts::EnemySummoned& summoned);
BattleVfxPayload GetRaidBossDeathPayload(RaidBossPartModel& part);

ImpactType GetImpactType(const DamageInfo& attack);
std::shared_ptr<TileProjectilePayload> MakeProjectilePayload(const TilePtr& tile,
                                                             IBattleCharacterModel* target, ImpactType impact,
                                                             bool isHoming, float speed);

}  // namespace Havrel::Playback
