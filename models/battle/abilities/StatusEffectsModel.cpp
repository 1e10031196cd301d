/*
 * Keeps the status effects on one character and answers what they do to its stats, resistances and
 * tags. RegisterEffect files an effect in a list, under its cast, and in the collections of tags
 * and colours. Tag queries and the first check for a resistance read those collections, while the
 * other queries walk the list in order of registration. Modifiers are not stored: each query
 * solves the formulas again for the bearer.
 */
#include "models/battle/abilities/StatusEffectsModel.h"

#include <algorithm>
#include <utility>

#include "data/AbilityData.h"
#include "data/AfflictionImmunityEffect.h"
#include "data/ColorResistanceDownEffect.h"
#include "data/ColorResistanceUpEffect.h"
#include "data/ContextualAttackDownEffect.h"
#include "data/ContextualAttackUpEffect.h"
#include "data/StatDownEffect.h"
#include "data/StatUpEffect.h"
#include "data/constants/AbilityTags.h"
#include "data/logging/HvLogger.h"
#include "data/stats/CharacterStats.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/characters/CharacterValues.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

namespace {

using Tags = StatusEffectsModel::Tags;

bool Contains(Tags tags, std::int32_t tag) noexcept { return std::ranges::find(tags, tag) != tags.end(); }

bool ContainsAll(Tags tags, Tags wanted) noexcept {
    return std::ranges::all_of(wanted, [&](std::int32_t tag) { return Contains(tags, tag); });
}

bool Intersects(Tags left, Tags right) noexcept {
    return std::ranges::any_of(left, [&](std::int32_t tag) { return Contains(right, tag); });
}

// The default depends on the cast: passive and synergy effects go with their caster unless tagged
// to stay, others stay unless tagged to go.
bool EndsWithCaster(const StatusEffect& effect) noexcept {
    return effect.IsFromPassive() ? !effect.HasTag(AbilityTags::KeepOnCasterDefeatHash)
                                  : effect.HasTag(AbilityTags::RemoveOnCasterDefeatHash);
}

// Serves queries that pass no Random, one generator for each thread, so that they don't advance a
// sequence of the caller's.
Random& RandomOfOnlookers() {
    thread_local Random random;
    return random;
}

}  // namespace

// Returns a list of its own in order of registration, so a caller can unregister the selected
// effects while walking it.
template <class Predicate>
StatusEffectsModel::EffectList StatusEffectsModel::Select(Predicate isWanted) const {
    EffectList selected;
    std::ranges::copy_if(_effects, std::back_inserter(selected),
                         [&](const Effect& effect) { return isWanted(*effect); });
    return selected;
}

// Adds up the effects whose record is of exactly this class and concerns the query: modifiers of
// 10 and 5 give 15, and no match gives 0.
template <class Record, class Predicate>
double StatusEffectsModel::SumModifiers(Predicate concerns, Random* random) const {
    const CharacterValues bearer(_bearer);
    double sum = 0;
    for (const Effect& effect : _effects) {
        const auto* const data = effect->DataAs<Record>();
        if (data && concerns(*data))
            sum += effect->GetModifier(bearer, random ? *random : RandomOfOnlookers());
    }
    return sum;
}

// The pointer leads into the list of effects, so it holds only until that list changes.
const StatusEffectsModel::Effect* StatusEffectsModel::FindEffect(const RecordType& kind) const noexcept {
    const auto found = std::ranges::find_if(_effects, [&](const Effect& effect) { return effect->Is(kind); });
    return found == _effects.end() ? nullptr : &*found;
}

StatusEffectsModel::EffectList StatusEffectsModel::FindEffects(const RecordType& kind) const {
    return Select([&](const StatusEffect& effect) { return effect.Is(kind); });
}

void StatusEffectsModel::RegisterEffect(Effect effect) {
    _tags.AddRange(effect->Tags());
    if (const auto* const up = effect->DataAs<ColorResistanceUpEffect>()) {
        _raisedResistances.Add(up->ColorResistance);
    } else if (const auto* const down = effect->DataAs<ColorResistanceDownEffect>()) {
        _loweredResistances.Add(down->ColorResistance);
    }
    _effectsByCast.GetOrAdd(effect->Owner().get()).push_back(effect);
    // The move comes last because the steps before it still read the effect.
    _effects.push_back(std::move(effect));
}

