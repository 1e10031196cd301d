/*
 * Finds the boss and the health for a tier number that may lie beyond the designed tiers.
 * GetTierHealth takes the boss from GetTierBoss, then decides whether the stats come from the
 * boss's part or from the extended tables.
 */
#include "data/raids/RaidTiers.h"

#include <algorithm>

#include "data/GuildRaidBossProgressionData.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/database/IDatabaseService.h"

namespace Havrel {

std::shared_ptr<const RaidBossData> GetTierBoss(const GuildRaidBossProgressionData& progression, int tier,
                                                const IDatabaseService& database) {
    // Has to come before the clamp, whose upper bound would otherwise be -1, below the lower one.
    if (progression.Tiers.empty()) return nullptr;
    const int last = static_cast<int>(progression.Tiers.size()) - 1;
    return database.Get<RaidBossData>(progression.Tiers[std::clamp(tier, 0, last)]->RaidBossData.Uid);
}

std::optional<int> GetTierHealth(const GuildRaidBossProgressionData& progression, int tier,
                                 const IDatabaseService& database) {
    const auto boss = GetTierBoss(progression, tier, database);
    const auto part =
        boss && !boss->Parts.empty() ? database.Get<RaidBossPartData>(boss->Parts.front().Uid) : nullptr;
    if (!part) return std::nullopt;

    // The tables of all parts lie in one list, tier after tier. With 5 tiers and 3 parts, tier 5
    // starts at table 0 and tier 6 at 3, while tier 4 gives -3, which means the part's own stats.
    const std::ptrdiff_t table = std::ssize(boss->Parts) * (tier - std::ssize(progression.Tiers));
    if (table >= std::ssize(progression.ExtendedStats)) return std::nullopt;
    const double* const health =
        (table < 0 ? part->Stats : *progression.ExtendedStats[table]).Find(CharacterStatType::Health);
    return health ? static_cast<int>(*health) : 0;
}

}  // namespace Havrel
