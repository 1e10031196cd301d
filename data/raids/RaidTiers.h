#pragma once

#include <memory>
#include <optional>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct GuildRaidBossProgressionData;
struct RaidBossData;

// A raid goes through the tiers of its design, counted from 0, and then through extended ones: the last boss
// again, with one more table of stats for each of its parts.

/// Beyond the tiers of the design, the last one's. Null when the design has none.
std::shared_ptr<const RaidBossData> GetTierBoss(const GuildRaidBossProgressionData& progression, int tier,
                                                const IDatabaseService& database);
/// That of the boss's first part. None for a tier after the last extended one.
std::optional<int> GetTierHealth(const GuildRaidBossProgressionData& progression, int tier,
                                 const IDatabaseService& database);

}  // namespace Havrel
