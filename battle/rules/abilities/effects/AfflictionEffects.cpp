/*
 * Carries out the effects that lay status effects on characters or remove, move and flip the
 * afflictions there. The Apply functions find their targets, filter them by the run's check, by
 * immunity or by both, and hand the work to the functions in StatusEffects.h. Plain effects belong
 * to the run's own cast, whereas an inflicted or flipped affliction first gets a cast from
 * InflictAbility. The returned targets are mostly those that were aimed at, even where an effect
 * didn't take.
 */
#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/EffectTargeting.h"
#include "battle/rules/abilities/StatusEffects.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "data/AfflictionToFlipData.h"
#include "data/FlipAfflictionsEffect.h"
#include "data/FlipBuffDebuffConfig.h"
#include "data/FlipBuffDebuffEntry.h"
#include "data/InflictEffect.h"
#include "data/ReflectAfflictionEffect.h"
#include "data/RemoveInflictedEffect.h"
#include "data/StealthEffect.h"
#include "data/TauntEffect.h"
#include "data/TransferAfflictionEffect.h"
#include "data/constants/AbilityTags.h"
#include "data/logging/HvLogger.h"
#include "support/random/Shuffle.h"

namespace Havrel::Rules {
namespace {

using Afflictions = StatusEffectsModel::EffectList;

bool IsImmune(const Character& target, const CompiledEffect& effect) {
    return target.StatusEffectsModel().HasImmunity(effect.Tags);
}

// Two separate hurdles: the run's own check and the target's immunity. Some effects below ask for
// just one of them.
bool IsOpenTo(const AbilityPayload& run, const CompiledEffect& effect, const Character& target) {
    return run.CanApplyEffectOnTarget(target, effect.Tags) && !IsImmune(target, effect);
}

void LayOn(AbilityPayload& run, const CompiledEffect& effect, Character& target) {
    ApplyStatusEffectDirect(run.Battle, effect, run.Cast, run.Caster, target);
}

template <class Predicate>
EffectTargets LayOnAllThat(AbilityPayload& run, const CompiledEffect& effect, Predicate takesIt) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        if (takesIt(*target)) LayOn(run, effect, *target);
    }
    // Targets that the predicate turned down are returned as well.
    return {std::move(targets)};
}

/// Taunt and stealth exclude each other.
template <class Excluded>
void LayOnInsteadOf(AbilityPayload& run, const CompiledEffect& effect, Character& target,
                    std::int32_t excludedTag) {
    // The excluded state can lie on a target in two forms, as an affliction known by its tag and
    // as a plain effect known by its type. Both have to go before the new one is laid on.
    const StatusEffectsModel& effects = target.StatusEffectsModel();
    for (const auto& affliction : effects.TryGetAfflictionEffectsByTags({&excludedTag, 1}))
        UnregisterEffect(run.Battle, target, *affliction);
    // Looked up after the afflictions are gone, so it finds what is left.
    if (const auto excluded = effects.TryGetEffect<Excluded>())
        UnregisterEffect(run.Battle, target, *excluded);

    LayOn(run, effect, target);
    if (target.AsEnemy()) run.Battle.Tell(Facts::FocusChanged{});
}

// One common tag is enough: an effect tagged A and B is reflected by a mirror for B. A mirror with
// an empty list reflects nothing.
bool Reflects(const Character& target, const CompiledEffect& effect) {
    const auto mirror = target.StatusEffectsModel().TryGetEffect<ReflectAfflictionEffect>();
    if (!mirror) return false;
    const auto& reflected = mirror->DataAs<ReflectAfflictionEffect>()->AfflictionTagsToReflect;
    return std::ranges::find_first_of(effect.Tags, reflected) != effect.Tags.end();
}

void KeepAtRandom(Afflictions& afflictions, std::ptrdiff_t count, Random& random) {
    Shuffle(afflictions, random);
    // The clamp keeps resize from growing the list with null entries. Of five afflictions, a count
    // of 2 keeps two at random, 9 keeps all five and a negative count none.
    afflictions.resize(std::clamp<std::ptrdiff_t>(count, 0, std::ssize(afflictions)));
}

/// Only the affliction itself moves: what else its cast has laid on the giver ends.
void TransferAffliction(BattleState& battle, Character& giver, Character& taker,
                        const std::shared_ptr<StatusEffect>& affliction) {
    // UnregisterEffect would end the cast as well, but that has to live on with the taker.
    UnregisterEffectOnTarget(battle, giver, *affliction->Owner());
    affliction->TransferToNewTarget(taker);
    // The new target is set before this. Registering replaces an older affliction of the same
    // ability on the taker and may delay the countdown. No buff or debuff trigger is raised for a
    // transfer.
    RegisterEffectOnCharacter(battle, taker, affliction);
    battle.Tell(Facts::StatusAdded{taker, affliction});
}

