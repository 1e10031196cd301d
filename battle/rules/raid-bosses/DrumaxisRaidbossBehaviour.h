#pragma once

#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"

namespace Havrel::Rules {

/// It withdraws while the minions of its patterns fight. Enough tiles of its weak colour in one turn stun it,
/// and so does a broken weak spot.
class DrumaxisRaidbossBehaviour final : public CommonRaidbossBehaviour {
public:
    using CommonRaidbossBehaviour::CommonRaidbossBehaviour;

    void SpawnRaidbossParts(bool isInitialPhase) override;
    bool ProcessToActivateRaidbossParts() override;
    void HandleRaidBossMinionPhaseEnd() override;
    void ExecuteRaidBossTurn() override;
    void ProcessRaidBossWeakSpots(RaidBossPartModel& part, const DamageInfo& attack,
                                  const Scopes::Tile* tile) override;

private:
    void HandleRaidBossPhaseChange() override;
    bool IsThereMinionsOnField() const;
};

}  // namespace Havrel::Rules
