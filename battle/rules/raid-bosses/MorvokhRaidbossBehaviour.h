#pragma once

#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"

namespace Havrel::Rules {

/// Only the main part comes.
class MorvokhRaidbossBehaviour : public CommonRaidbossBehaviour {
public:
    using CommonRaidbossBehaviour::CommonRaidbossBehaviour;

    void SpawnRaidbossParts(bool isInitialPhase) override;
};

/// The other parts follow as clones. A beaten one lies stunned for some turns and then comes back. This boss
/// has no patterns, and can't be stunned.
class MorvokhPhase3RaidbossBehaviour final : public MorvokhRaidbossBehaviour {
public:
    using MorvokhRaidbossBehaviour::MorvokhRaidbossBehaviour;

    void SpawnRaidbossParts(bool isInitialPhase) override;
    void SpawnClones() override;
    bool ProcessToActivateRaidbossParts() override { return ActivateLivingParts(); }
    void ExecuteRaidBossTurn() override;
    void ProcessRaidBossWeakSpots(RaidBossPartModel& part, const DamageInfo& attack,
                                  const Scopes::Tile*) override;
    void StunRaidBoss() override {}

private:
    void HandleRaidBossPhaseChange() override;
};

}  // namespace Havrel::Rules
