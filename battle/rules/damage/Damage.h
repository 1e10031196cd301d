#pragma once

#include <vector>

#include "battle/rules/damage/Attacks.h"
#include "battle/rules/listening/BattleScope.h"
#include "data/TriggerUsageContext.h"

// How attacks hurt and defeat. What a matched tile sets off is held until the board is at rest.

namespace Havrel::Rules {

/// Applies the misses, the dodges, then the hits. Those of a series leave whom they empty in `waitingDefeats`
/// until its last one.
void CommonDamage(BattleState& battle, const DamageInfos& attacks, const Scopes::Tile* tile = nullptr,
                  std::vector<DamageInfo>* waitingDefeats = nullptr);

/// Only a series hits those that are beaten already, or not there yet.
bool CanBeApplied(const DamageInfo& attack) noexcept;
/// Takes armour and health, but defeats nobody.
void ComputeDamages(BattleState& battle, const DamageInfo& attack, const Scopes::Tile* tile);

/// Minions fall with the main part of a raid boss.
void DefeatTarget(BattleState& battle, const DamageInfo& attack, TriggerUsageContext context);
/// A series is over, however its last hit came out.
void DefeatEmptied(BattleState& battle, std::vector<DamageInfo>& waitingDefeats);
/// Takes enemies off the field that have lost their health in another way than by an attack.
void CleanupDefeatedEnemies(BattleState& battle);

/// Abilities hear of it, if it was anything.
void RaiseChargeGained(BattleState& battle, Character* caster, Character& target, double gained,
                       TriggerUsageContext context = TriggerUsageContext::ApplyImmediately);

}  // namespace Havrel::Rules
