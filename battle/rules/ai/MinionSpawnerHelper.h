#pragma once

#include <vector>

#include "models/battle/enemies/EnemyPosition.h"

namespace Havrel {
class BattleModel;
}

namespace Havrel::Rules {

/// Where one more enemy can stand without sharing a column with another.
struct SpawnPositions {
    std::vector<EnemyPosition> Free;
    /// They are only free once all have stepped one row back.
    bool NeedToMoveBackward = false;
};

/// In a static phase minions may come in any row, in the others only in front.
SpawnPositions GetSpawnPositions(const BattleModel& battle);

}  // namespace Havrel::Rules
