/*
 * Turns the checks and stats of attackers into damage without touching anybody's health. For a
 * tile, each attacker gets its own copy of the common attack and is checked for accuracy; hits are
 * pooled and misses filed at once. One copy is then drawn to carry the dodge check, the colour and
 * block factors and the pooled damage. An enemy's attack goes through its checks alone. Accuracy
 * and dodge have to be settled before the damage is stored, as a miss or a dodge sets it to 0.
 */
#include "battle/rules/damage/Attacks.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/damage/BattleMath.h"
#include "battle/rules/damage/Formulas.h"
#include "data/formulas/FormulasParameters.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel::Rules {
namespace {

using namespace FormulasParameters;
using BattleMath::ToAmount;

// What the attackers that hit have pooled. Main is damage that has already met the defence in a
// formula, Secondary is raw strength that has yet to.
struct JointAttack {
    DamageInfos::List Hits;
    double Main = 0;
    double Secondary = 0;
    bool IsCritical = false;
};

void Join(BattleState& battle, DamageInfo attack, double defense, JointAttack& joint) {
    const Character& attacker = *attack.Attacker;
    // One that can't attack adds no strength, but stays among the hits and may still be drawn to
    // carry the whole.
    if (attacker.CanPerformAttack()) {
        const double strength = battle.Attack(attacker, attack.ColorAttackType);
        if (attacker.Color() == attack.ColorAttackType) {
            const auto factor = static_cast<float>(Formulas::CheckCriticalFactor(battle, attack));
            joint.IsCritical |= attack.IsAttackCritical;
            // Each attacker of the tile's colour meets the defence by itself and is brought to
            // whole points before it is added, whereas the strengths of the others are summed
            // first and meet it once.
            joint.Main += ToAmount(battle.Design.Formulas.MainAttackTileDamage.Solve(
                battle,
                {{MainColorAttack, strength}, {MainColorAttackCrit, factor}, {OpponentDefense, defense}}));
        } else {
            joint.Secondary += strength;
        }
    }
    joint.Hits.push_back(std::move(attack));
}

int SumUp(BattleState& battle, const JointAttack& joint, double defense, DamageInfo& attack) {
    const BattleDesign::CommonFormulas& formulas = battle.Design.Formulas;
    // Without secondary strength the formula is skipped, since its result for a strength of 0
    // needn't be 0.
    const int secondary =
        joint.Secondary == 0
            ? 0
            : ToAmount(formulas.CombinedSecondaryAttacksTileDamage.Solve(
                  battle, {{SecondaryColorsAttacks, joint.Secondary}, {OpponentDefense, defense}}));

    const BattleConfig& config = battle.Config;
    const bool showsWeakHit = battle.Setup.Tutorial && battle.Setup.Tutorial->IsAtWeakHitStep();
    // This sets the multiplier type on the attack, and the block check below sets its flag, so
    // `attack` has to be the one that is filed in the end.
    const double color = Formulas::GetColorDamageMultiplier(
        battle, attack, config.NormalMoveStrongHitMultiplier,
        showsWeakHit ? config.FtueWeakHitMultiplier : config.NormalMoveWeakHitMultiplier);
    const double blocked = Formulas::CheckBlockedShare(battle, attack);
    return ToAmount(formulas.PlayerTileDamage.Solve(battle, {{MainAttacks, joint.Main},
                                                             {CombinedSecondaryAttacks, secondary},
                                                             {ColorDamageMultiplier, color},
                                                             {BlockAmountPercentage, blocked}}));
}

// A parameter of 25 gives 1.25. Without equipment, passive, parameter or a readable number the
// factor is 1.
double GetEquipmentMultiplier(Character& attacker) {
    const Character* const equipment = EquipmentOf(attacker);
    const auto passive = equipment ? equipment->PassiveAbility() : nullptr;
    const std::string* const text =
        passive ? passive->Parameters.Find("AdditionalDamagePercentage") : nullptr;
    return text ? 1 + TryParse<double>(*text).value_or(0) / 100 : 1;
}

}  // namespace

const DamageInfo& DamageInfos::Add(DamageInfo attack) {
    attack.ProcessDamageInfo();
    // A miss takes precedence over a dodge. The flags are read before the attack is moved into the
    // list.
    return (attack.HasAttackMissed   ? Missed
            : attack.HasAttackDodged ? Dodged
                                     : Final)
        .emplace_back(std::move(attack));
}

void GetPlayerTileDamage(BattleState& battle, const DamageInfo& tile, CharacterSpan attackers,
                         float extraMultiplier, DamageInfos& infos) {
    const double defense = battle.Stat(*tile.Target, CharacterStatType::Defense);
    // The list may hold misses of earlier calls, and the draw below must not pick one of those.
    const std::size_t earlierMisses = infos.Missed.size();
    JointAttack joint;
    for (Character* const attacker : attackers) {
        DamageInfo attack = tile;
        attack.Attacker = attacker;
        if (Formulas::CheckAndSetIfAttackerHitItsTarget(battle, attack)) {
            Join(battle, std::move(attack), defense, joint);
        } else {
            infos.Add(std::move(attack));
        }
    }

    const auto candidates =
        joint.Hits.empty() ? std::span(infos.Missed).subspan(earlierMisses) : std::span(joint.Hits);
    if (candidates.empty()) return;
    DamageInfo attack = candidates[battle.Random().Next(0, static_cast<int>(candidates.size()))];
    // One check decides for the whole pool: a dodge discards all hits and files a single entry. A
    // drawn miss can't be dodged, so it goes on to the damage.
    if (Formulas::CheckAndSetIfDefenderDodged(battle, attack)) {
        infos.Add(std::move(attack));
        return;
    }

    // It arrives even when all have missed.
    attack.Damage = ToAmount(static_cast<float>(SumUp(battle, joint, defense, attack)) * extraMultiplier);
    attack.IsAttackCritical = joint.IsCritical;
    // Filed directly, because Add would put a drawn miss back among the misses. ProcessDamageInfo
    // raises negative damage to 0.
    infos.Final.emplace_back(std::move(attack)).ProcessDamageInfo();
}

void GetEnemyDamage(BattleState& battle, DamageInfo& attack) {
    // The check that ends the attack here has already set its damage to 0.
    if (!Formulas::CheckAndSetIfAttackerHitItsTarget(battle, attack) ||
        Formulas::CheckAndSetIfDefenderDodged(battle, attack))
        return;

    Character& attacker = *attack.Attacker;
    const Character& target = *attack.Target;
    const BattleConfig& config = battle.Config;
    // Braced lists are evaluated from left to right, so the critical check is made before the
    // block check.
    attack.Damage = ToAmount(battle.Design.Formulas.EnemyBaseDamage.Solve(
        battle, {{Critical, Formulas::CheckCriticalFactor(battle, attack)},
                 {Attack, battle.Attack(attacker, attacker.Color())},
                 {OpponentDefense, battle.Stat(target, CharacterStatType::Defense)},
                 {ColorDamageMultiplier,
                  Formulas::GetColorDamageMultiplier(battle, attack, config.NormalMoveStrongHitMultiplier,
                                                     config.NormalMoveWeakHitMultiplier)},
                 {BlockAmountPercentage, Formulas::CheckBlockedShare(battle, attack)},
                 {EquipmentMultiplier, GetEquipmentMultiplier(attacker)}}));
    // ToAmount turns infinity into the lowest int, which ends as 0 here.
    attack.Damage = std::max(attack.Damage, 0);
}

}  // namespace Havrel::Rules