void StatusEffectsModel::UnregisterEffect(const StatusEffect& effect) {
    const auto place =
        std::ranges::find_if(_effects, [&](const Effect& each) { return each.get() == &effect; });
    // An effect that is no longer in the list is passed over, so unregistering it again changes
    // nothing.
    if (place == _effects.end()) return;
    // Holds on to the effect past the erase. The list may have been its last owner, and its tags
    // are still needed below.
    const Effect removed = std::move(*place);
    _effects.erase(place);

    // A tag goes only with the last effect that has it. If two effects share tag 4 and one leaves,
    // HasTags still finds 4.
    for (const std::int32_t tag : removed->Tags()) {
        const auto hasTag = [&](const Effect& other) { return other->HasTag(tag); };
        if (std::ranges::none_of(_effects, hasTag)) _tags.Remove(tag);
    }
}

StatusEffectsModel::Effects StatusEffectsModel::UnregisterEffects(const CastAbility& cast) {
    Effects* const found = _effectsByCast.Find(&cast);
    if (!found) return {};
    // The list is moved out before its entry is removed, since the entry owns it and the caller
    // gets the effects back.
    Effects effects = std::move(*found);
    _effectsByCast.Remove(&cast);
    for (const Effect& effect : effects)
        UnregisterEffect(*effect);
    return effects;
}

StatusEffectsModel::EffectList StatusEffectsModel::RemovePassiveEffects(const IBattleCharacterModel& caster) {
    auto removed = Select([&](const StatusEffect& effect) {
        const IBattleCharacterModel* const its = effect.Owner()->Caster();
        // A cast without a caster, such as that of a battle item, is never matched. Characters are
        // compared with their own equality, not by pointer.
        return its && *its == caster && EndsWithCaster(effect);
    });
    for (const Effect& effect : removed)
        UnregisterEffect(*effect);
    return removed;
}

void StatusEffectsModel::Clear() noexcept {
    _effects.clear();
    _tags.clear();
    _effectsByCast.clear();
    _raisedResistances.clear();
    _loweredResistances.clear();
}

// One shared tag is enough for immunity. Without any effect tags the answer is false.
bool StatusEffectsModel::HasImmunity(Tags effectTags) const noexcept {
    return std::ranges::any_of(_effects, [&](const Effect& effect) {
        const auto* const immunity = effect->DataAs<AfflictionImmunityEffect>();
        return immunity && Intersects(immunity->Immunities, effectTags);
    });
}

// For an empty list of tags the answer is true when all are asked for, and false when any one
// would do.
bool StatusEffectsModel::HasTags(Tags tags, bool checkAllTags) const {
    const auto isThere = [&](std::int32_t tag) { return _tags.Contains(tag); };
    return checkAllTags ? std::ranges::all_of(tags, isThere) : std::ranges::any_of(tags, isThere);
}

// Counts the qualifying effects, but leaves out one whose tags are all found on a single earlier
// qualifying effect. For wanted tag 1 and effects tagged {1, 2}, {1} and {1, 3}, the second is
// covered by the first, which gives 2. Order matters: {1} followed by {1, 2} counts as 2, the
// reverse as 1.
int StatusEffectsModel::CountEffects(Tags tags, bool ignoreTags) const noexcept {
    int count = 0;
    for (auto effect = _effects.begin(); effect != _effects.end(); ++effect) {
        const auto qualifies = [&](const Effect& each) {
            // With ignoreTags set, the effects that have none of the tags qualify instead. An
            // empty list of tags then lets all through, and otherwise none.
            return Intersects(each->Tags(), tags) != ignoreTags;
        };
        const auto coversIt = [&](const Effect& earlier) {
            return qualifies(earlier) && ContainsAll(earlier->Tags(), (*effect)->Tags());
        };
        if (qualifies(*effect) && std::none_of(_effects.begin(), effect, coversIt)) ++count;
    }
    return count;
}

StatusEffectsModel::EffectList StatusEffectsModel::TryGetAllInflictEffects() const {
    // An empty list demands nothing, so each affliction passes.
    return TryGetAfflictionEffectsWithAllTags({});
}

