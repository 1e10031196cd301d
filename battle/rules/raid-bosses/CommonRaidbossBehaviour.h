#pragma once

#include <memory>

#include "battle/rules/damage/DamageInfo.h"
#include "battle/rules/listening/BattleScope.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel::Rules {

struct BattleState;
struct CompiledAbility;

/// How one raid boss fights. Commonly all its parts come at once, and in some turns it shakes off what
/// afflicts it and casts the abilities of a pattern.
class CommonRaidbossBehaviour {
public:
    CommonRaidbossBehaviour(BattleState& battle, RaidBossModel& boss) noexcept
        : _battle(battle), _boss(boss) {}
    virtual ~CommonRaidbossBehaviour() = default;

    virtual void SpawnRaidbossParts(bool isInitialPhase);
    /// Once its introduction is over.
    virtual void SpawnClones() {}

    // In the enemies' turn, in this order
    /// True when any part has shown itself.
    virtual bool ProcessToActivateRaidbossParts() { return false; }
    virtual void HandleRaidBossMinionPhaseEnd() {}
    virtual void ExecuteRaidBossTurn();
    void CastRaidBossBasicAttack(RaidBossPartModel& part);

    /// An attack has hit the part.
    virtual void ProcessRaidBossWeakSpots(RaidBossPartModel&, const DamageInfo&, const Scopes::Tile*) {}
    /// The first hero that stands stuns all parts that do.
    virtual void StunRaidBoss();

protected:
    virtual void HandleRaidBossPhaseChange();

    void SpawnPart(RaidBossPartModel& part, bool isInitialPhase, bool isClone = false);
    /// Null in turns without one.
    const RaidBossPattern* DuePattern() const;
    void CastPatternAbilities(const RaidBossPattern& pattern);
    void CleanseDoTs(RaidBossPartModel& part);
    void ReviveRaidBossSecondaryPart(RaidBossPartModel& part);
    /// False when none has health.
    bool ActivateLivingParts();

    BattleState& _battle;
    RaidBossModel& _boss;

private:
    void Cast(const CompiledAbility* ability, IBattleCharacterModel& caster,
              IBattleCharacterModel* target = nullptr);
};

/// The one that the set-up of the battle names for the boss.
std::unique_ptr<CommonRaidbossBehaviour> MakeRaidbossBehaviour(BattleState& battle, RaidBossModel& boss);

}  // namespace Havrel::Rules
