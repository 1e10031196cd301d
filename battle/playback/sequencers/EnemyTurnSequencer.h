#pragma once

#include "battle/playback/sequencers/Sequencer.h"

namespace Havrel::Playback {

/// The enemies attack one after the other, each once the bars have moved for the one before. The charges and
/// countdowns of the others are shown at once.
class EnemyTurnSequencer final : public Sequencer {
public:
    using Sequencer::Sequencer;

    void AddAttack(IEnemyModel& enemy, ActionPtr attack);
    void AddEnemyTurnInfo(IEnemyModel& enemy);
    void Finish() override;

private:
    struct Attack {
        ActionPtr Action;
        ActionPtr Countdown{};
    };

    OrderedDictionary<IEnemyModel*, Attack> _attacks;
};

}  // namespace Havrel::Playback
