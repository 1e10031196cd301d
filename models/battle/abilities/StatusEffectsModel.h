#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "data/CharacterStatType.h"
#include "data/ColorType.h"
#include "data/EffectType.h"
#include "models/battle/abilities/StatusEffect.h"
#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"
#include "support/random/Random.h"

namespace Havrel {

/// The status effects on one character, and what they make of its stats. Lists of them are in the order in
/// which they came.
class StatusEffectsModel {
public:
    using Effect = std::shared_ptr<StatusEffect>;
    using Effects = std::vector<Effect>;
    using EffectList = ListPool<Effect>::List;
    using Tags = std::span<const std::int32_t>;

    explicit StatusEffectsModel(const IBattleCharacterModel& bearer) noexcept : _bearer(bearer) {}
    StatusEffectsModel(const StatusEffectsModel&) = delete;
    StatusEffectsModel& operator=(const StatusEffectsModel&) = delete;

    const Effects& AllEffects() const noexcept { return _effects; }
    const OrderedSet<std::int32_t>& AllTags() const noexcept { return _tags; }

    void RegisterEffect(Effect effect);
    void UnregisterEffect(const StatusEffect& effect);
    /// Returns all that the cast has brought since it was last unregistered, with what has gone meanwhile.
    Effects UnregisterEffects(const CastAbility& cast);
    /// Takes off what doesn't outlast its caster.
    EffectList RemovePassiveEffects(const IBattleCharacterModel& caster);
    void Clear() noexcept;

    // By the exact class of the effect's record
    template <class Record>
    bool HasEffect() const noexcept {
        return FindEffect(Record::WireType) != nullptr;
    }
    template <class Record>
    Effect TryGetEffect() const {
        const Effect* const effect = FindEffect(Record::WireType);
        return effect ? *effect : nullptr;
    }
    template <class Record>
    EffectList GetEffects() const {
        return FindEffects(Record::WireType);
    }

    bool HasImmunity(Tags effectTags) const noexcept;
    bool HasTags(Tags tags, bool checkAllTags) const;
    /// Counts those that have one of the tags, or none of them. Effects whose tags another one has already
    /// don't count.
    int CountEffects(Tags tags, bool ignoreTags = false) const noexcept;

    // Afflictions are the effects that bring an ability of their own.
    EffectList TryGetAllInflictEffects() const;
    EffectList TryGetAfflictionEffectsOfType(EffectType type) const;
    /// Tag by tag, each affliction once.
    EffectList TryGetAfflictionEffectsByTags(Tags tags) const;
    EffectList TryGetAfflictionEffectsWithAllTags(Tags tags) const;

    /// One from another cast of the same ability, if that was made from within a cast.
    Effect GetStatusEffectWitSameAbility(const CastAbility& cast) const;
    Effect GetStatusEffectWitSameAbilityTags(Tags abilityTags) const;

    // Their formulas draw from the generator that the rules hand over. Without one they draw from nobody's,
    // so that a look at a stat doesn't change the battle.
    double GetModifiedStat(CharacterStatType stat, double baseValue, Random* random = nullptr) const;
    /// None as long as no effect has ever concerned the colour.
    std::optional<double> GetColorResistanceUp(ColorType color, Random* random = nullptr) const;
    std::optional<double> GetColorResistanceDown(ColorType color, Random* random = nullptr) const;

private:
    const Effect* FindEffect(const RecordType& kind) const noexcept;
    EffectList FindEffects(const RecordType& kind) const;
    template <class Predicate>
    EffectList Select(Predicate isWanted) const;
    template <class Record, class Predicate>
    double SumModifiers(Predicate concerns, Random* random) const;

    const IBattleCharacterModel& _bearer;
    Effects _effects;
    OrderedSet<std::int32_t> _tags;
    OrderedDictionary<const CastAbility*, Effects> _effectsByCast;
    OrderedSet<ColorType> _raisedResistances;
    OrderedSet<ColorType> _loweredResistances;
};

}  // namespace Havrel
