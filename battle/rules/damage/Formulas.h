#pragma once

#include "battle/rules/Characters.h"
#include "battle/rules/damage/DamageInfo.h"

namespace Havrel::Rules {
class BattleFormula;
struct BattleState;
}  // namespace Havrel::Rules

/// Gives the design's formulas their values. A check that can't apply draws nothing.
namespace Havrel::Rules::Formulas {

// The checks of an attack note how they came out in it.

bool CheckAndSetIfAttackerHitItsTarget(BattleState& battle, DamageInfo& attack);
/// The stunned neither dodge nor block.
bool CheckAndSetIfDefenderDodged(BattleState& battle, DamageInfo& attack);
/// 1 unless it is critical, which only attacks in the attacker's own colour can be.
double CheckCriticalFactor(BattleState& battle, DamageInfo& attack);
/// 0 unless it is blocked.
double CheckBlockedShare(BattleState& battle, DamageInfo& attack);

/// With the defender's resistance to the colour. Notes in the attack how the colours stand.
double GetColorDamageMultiplier(BattleState& battle, DamageInfo& attack, float strongHitMultiplier,
                                float weakHitMultiplier);

int GetCharacterDamageByColor(BattleState& battle, const BattleFormula& formula, ColorType color,
                              const Character& hero, double criticalValue);
int GetDamageAmountBlocked(BattleState& battle, const BattleFormula& formula, const Character& defender,
                           int damage);

// These charge a power move, and return by how much.

/// Haste and lethargy change the multiplier.
double GainCharge(BattleState& battle, Character& character, float multiplier);
double GainChargeOnDamageReceived(BattleState& battle, Character& enemy, int damage);

}  // namespace Havrel::Rules::Formulas