// Refers to the sides in the config without copying them, so it mustn't outlive the config.
struct Flip {
    const AfflictionToFlipData& From;
    const AfflictionToFlipData& To;
};

// The first fitting entry wins. A side that names one direction shuts out the other; any other
// value allows both. Without an entry for the ability there is no flip.
std::optional<Flip> FindFlip(const FlipBuffDebuffConfig& config, FlipSide side,
                             const StatusEffect& affliction) {
    const auto& uid = affliction.Owner()->AbilityData()->Uid;
    for (const auto& entry : config.Entries) {
        if (side != FlipSide::FromDebufToBuff && entry->BuffSide->Ability.Uid == uid)
            return Flip{*entry->BuffSide, *entry->DebuffSide};
        if (side != FlipSide::FromBuffToDebuff && entry->DebuffSide->Ability.Uid == uid)
            return Flip{*entry->DebuffSide, *entry->BuffSide};
    }
    return std::nullopt;
}

/// The parameters of the two sides pair up by their places.
void TransposeParameters(const Flip& flip, const CastAbility& from, CastAbility& to) {
    if (flip.To.Parameters.size() < flip.From.Parameters.size())
        HvLogger::LogError("The affliction " + flip.To.Ability.Uid +
                           " has fewer parameters than its other side");
    // With three parameters on one side and two on the other, the first two pairs are carried over
    // and the third is left out. A parameter without a value is skipped.
    for (std::size_t at = 0; at < std::min(flip.From.Parameters.size(), flip.To.Parameters.size()); ++at) {
        if (const auto value = from.TryGetParameterValue(flip.From.Parameters[at]))
            to.TryOverrideParameterValue(flip.To.Parameters[at], *value);
    }
}

void FlipAffliction(AbilityPayload& run, Character& target, const StatusEffect& affliction,
                    const Flip& flip) {
    BattleState& battle = run.Battle;
    // The old affliction goes before the new one comes. The caller's list still holds it, so its
    // parameters can be read below. The new cast belongs to the caster of this run, not to whoever
    // inflicted the old one.
    UnregisterEffect(battle, target, affliction);

    const CompiledAbility* const ability = battle.Design.GetAbility(flip.To.Ability);
    const CastPtr cast = battle.Abilities.InflictAbility(ability, run.Caster, target, run);
    if (!cast) return;
    // Done before the status is laid on, so that abilities reacting to the new buff or debuff meet
    // the carried values.
    TransposeParameters(flip, *affliction.Owner(), *cast);

    // The run has no inflict record for the other side, so one is made from the tags of that
    // side's ability. The status effect shares ownership of it.
    const auto record = std::make_shared<InflictEffect>();
    record->Tags = ability->Record->Tags;
    record->Ability = flip.To.Ability;
    ApplyStatusEffectDirect(battle, {.Record = record, .Tags = record->Tags, .Ability = ability}, cast,
                            run.Caster, *cast->Target());
}

}  // namespace

EffectTargets ApplyStatusEffect(AbilityPayload& run, const CompiledEffect& effect) {
    return LayOnAllThat(run, effect, [&](const Character& target) { return IsOpenTo(run, effect, target); });
}

// Immunity isn't asked about here, unlike in ApplyStatusEffect.
EffectTargets ApplyTagTargetEffect(AbilityPayload& run, const CompiledEffect& effect) {
    return LayOnAllThat(run, effect, [&](const Character& target) {
        return run.CanApplyEffectOnTarget(target, effect.Tags);
    });
}

// Immunity alone decides here; the run's own check is left out.
EffectTargets ApplyImmunityAgainstCriticalEffect(AbilityPayload& run, const CompiledEffect& effect) {
    return LayOnAllThat(run, effect, [&](const Character& target) { return !IsImmune(target, effect); });
}

/// It goes no further than the first target that is immune.
EffectTargets ApplyTauntEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        if (!run.CanApplyEffectOnTarget(*target, effect.Tags)) continue;
        // With targets A, B and C and B immune, A is taunted while B and C are not, yet all three
        // are returned. A target that fails the check above is merely skipped.
        if (IsImmune(*target, effect)) break;
        LayOnInsteadOf<StealthEffect>(run, effect, *target, AbilityTags::StealthHash);
        run.Battle.Tell(Facts::Taunted{*target});
    }
    return {std::move(targets)};
}

EffectTargets ApplyStealthEffect(AbilityPayload& run, const CompiledEffect& effect) {
    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        // An immune target is passed over and the next ones still get their turn, unlike with
        // taunt.
        if (IsOpenTo(run, effect, *target))
            LayOnInsteadOf<TauntEffect>(run, effect, *target, AbilityTags::TauntHash);
    }
    return {std::move(targets)};
}