StatusEffectsModel::EffectList StatusEffectsModel::TryGetAfflictionEffectsOfType(EffectType type) const {
    if (type == EffectType::Neutral) {
        HvLogger::LogWarning("A Neutral effect is not supported by Affliction at the moment");
        return {};
    }
    const std::int32_t tag =
        type == EffectType::Positive ? AbilityTags::PositiveHash : AbilityTags::NegativeHash;
    // The sign is looked for among the effect's merged tags, but the ban on transfer only among
    // those of the inflicted ability.
    return Select([&](const StatusEffect& effect) {
        const auto& ability = effect.InflictedAbility();
        return ability && effect.HasTag(tag) && !Contains(ability->Tags, AbilityTags::UntransferableHash);
    });
}

StatusEffectsModel::EffectList StatusEffectsModel::TryGetAfflictionEffectsByTags(Tags tags) const {
    EffectList afflictions;
    for (const std::int32_t tag : tags) {
        for (const Effect& effect : _effects) {
            // An effect may have several of the tags, so it is added once, at the first that fits.
            // The result follows the order of the tags: for 5, 7, an effect with 5 comes before an
            // earlier one with only 7.
            if (effect->IsAffliction() && effect->HasTag(tag) &&
                std::ranges::find(afflictions, effect) == afflictions.end()) {
                afflictions.push_back(effect);
            }
        }
    }
    return afflictions;
}

StatusEffectsModel::EffectList StatusEffectsModel::TryGetAfflictionEffectsWithAllTags(Tags tags) const {
    return Select([&](const StatusEffect& effect) {
        return effect.IsAffliction() && ContainsAll(effect.Tags(), tags);
    });
}

// Finds the first effect of another sub-cast of the same ability. The given cast is left out, so
// its own effects may be registered already.
StatusEffectsModel::Effect StatusEffectsModel::GetStatusEffectWitSameAbility(const CastAbility& cast) const {
    const auto found = std::ranges::find_if(_effects, [&](const Effect& effect) {
        const CastAbility& owner = *effect->Owner();
        return owner.IsSubCast() && &owner != &cast && owner.AbilityData()->Uid == cast.AbilityData()->Uid;
    });
    return found == _effects.end() ? nullptr : *found;
}

// The tags of the effect's ability must all be among the given ones, not the reverse. Given 1, 2,
// an ability tagged 1 fits and one tagged 1, 2, 3 doesn't; an ability without tags fits too.
StatusEffectsModel::Effect StatusEffectsModel::GetStatusEffectWitSameAbilityTags(Tags abilityTags) const {
    const auto found = std::ranges::find_if(_effects, [&](const Effect& effect) {
        const CastAbility& owner = *effect->Owner();
        return owner.IsSubCast() && ContainsAll(abilityTags, owner.AbilityData()->Tags);
    });
    return found == _effects.end() ? nullptr : *found;
}

double StatusEffectsModel::GetModifiedStat(CharacterStatType stat, double baseValue, Random* random) const {
    if (_effects.empty()) return baseValue;
    const auto isOfStat = [&](const auto& effect) { return effect.Stat == stat; };
    const auto always = [](const auto&) { return true; };

    // Formulas may draw from the same Random, so the order of these sums decides which draw each
    // one gets.
    double up = SumModifiers<StatUpEffect>(isOfStat, random);
    double down = SumModifiers<StatDownEffect>(isOfStat, random);
    // Contextual effects name no stat of their own here: they count only when the stat asked for
    // is the bearer's main attack stat.
    if (IsAttackStat(stat) && stat == _bearer.MainAttackStat()) {
        up += SumModifiers<ContextualAttackUpEffect>(always, random);
        down += SumModifiers<ContextualAttackDownEffect>(always, random);
    }
    // Speed is the charge that a power move takes: the less, the faster.
    return stat == CharacterStatType::Speed ? baseValue - up + down : baseValue + up - down;
}

std::optional<double> StatusEffectsModel::GetColorResistanceUp(ColorType color, Random* random) const {
    // No value means that no effect raising this colour was registered since the last Clear, which
    // differs from a sum of 0.
    if (!_raisedResistances.Contains(color)) return std::nullopt;
    return SumModifiers<ColorResistanceUpEffect>(
        [&](const auto& effect) { return effect.ColorResistance == color; }, random);
}

// Works like GetColorResistanceUp on the lowering effects. The sum is returned as solved, without
// turning its sign.
std::optional<double> StatusEffectsModel::GetColorResistanceDown(ColorType color, Random* random) const {
    if (!_loweredResistances.Contains(color)) return std::nullopt;
    return SumModifiers<ColorResistanceDownEffect>(
        [&](const auto& effect) { return effect.ColorResistance == color; }, random);
}

}  // namespace Havrel
