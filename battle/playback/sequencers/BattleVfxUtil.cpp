/*
 * Picks the effect data for what happens in battle and packs it with targets and caster into
 * payloads. The data comes from the config tables, by colour or kind of event, or from the ability
 * effect, equipment or boss part concerned. Where there is none, the payload has a null reference,
 * except that a basic attack gives no payload and an ability effect an empty list. The last two
 * functions serve tile projectiles: one sorts an attack into a kind of impact, the other bundles
 * what flight and impact share. Nothing is kept between calls.
 */
#include "battle/playback/sequencers/BattleVfxUtil.h"

#include "battle/rules/Characters.h"
#include "data/AbilityEffect.h"
#include "data/BattleConfig.h"
#include "data/RaidBossPartData.h"
#include "data/ScriptableObjectDataRef.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel::Playback {
namespace {

using DataRef = std::shared_ptr<const ScriptableObjectDataRef>;
using Kind = BattleVfxPayload::Kind;

// Only the death of a raid boss part sets a speed; the other effect payloads made here leave it at
// its default.
constexpr float RaidBossDeathSpeed = 0.7f;

template <class Key>
DataRef DataFor(const OrderedDictionary<Key, DataRef>& table, Key key) {
    // A missing key gives a null reference instead of an error, so callers can pass the result
    // straight into a payload and leave the check to HasData.
    const DataRef* const found = table.Find(key);
    return found ? *found : nullptr;
}

}  // namespace

bool HasData(const BattleVfxPayload& payload) noexcept {
    // Data can be lacking in two ways: no reference at all, or a reference whose Guid is empty.
    return payload.DataRef && !payload.DataRef->Guid.empty();
}

std::optional<BattleVfxPayload> GetBasicAttackPayload(const BattleConfig& config,
                                                      IBattleCharacterModel& attacker,
                                                      IBattleCharacterModel& target) {
    const EnemyEquipmentModel* const equipment = Rules::EquipmentOf(attacker);
    // The override of the equipment wins. The table of colours is asked only when the attacker has
    // no equipment or its equipment has no override.
    DataRef data = equipment ? equipment->Data()->EquipmentBasicAttackVfxOverrideData() : nullptr;
    if (!data) data = DataFor(config.BasicAttackVfxData, attacker.Color());
    if (!data) return std::nullopt;
    return BattleVfxPayload{.DataRef = data, .CharacterTargets = {&target}, .CasterModel = &attacker};
}

std::vector<BattleVfxPayload> GetAbilityEffectPayloads(const Facts::EffectApplied& applied) {
    IBattleCharacterModel* const caster = applied.Cast.Caster();
    const BattleVfxPayload common{.DataRef = applied.Effect.VfxData,
                                  .CasterModel = caster,
                                  .AbilityEffectSource = &applied.Effect.GetRecordType()};
    // Leaving here spares the copying of targets and tiles for an effect that could not be shown.
    if (!HasData(common)) return {};

    std::vector<BattleVfxPayload> payloads;
    // With caster C and targets A and B, a reflected effect gives two payloads, from A to C and
    // from B to C. Otherwise there is one payload from C to both. Without a caster there is nobody
    // to reflect to, so the ordinary branch is taken.
    if (applied.IsReflected && caster) {
        for (IBattleCharacterModel* const target : applied.CharacterTargets) {
            payloads.emplace_back(common).CharacterTargets = {caster};
            payloads.back().CasterModel = target;
        }
    } else if (const auto targets = applied.CharacterTargets; !targets.empty()) {
        payloads.emplace_back(common).CharacterTargets.assign(targets.begin(), targets.end());
    }
    // All tiles share one payload of their own, after those for characters. It must be added
    // before the loop, which writes to the last payload in the list.
    if (!applied.TileTargets.empty()) payloads.push_back(common);
    for (const TilePtr& tile : applied.TileTargets)
        payloads.back().TileTargets.push_back(tile->Clone());
    return payloads;
}

BattleVfxPayload GetCharacterEventPayload(const BattleConfig& config, BattleCharacterEventType type,
                                          IBattleCharacterModel& target, const RecordType* source) {
    // The source may be null, which is what callers pass when no ability effect stands behind the
    // event.
    return {.DataRef = DataFor(config.CharacterVfxData, type),
            .CharacterTargets = {&target},
            .AbilityEffectSource = source};
}

BattleVfxPayload GetStatusEffectsPayload(const BattleConfig& config, BattleCharacterEventType type,
                                         IBattleCharacterModel& target,
                                         std::vector<std::shared_ptr<StatusEffect>> effects) {
    return {.Is = Kind::StatusEffect,
            .DataRef = DataFor(config.CharacterVfxData, type),
            .CharacterTargets = {&target},
            .StatusEffects = std::move(effects)};
}

BattleVfxPayload GetFadeInPayload(const BattleConfig& config, IBattleCharacterModel& enemy) {
    return {.Is = Kind::Enemy,
            .DataRef = DataFor(config.EnemyVfxData, BattleEnemyEventType::FadeIn),
            .CharacterTargets = {&enemy}};
}

BattleVfxPayload GetSummoningPayload(const Facts::EnemySummoned& summoned) {
    return {.Is = Kind::Enemy,
            .DataRef = summoned.Effect.VfxData,
            .CharacterTargets = {&summoned.Enemy},
            .CasterModel = summoned.Caster,
            .IsVfxIntro = true};
}

BattleVfxPayload GetRaidBossDeathPayload(RaidBossPartModel& part) {
    return {
        .DataRef = part.PartData().DeathVfxData, .CharacterTargets = {&part}, .Speed = RaidBossDeathSpeed};
}

ImpactType GetImpactType(const DamageInfo& attack) {
    // The order decides when several flags are set: an attack that is both critical and blocked
    // counts as critical.
    if (attack.IsAttackCritical) return ImpactType::Critical;
    if (attack.HasAttackMissed) return ImpactType::Missed;
    if (attack.HasAttackDodged) return ImpactType::Dodged;
    if (attack.HasDamageBlocked) return ImpactType::Blocked;

    // The colours matter only if none of the flags above is set. The target is dereferenced here,
    // so it must not be null.
    const MultiplierType multiplier = GetColorDamageMultiplierType(attack.ColorAttackType, *attack.Target);
    if (multiplier == MultiplierType::Weak) return ImpactType::Weak;
    return multiplier == MultiplierType::Strong ? ImpactType::Strong : ImpactType::Neutral;
}

std::shared_ptr<TileProjectilePayload> MakeProjectilePayload(const TilePtr& tile,
                                                             IBattleCharacterModel* target, ImpactType impact,
                                                             bool isHoming, float speed) {
    // The coordinates are those of the tile at this moment. The target may be null, as it is for a
    // projectile without an attack.
    return std::make_shared<TileProjectilePayload>(
        TileProjectilePayload{tile, tile->Coordinates(), target, impact, isHoming, speed});
}

}  // namespace Havrel::Playback