EffectTargets ApplyInflictEffect(AbilityPayload& run, const CompiledEffect& effect) {
    AbilityController& abilities = run.Battle.Abilities;
    EffectTargets reached{EvaluateCharacterTargets(run, effect)};
    for (Character* const target : reached.Characters) {
        if (!IsOpenTo(run, effect, *target)) continue;
        // Without reflection, each target gets a cast of its own. If InflictAbility gives none,
        // nothing is laid on.
        if (!Reflects(*target, effect)) {
            if (const CastPtr cast = abilities.InflictAbility(effect.Ability, run.Caster, *target, run))
                ApplyStatusEffectDirect(run.Battle, effect, cast, run.Caster, *cast->Target());
        } else if (run.Caster) {
            // A reflected affliction is cast by the target on the caster. Without a caster it
            // lands nowhere. One reflecting target marks the whole result as reflected.
            reached.IsReflected = true;
            if (const CastPtr cast = abilities.InflictAbility(effect.Ability, target, *run.Caster, run))
                ApplyStatusEffectDirect(run.Battle, effect, cast, run.Caster, *cast->Target());
        }
    }
    return reached;
}

EffectTargets ApplyRemoveInflictedEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const int count = effect.As<RemoveInflictedEffect>().CountToRemove;
    // Hidden enemies are included, so withdrawn parts of a raid boss lose their afflictions, too.
    Characters targets = EvaluateCharacterTargets(run, effect, true);
    for (Character* const target : targets) {
        if (!run.CanApplyEffectOnTarget(*target, effect.Tags)) continue;
        Afflictions afflictions = target->StatusEffectsModel().TryGetAfflictionEffectsByTags(effect.Tags);
        // Zero means all. Of five afflictions, a count of 2 removes two at random, while 0 or 5
        // removes all five without drawing.
        if (count != 0 && count < std::ssize(afflictions))
            KeepAtRandom(afflictions, count, run.Battle.Random());
        for (const auto& affliction : afflictions)
            UnregisterEffect(run.Battle, *target, *affliction);
    }
    return {std::move(targets)};
}

EffectTargets ApplyTransferAfflictionEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const auto& record = effect.As<TransferAfflictionEffect>();
    const Characters sources = EvaluateSources(run, effect);
    if (sources.empty()) return {};
    const Characters targets = EvaluateFinalTargets(run, effect, record.FinalTargetGraph,
                                                    record.UsePreviousEffectsTargetsAsFinalTarget);
    if (targets.empty()) return {};

    Random& random = run.Battle.Random();
    const bool gives = record.TransferType == TransferType::Give;
    // Giving moves afflictions from a source to a final target, the other way round otherwise. The
    // giver is picked first; swapping the two lines would change which random draw goes to whom.
    Character& giver = PickOne(gives ? sources : targets, random);
    Character& taker = PickOne(gives ? targets : sources, random);
    Afflictions afflictions =
        giver.StatusEffectsModel().TryGetAfflictionEffectsOfType(record.EffectTypeToTransfer);
    if (afflictions.empty()) return {};

    // A negative count moves all of them. Zero is raised to one, so at least one moves.
    if (const int count = record.NumberOfRandomAfflictionToTransfer; count >= 0)
        KeepAtRandom(afflictions, std::max(count, 1), random);
    for (const auto& affliction : afflictions)
        TransferAffliction(run.Battle, giver, taker, affliction);

    // In both directions this is the character picked from the final targets. It also becomes the
    // run's last result for later effects.
    const Characters reached{gives ? &taker : &giver};
    run.LastResolvedTargets = reached;
    return {reached};
}

EffectTargets ApplyFlipAfflictionEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const auto& record = effect.As<FlipAfflictionsEffect>();
    const auto flipOf = [&](const std::shared_ptr<StatusEffect>& affliction) {
        return FindFlip(*run.Battle.Design.FlipConfig, record.FlipSide, *affliction);
    };

    Characters targets = EvaluateCharacterTargets(run, effect);
    for (Character* const target : targets) {
        // The list is taken before the first flip, so an affliction that a flip brings isn't
        // flipped back in the same pass.
        Afflictions afflictions = target->StatusEffectsModel().TryGetAllInflictEffects();
        // What has no other side is struck out before the draw, so the count is spent on
        // afflictions that can flip. It also makes the dereference in the loop below valid.
        std::erase_if(afflictions, [&](const auto& affliction) { return !flipOf(affliction); });
        // With three that can flip, a count of 2 flips two, 0 is raised to one, and a negative
        // count or 3 flips all.
        if (const int count = record.NumberOfRandomAfflictionToFlip;
            count >= 0 && count < std::ssize(afflictions))
            KeepAtRandom(afflictions, std::max(count, 1), run.Battle.Random());
        for (const auto& affliction : afflictions)
            FlipAffliction(run, *target, *affliction, *flipOf(affliction));
    }
    return {std::move(targets)};
}

}  // namespace Havrel::Rules
