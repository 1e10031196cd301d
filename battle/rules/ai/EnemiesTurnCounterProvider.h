#pragma once

#include <vector>

#include "support/random/Random.h"

namespace Havrel {
class EnemyTeamModel;
}

namespace Havrel::Rules {

/// Hands out the first countdowns of a wave, so that as few enemies as possible attack in the same turn.
class EnemiesTurnCounterProvider {
public:
    EnemiesTurnCounterProvider(int numberOfEnemies, int maxCounterValue, Random& random);

    /// Ranks count from 1. As many as the maximum share a set, in which each value comes once.
    int GetTurnCounter(int enemyRank);

    /// For one that comes later: a value that no active enemy shows, as long as there is one.
    static int TryGetDistinctTurnCounterFrom(const EnemyTeamModel& enemies, int maxCounterValue,
                                             Random& random);

private:
    int GetSetIndex(int enemyRank) const noexcept { return (enemyRank + _max - 1) / _max; }

    int _max;
    Random& _random;
    std::vector<std::vector<int>> _sets;
};

}  // namespace Havrel::Rules
