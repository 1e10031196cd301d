#pragma once

#include "battle/playback/sequencers/Sequencer.h"
#include "battle/rules/listening/BattleFact.h"
#include "battle/rules/listening/BattleScope.h"

namespace Havrel::Playback {

/// Enemies come: with the opening, as the next wave, or from behind as the field advances. Those that have an
/// introduction get it once all stand in their places.
class WaveSequencer final : public Sequencer {
public:
    WaveSequencer(ActionFactory& make, Sequencer* parent, Scopes::Step step);

    void On(const Facts::BoardSpawned& spawned);
    void On(const Facts::PhaseBegan& began);
    void On(const Facts::RaidBossEntered& entered);
    void On(const Facts::EnemiesReady&);
    /// It has come into view.
    void Introduce(IEnemyElementModel& element, bool isFromBehind);

    void Finish() override;

private:
    void AddBossIntro(IEnemyModel& enemy);
    ActionPtr Introductions();

    const Scopes::Step _step;
    ActionPtr _board;
    Actions _intros;
};

}  // namespace Havrel::Playback
