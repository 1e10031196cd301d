#pragma once

#include "core/Namespaces.h"

// How experience becomes levels, which count from 1.

namespace Havrel {

struct PlayerLevelConfig;

int GetPlayerLevel(const PlayerLevelConfig& config, int xp);
inline int GetPlayerLevelIndex(const PlayerLevelConfig& config, int xp) {
    return GetPlayerLevel(config, xp) - 1;
}

/// The experience at which a level starts.
int GetCumulativeXpForLevel(const PlayerLevelConfig& config, int level);
/// The experience that it takes to the next one.
int GetRequiredXpForLevel(const PlayerLevelConfig& config, int level);

int GetMaxCampaignEnergyForLevel(const PlayerLevelConfig& config, int level);

}  // namespace Havrel
