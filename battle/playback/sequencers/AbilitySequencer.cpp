/*
 * Turns what happens during one cast into a single ordered action for playback. While the cast
 * runs, the On methods and the trigger sequencers sort their actions into separate lists; Finish
 * then joins these in a fixed order, whatever the order in which they came, and gives the result
 * to the parent. A TriggerSequencer adds the effects of one trigger to the cast around it, or to a
 * cast of its own where there is none. Each entry notes whether it holds damage, by which
 * VfxAndEffects deals the entries out among the hits.
 */
#include "battle/playback/sequencers/AbilitySequencer.h"

#include <algorithm>

#include "battle/playback/sequencers/BattleVfxUtil.h"
#include "data/AbilityData.h"
#include "data/DamageEffect.h"
#include "data/GroupBonusData.h"
#include "data/constants/AbilityTags.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/abilities/StatusEffect.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "support/collections/Empty.h"

namespace Havrel::Playback {
namespace {

using Provider = IBattleActionProvider;
using enum BattleCharacterEventType;

/// Hits are numbered from 1, and the last time holds for all further ones.
float WaitingTimeOf(const std::vector<float>& times, int hit) {
    // With times {0.2, 0.5}, hit 1 waits 0.2, and hits 2 and 5 both wait 0.5. A hit of 0 would
    // wrap below the first index, so counting has to start at 1.
    return times.empty() ? 0 : times[std::min<std::size_t>(hit, times.size()) - 1];
}

}  // namespace

AbilitySequencer::AbilitySequencer(ActionFactory& make, Sequencer* parent, const Scopes::Cast& cast,
                                   bool isInSynergy)
    : Sequencer(make, parent), _isInSynergy(isInSynergy) {
    if (!cast.Caster) return;
    // A forced ability gets its casting steps here; for others they come with ChargeSpent, unless
    // in synergy.
    if (cast.Origin == AbilityOrigin::ForceAbility) ShowCasting(*cast.Caster);
    if (cast.Origin != AbilityOrigin::Direct || isInSynergy) return;

    if (cast.Type == AbilityType::PowerMove || cast.Type == AbilityType::RaidBossPowerMove)
        _banner = make.Call(&Provider::PlayPowerMoveBanner, Characters{cast.Caster}, &cast.Ability);
    if (RaidBossPartModel* const part = Rules::AsRaidBossPart(*cast.Caster);
        part && !cast.AnimationTrigger.empty())
        _initial.push_back(
            make.Call(&Provider::SetAnimationTrigger, std::ref(*part), std::string(cast.AnimationTrigger)));
    if (cast.Type == AbilityType::RaidBossPowerMove || cast.Type == AbilityType::RaidBossBasicAttack ||
        cast.Type == AbilityType::RaidBossPattern) {
        // The mood lasts from here until the last of the boss's casts begins.
        make.Provider.ModifyMoodCount(1);
        // The plus one counts as soon as the sequence is built, this minus one only when it is
        // played. With two such casts built, the count is up by 2, and falls back as each begins.
        _initial.push_back(make.Call(&Provider::ModifyMoodCount, -1));
    }
}

void AbilitySequencer::ShowCasting(Character& caster) {
    _preAbility = _make.Show(PrepareAbilityForCharacterAction{&caster});
    _postAbility = _make.Show(PostAbilityForCharacterAction{&caster});
}

void AbilitySequencer::On(const Facts::ChargeSpent& spent) {
    _initial.push_back(_make.UpdateSpecial(spent.Caster));
    if (!_isInSynergy) ShowCasting(spent.Caster);
}

void AbilitySequencer::On(const Facts::PassiveTriggered& passive) {
    Character& target = passive.Character;
    const auto bonus = passive.IsGroupBonus ? target.GroupBonus() : nullptr;
    const auto label =
        bonus ? PassiveAbilityLabelAction{&target, OrEmpty(bonus->LocalizationKey), bonus->IconSprite, true,
                                          false}
              : PassiveAbilityLabelAction{&target, OrEmpty(passive.Ability.NameKey), nullptr, false, true};
    (bonus ? _groupBonuses : _passives)
        .push_back(Parallel(
            {_make.ExecuteVfx(_make.EventVfx(bonus ? GroupBonus : Passive, target)), _make.Show(label)}));
}

void AbilitySequencer::On(const Facts::EffectApplied& applied) {
    // The pointer also marks the payload as a hit, even when the list is empty and the hit thus
    // has no delay. It points into the ability's data, which has to live until Finish.
    const auto* const waitingTimes =
        Is<DamageEffect>(applied.Effect) ? &applied.Cast.AbilityData()->DamageEffectWaitingTimes : nullptr;
    for (BattleVfxPayload& payload : GetAbilityEffectPayloads(applied))
        _vfx.push_back({std::move(payload), waitingTimes});
}

void AbilitySequencer::AddStatusEffect(Character& target, const std::shared_ptr<StatusEffect>& effect) {
    if (effect->HasTag(AbilityTags::PositiveHash)) _buffs.GetOrAdd(&target).push_back(effect);
    if (effect->HasTag(AbilityTags::NegativeHash)) _debuffs.GetOrAdd(&target).push_back(effect);
}

void AbilitySequencer::RemoveStatusEffect(Character& target, const std::shared_ptr<StatusEffect>& effect) {
    _removedStatusEffects.push_back(_make.ChangeStatusEffect(target, effect, false));
}

/// All visual effects start together, hits after their waiting times. Each brings about the entries up to the
/// next with damage, which only a hit takes; the last hit takes all that are left.
ActionPtr AbilitySequencer::VfxAndEffects() {
    Entries entries;
    for (const Entries& trigger : _triggers)
        entries.insert(entries.end(), trigger.begin(), trigger.end());
    auto entry = entries.begin();
    // Counted beforehand, so that the loop can tell the final hit when it comes to it.
    const auto hits = std::ranges::count_if(_vfx, [](const Vfx& vfx) { return vfx.WaitingTimes != nullptr; });

    Actions steps;
    int hit = 0;
    for (Vfx& vfx : _vfx) {
        ActionPtr delay;
        if (vfx.WaitingTimes) {
            vfx.Payload.VfxPayloadCount = ++hit;
            vfx.Payload.IsFinalAttack = hit == hits;
            vfx.Payload.IsSubsequentAttack = hit > 1;
            delay = DelayAction(WaitingTimeOf(*vfx.WaitingTimes, hit));
        }
        Actions taken;
        // Take entries damage A, heal, damage B, damage C and two hits. The first hit takes A and
        // stops. The second, being last in _vfx, doesn't stop at damage and takes the heal, B and
        // C. An effect that is no hit takes entries only up to the next damage.
        while (entry != entries.end() && (vfx.WaitingTimes || !entry->HasDamage)) {
            taken.push_back(entry->Action);
            if ((entry++)->HasDamage && &vfx != &_vfx.back()) break;
        }
        // What a visual effect brings about begins once the effect is soft-completed. A missing
        // delay is null and drops out.
        steps.push_back(
            Sequential({delay, _make.ExecuteVfx(std::move(vfx.Payload)), Parallel(std::move(taken))}));
    }
    // Without any visual effect all entries end up here, and start at once.
    for (; entry != entries.end(); ++entry)
        steps.push_back(entry->Action);
    return Parallel(std::move(steps));
}

// Compares with the model as it is now, so it has to run in Finish, when the cast has made its
// changes, and not when an effect is added.
ActionPtr AbilitySequencer::AddedStatusEffects(StatusEffects& added, BattleCharacterEventType event) {
    Actions actions;
    for (auto& entry : added) {
        Character& target = *entry.first;
        auto& effects = entry.second;
        // One that has gone again within the cast would come after its removal, and stay.
        std::erase_if(effects, [&](const auto& effect) {
            return std::ranges::count(target.StatusEffectsModel().AllEffects(), effect) == 0;
        });
        // A target that has kept none of them gets no visual effect either.
        if (effects.empty()) continue;

        actions.push_back(_make.ExecuteVfx(GetStatusEffectsPayload(_make.Config, event, target, effects)));
        for (const auto& effect : effects)
            actions.push_back(_make.ChangeStatusEffect(target, effect, true));
    }
    return Parallel(std::move(actions));
}

void AbilitySequencer::Finish() {
    // Each step begins once the one before is soft-completed, and empty lists come out as null and
    // are skipped. Removals come before additions. The lists are moved out, so this may run only
    // once.
    _parent->Add(Sequential(
        {Parallel(std::move(_initial)), Parallel(std::move(_groupBonuses)), Parallel(std::move(_passives)),
         _banner, _preAbility, VfxAndEffects(), Parallel(std::move(_removedStatusEffects)),
         Parallel({AddedStatusEffects(_buffs, Buff), AddedStatusEffects(_debuffs, Debuff)}), _postAbility,
         Sequential(std::move(_actions))}));
}

TriggerSequencer::TriggerSequencer(ActionFactory& make, Sequencer* parent)
    : Sequencer(make, parent),
      _ownCast(parent->Cast() ? nullptr : std::make_unique<AbilitySequencer>(make, parent)),
      _cast(_ownCast ? _ownCast.get() : parent->Cast()),
      _entries(_cast->AddTrigger()) {}

// Entries of one trigger may be dealt to different hits and so overlap. One that shares a change
// with an earlier one therefore waits until that is soft-completed: two that both damage the same
// target play in turn, while those with nothing in common may run together.
void TriggerSequencer::AddEffect(ActionPtr action, Changes changes) {
    if (!action) return;
    Actions awaited;
    for (const auto& [earlier, itsChanges] : _earlier) {
        if (std::ranges::find_first_of(changes, itsChanges) != changes.end()) awaited.push_back(earlier);
    }
    const bool hasDamage = std::ranges::count(changes, Change::Damage, &Changes::value_type::second) > 0;
    // The earlier actions are only watched here, as their own entries play them. With none to
    // await, Monitored gives null and the entry is the action itself.
    _entries.push_back({Sequential({Monitored(std::move(awaited)), action}), hasDamage});
    // Moved only now, since the lines above still read both. The bare action is kept, not the
    // entry with its wait.
    _earlier.emplace_back(std::move(action), std::move(changes));
}

void TriggerSequencer::Finish() {
    // A cast taken from the parent is not finished here, as it doesn't belong to this trigger.
    if (_ownCast) _ownCast->Finish();
}

}  // namespace Havrel::Playback
