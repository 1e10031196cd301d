/*
 * Feeds character stats into the configured formulas and turns the answers into outcomes, factors
 * and charge. The checks of an attack record their outcome in the DamageInfo and build on each
 * other: accuracy comes first, then dodge, then block, because the later ones read the flags of
 * the earlier. Their factors are neutral when a check fails, 1 for a critical hit and 0 for a
 * block, so callers can pass them on as they are. The charge functions change the character at
 * once and return the gain.
 */
#include "battle/rules/damage/Formulas.h"

#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/damage/BattleMath.h"
#include "data/ImmunityAgainstCriticalEffect.h"
#include "data/PhaseData.h"
#include "data/constants/AbilityTags.h"
#include "data/formulas/FormulasParameters.h"
#include "data/logging/HvLogger.h"
#include "models/characters/AgnosticStatusEffectParameters.h"

namespace Havrel::Rules::Formulas {
namespace {

namespace Names = FormulasParameters;
namespace Own = AgnosticStatusEffectParameters;
using Stat = CharacterStatType;

bool Check(BattleState& battle, const BattleFormula& formula, FormulaName name, const Character& character,
           Stat stat) {
    return formula.SolveBool(battle, {{name, battle.Stat(character, stat)}});
}

float GetSpeedMultiplier(const BattleConfig& config, const Character& character) {
    using namespace AbilityTags;
    const StatusEffectsModel& effects = character.StatusEffectsModel();
    if (!effects.AllTags().Contains(SpeedHash)) return 1;
    // A single effect has to carry both tags; a speed effect and an unrelated positive one don't
    // add up to haste.
    const auto isAfflicted = [&](std::int32_t tag) {
        return !effects.TryGetAfflictionEffectsWithAllTags(std::array{SpeedHash, tag}).empty();
    };
    // Haste wins if the character is under both kinds of effect.
    if (isAfflicted(PositiveHash)) return config.HasteSpecialMultiplier;
    return isAfflicted(NegativeHash) ? config.LethargySpecialMultiplier : 1;
}

}  // namespace

bool CheckAndSetIfAttackerHitItsTarget(BattleState& battle, DamageInfo& attack) {
    // The attacker is needed here, whereas CheckCriticalFactor can do without one.
    attack.HasAttackMissed = !Check(battle, battle.Design.Formulas.AttackerAccuracyCheck, Names::AccuracyStat,
                                    *attack.Attacker, Stat::Accuracy);
    if (attack.HasAttackMissed) attack.Damage = 0;
    return !attack.HasAttackMissed;
}

bool CheckAndSetIfDefenderDodged(BattleState& battle, DamageInfo& attack) {
    const Character& defender = *attack.Target;
    // The order matters: after a miss, or with a stunned defender, the dodge formula isn't solved
    // at all. The stats are those of the wearer, even if equipment is struck.
    attack.HasAttackDodged =
        !attack.HasAttackMissed && !defender.IsStunned() &&
        Check(battle, battle.Design.Formulas.DefenderDodgeCheck, Names::DodgeStat, defender, Stat::Dodge);
    if (attack.HasAttackDodged) attack.Damage = 0;
    return attack.HasAttackDodged;
}

double CheckCriticalFactor(BattleState& battle, DamageInfo& attack) {
    const Character* const attacker = attack.Attacker;
    // Only an attack in the attacker's own colour can be critical.
    if (!attacker || attacker->Color() != attack.ColorAttackType ||
        !Check(battle, battle.Design.Formulas.AttackerCritCheck, Names::CriticalChance, *attacker,
               Stat::Critical))
        return 1;

    // Immunity is looked up once the check has succeeded, so the flag tells of a critical hit that
    // was averted. The factor is then 1; otherwise a stat of 150 gives 1.5.
    attack.TargetIsImmuneToCriticalAttack = Has<ImmunityAgainstCriticalEffect>(attack.Target);
    attack.IsAttackCritical = !attack.TargetIsImmuneToCriticalAttack;
    return attack.IsAttackCritical ? battle.Stat(*attacker, Stat::CriticalDamage) / 100.0 : 1;
}

double CheckBlockedShare(BattleState& battle, DamageInfo& attack) {
    const Character& defender = *attack.Target;
    // Accuracy and dodge must have been checked by now, as their flags rule out a block. A block
    // amount of 30 gives a share of 0.3.
    attack.HasDamageBlocked = !attack.HasAttackMissed && !attack.HasAttackDodged && !defender.IsStunned() &&
                              Check(battle, battle.Design.Formulas.DefenderBlockingCheck, Names::BlockingStat,
                                    defender, Stat::Block);
    return attack.HasDamageBlocked ? battle.Stat(defender, Stat::BlockAmount) / 100.0 : 0;
}

double GetColorDamageMultiplier(BattleState& battle, DamageInfo& attack, float strongHitMultiplier,
                                float weakHitMultiplier) {
    const Character& defender = *attack.Target;
    // A defender without a resistance to this colour counts as 1. The resistance applies to normal
    // hits too, and is multiplied with the strong or weak factor: 0.5 with a factor of 2 gives 1.
    const double resistance =
        defender.GetModifiedColorResistanceMultiplier(attack.ColorAttackType, &battle.StatRandom).value_or(1);
    attack.MultiplierAttackType = GetColorDamageMultiplierType(attack.ColorAttackType, defender);
    if (attack.MultiplierAttackType == MultiplierType::Strong) return resistance * strongHitMultiplier;
    return attack.MultiplierAttackType == MultiplierType::Weak ? resistance * weakHitMultiplier : resistance;
}

int GetCharacterDamageByColor(BattleState& battle, const BattleFormula& formula, ColorType color,
                              const Character& hero, double criticalValue) {
    // The result isn't held at 0, so a formula can make it negative.
    return BattleMath::ToAmount(formula.Solve(
        battle, {{Names::AttackColor, battle.Attack(hero, color)}, {Names::Critical, criticalValue}}));
}

int GetDamageAmountBlocked(BattleState& battle, const BattleFormula& formula, const Character& defender,
                           int damage) {
    const float share = static_cast<float>(battle.Stat(defender, Stat::BlockAmount)) / 100;
    const double blocked =
        formula.Solve(battle, {{Names::Damage, damage}, {Names::BlockAmountPercentage, share}});
    // A negative result, or infinity, which ToAmount turns into the lowest int, counts as nothing
    // blocked.
    return std::max(BattleMath::ToAmount(blocked), 0);
}

double GainCharge(BattleState& battle, Character& character, float multiplier) {
    // Without a maximum there is nothing to charge, and the formula isn't looked at.
    if (!character.Special().HasMax()) return 0;
    const auto& formula = battle.Design.Formulas.PowerMoveCharge;
    if (!formula) {
        HvLogger::LogWarning("Could not find the PowerMove Charge formula.");
        // Without a formula the charge still grows, by a fixed 1 that ignores both the multiplier
        // and speed.
        return character.TryGainSpecial(1);
    }
    // Speed comes in twice: its effects scale the multiplier, and the stat is a parameter of its
    // own.
    return character.TryGainSpecial(formula->Solve(
        battle, {{Names::ChargeMultiplier, multiplier * GetSpeedMultiplier(battle.Config, character)},
                 {Own::ChargeMax, character.Special().Max()},
                 {Own::Speed, battle.Stat(character, Stat::Speed)}}));
}

double GainChargeOnDamageReceived(BattleState& battle, Character& enemy, int damage) {
    const PhaseData* const phase = battle.Model.GetCurrentPhase();
    // Without a current phase the common formula is used.
    const bool isPvp = phase && phase->PhaseType == PhaseType::Pvp;
    const auto& formula = isPvp ? battle.Design.Formulas.PvpPowerMoveChargeOnDamageReceived
                                : battle.Design.Formulas.PowerMoveChargeOnDamageReceived;
    // Unlike in GainCharge, a missing formula gives no charge. It is also logged for enemies that
    // have no charge to fill, since their maximum is checked afterwards.
    if (!formula) {
        HvLogger::LogError(
            fmt::format("Formula for {}PowerMoveChargeOnDamageReceivedFormula", isPvp ? "Pvp" : ""));
        return 0;
    }
    if (!enemy.Special().HasMax()) return 0;
    return enemy.TryGainSpecial(formula->Solve(battle, {{Own::HealthMax, enemy.Health().Max()},
                                                        {Own::ChargeMax, enemy.Special().Max()},
                                                        {Names::Damage, damage},
                                                        {Own::Speed, battle.Stat(enemy, Stat::Speed)}}));
}

}  // namespace Havrel::Rules::Formulas
