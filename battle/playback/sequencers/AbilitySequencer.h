#pragma once

#include <deque>

#include "battle/playback/sequencers/Sequencer.h"
#include "battle/rules/listening/BattleFact.h"
#include "battle/rules/listening/BattleScope.h"

namespace Havrel::Playback {

/// A cast, or what abilities do about something that happened outside of any. All triggers that run within it
/// are shown with it: first bars, labels and banner, then each visual effect with what it brings about, then
/// the changes of status.
class AbilitySequencer final : public Sequencer {
public:
    /// What one effect has done.
    struct Entry {
        ActionPtr Action;
        bool HasDamage;
    };
    using Entries = std::vector<Entry>;

    using Sequencer::Sequencer;
    AbilitySequencer(ActionFactory& make, Sequencer* parent, const Scopes::Cast& cast, bool isInSynergy);

    AbilitySequencer* Cast() noexcept override { return this; }
    /// Triggers are shown in the order in which they began.
    Entries& AddTrigger() { return _triggers.emplace_back(); }

    void On(const Facts::ChargeSpent& spent);
    void On(const Facts::PassiveTriggered& passive);
    void On(const Facts::EffectApplied& applied);
    void AddStatusEffect(Character& target, const std::shared_ptr<StatusEffect>& effect);
    void RemoveStatusEffect(Character& target, const std::shared_ptr<StatusEffect>& effect);

    void Finish() override;

private:
    struct Vfx {
        BattleVfxPayload Payload;
        /// Of the cast's hits; null for any other effect.
        const std::vector<float>* WaitingTimes;
    };
    using StatusEffects = OrderedDictionary<Character*, std::vector<std::shared_ptr<StatusEffect>>>;

    void ShowCasting(Character& caster);
    ActionPtr VfxAndEffects();
    ActionPtr AddedStatusEffects(StatusEffects& added, BattleCharacterEventType event);

    bool _isInSynergy = false;
    Actions _initial;
    Actions _groupBonuses;
    Actions _passives;
    ActionPtr _banner;
    ActionPtr _preAbility;
    ActionPtr _postAbility;
    std::deque<Entries> _triggers;
    std::vector<Vfx> _vfx;
    Actions _removedStatusEffects;
    StatusEffects _buffs;
    StatusEffects _debuffs;
};

/// The effects of one trigger. One waits for an earlier one that changes the same thing on the same
/// character.
class TriggerSequencer final : public Sequencer {
public:
    /// It joins the cast around it, or stands for one of its own.
    TriggerSequencer(ActionFactory& make, Sequencer* parent);

    AbilitySequencer* Cast() noexcept override { return _cast; }
    void Add(ActionPtr action) override { AddEffect(std::move(action), {}); }
    void AddEffect(ActionPtr action, Changes changes) override;
    void Finish() override;

private:
    std::unique_ptr<AbilitySequencer> _ownCast;
    AbilitySequencer* const _cast;
    AbilitySequencer::Entries& _entries;
    std::vector<std::pair<ActionPtr, Changes>> _earlier;
};

}  // namespace Havrel::Playback
