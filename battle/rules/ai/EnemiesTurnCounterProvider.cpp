/*
 * Deals out attack countdowns from sets that hold each value from 1 to the maximum once. A wave
 * gets one set for every group of ranks, and GetTurnCounter removes what it draws from the set. An
 * enemy that comes later draws from a fresh set without the values already showing.
 */
#include "battle/rules/ai/EnemiesTurnCounterProvider.h"

#include <algorithm>
#include <numeric>

#include "models/battle/teams/EnemyTeamModel.h"

namespace Havrel::Rules {
namespace {

std::vector<int> AllValues(int max) {
    std::vector<int> values(max);
    std::iota(values.begin(), values.end(), 1);
    return values;
}

/// Once all are gone, any but the highest will do.
int TakeOne(std::vector<int>& values, int max, Random& random) {
    if (values.empty()) return random.Next(1, max);
    const auto drawn = values.begin() + random.Next(0, static_cast<int>(values.size()));
    const int value = *drawn;
    values.erase(drawn);
    return value;
}

}  // namespace

// The sets are built with _max, which must therefore stay declared before them. Seven enemies with
// a maximum of 3 get (7 + 3 - 1) / 3 = 3 sets.
EnemiesTurnCounterProvider::EnemiesTurnCounterProvider(int numberOfEnemies, int maxCounterValue,
                                                       Random& random)
    : _max(std::max(maxCounterValue, 1)),
      _random(random),
      _sets(GetSetIndex(numberOfEnemies), AllValues(_max)) {}

int EnemiesTurnCounterProvider::GetTurnCounter(int enemyRank) {
    const int set = GetSetIndex(enemyRank);
    return set >= 1 && set <= std::ssize(_sets) ? TakeOne(_sets[set - 1], _max, _random)
                                                : _random.Next(1, _max);
}

int EnemiesTurnCounterProvider::TryGetDistinctTurnCounterFrom(const EnemyTeamModel& enemies,
                                                              int maxCounterValue, Random& random) {
    const int max = std::max(maxCounterValue, 1);
    std::vector<int> values = AllValues(max);
    // An enemy whose count is 2 takes 3 out of the choice.
    for (const IEnemyModel* const enemy : enemies.ActiveEnemies())
        std::erase(values, enemy->TurnCountdown().Count() + 1);
    return TakeOne(values, max, random);
}

}  // namespace Havrel::Rules
