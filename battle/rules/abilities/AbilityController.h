#pragma once

#include <initializer_list>
#include <vector>

#include "battle/rules/abilities/ActiveCast.h"
#include "battle/rules/abilities/CompiledAbility.h"
#include "battle/rules/abilities/TriggerPayload.h"
#include "battle/rules/abilities/TriggeredAbilities.h"
#include "data/TriggerUsageContext.h"
#include "models/battle/abilities/AbilityModel.h"

namespace Havrel::Rules {

/// Casts abilities, keeps those that are in force, and runs them when something happens that they react to.
class AbilityController {
public:
    /// Triggers that nest this deep are taken to answer each other for ever.
    static constexpr int MaxTriggerDepth = 64;

    explicit AbilityController(BattleState& battle) noexcept : _battle(battle) {}

    const AbilityModel& Model() const noexcept { return _model; }

    // Casts. Without an ability or below level 1 nothing is cast.

    /// Aimed at the caster unless a target is given. A power move spends the charge.
    bool CastAbility(AbilityCastInfo info);
    /// The ability of an affliction, from within a run. May give null.
    CastPtr InflictAbility(const CompiledAbility* ability, Character* caster, Character& target,
                           const AbilityPayload& parent);
    /// Returns whom it reached.
    Characters ForceCastAbility(const AbilityCastInfo& info);
    /// Ends a cast, with all that it has laid on its target.
    void Expire(const CastPtr& cast);
    /// Ends it without a word.
    void Remove(const Havrel::CastAbility& cast);

    // Triggers

    /// For all casts in force.
    void Raise(std::initializer_list<TriggerType> triggers, const TriggerPayload& payload,
               TriggerUsageContext context = TriggerUsageContext::ApplyImmediately);
    void RaiseForCastsOf(const Character& caster, TriggerType trigger, const TriggerPayload& payload);
    /// For that cast alone. Returns what it was last aimed at.
    ResolvedTargets RunTrigger(const CastPtr& cast, TriggerType trigger, const TriggerPayload& payload);
    /// The turn of a side starts or ends.
    void TickTurn(bool ofPlayer, bool isStart);
    /// The board is at rest: what was held until then runs, with what that holds in its turn.
    void RunHeldTriggers();

    /// A status effect doesn't count down until that side's next turn has come.
    void DelayTicking(std::shared_ptr<StatusEffect> effect, bool untilPlayerTurn);
    void AllowTickingInTurn(bool isPlayerTurn);

private:
    struct HeldTriggerPayload {
        TriggerType Trigger;
        TriggerPayload Payload;
    };

    CastPtr Cast(const AbilityCastInfo& info, AbilityOrigin origin, const AbilityPayload* parent = nullptr);
    void SpendCharge(Character& caster);
    bool IsHeard(TriggerType trigger) const noexcept { return _heard[static_cast<std::size_t>(trigger)]; }
    /// Those of the moment: casts that come meanwhile don't hear the trigger, those that go still do.
    ListPool<CastPtr>::List CastsThatHear(TriggerType trigger, const Character* ofCaster = nullptr) const;
    void Dispatch(TriggerType trigger, const TriggerPayload& payload, const Character* ofCaster = nullptr);
    ResolvedTargets Run(const CastPtr& cast, TriggerType trigger, const TriggerPayload& payload);

    BattleState& _battle;
    AbilityModel _model;
    TriggerMask _heard;
    TriggeredAbilities _triggered;
    ListPool<HeldTriggerPayload>::List _held;
    std::vector<std::pair<std::shared_ptr<StatusEffect>, bool>> _delayedEffects;
    int _depth = 0;
    int _dispatches = 0;
    bool _isTooDeep = false;
};

}  // namespace Havrel::Rules
