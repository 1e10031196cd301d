/*
 * Makes a second GameContent from the project's folder and puts weakened raid records into its
 * design. Records and stat tables are copied before they are changed and then set anew, so the
 * shared SampleContent keeps its full strength.
 */
#include "tests/content/reader/kit/SmallRaids.h"

#include "data/CharacterStatType.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/stats/CharacterStats.h"

namespace Havrel {
namespace {

using Stats = OrderedDictionary<CharacterStatType, double>;

/// From 0.
void MakeSmall(Stats& stats, int tier) {
    // Attack goes up by 43 a tier: 90, 133, 176, 219. Stats that are neither attack nor health
    // keep their values.
    for (auto& [stat, value] : stats) {
        if (IsAttackStat(stat)) value = 90 + 43 * tier;
    }
    stats[CharacterStatType::Health] = 6000 << tier;
}

/// The main part comes first among a boss's parts, and among the tables for them.
void MakeSmall(const GuildRaidBossProgressionData& raid, DesignRecords& design) {
    const auto small = std::make_shared<GuildRaidBossProgressionData>(raid);
    int tier = 0;
    std::size_t parts = 0;
    for (const auto& data : raid.Tiers) {
        const auto boss = design.Get<RaidBossData>(data->RaidBossData.Uid);
        const auto part =
            std::make_shared<RaidBossPartData>(*design.Get<RaidBossPartData>(boss->Parts.front().Uid));
        MakeSmall(part->Stats, tier++);
        design.Set(part);
        parts = boss->Parts.size();
    }
    // The tables stand in groups of one per part, so with three parts those of the main part are
    // 0, 3 and 6. The tier counts on from the loop above.
    for (std::size_t table = 0; table < small->ExtendedStats.size(); table += parts) {
        // Copying the raid copied just the pointers to its tables, so the table itself needs a
        // copy too.
        const auto stats = std::make_shared<Stats>(*small->ExtendedStats[table]);
        MakeSmall(*stats, tier++);
        small->ExtendedStats[table] = stats;
    }
    design.Set(small);
}

}  // namespace

const GameContent& ContentWithSmallRaids() {
    static const auto content = [] {
        auto own = std::make_unique<GameContent>(ProjectFolder() / "content");
        // Walks the raids of the other content, so that setting records doesn't disturb the walk.
        for (const auto& raid : SampleContent().Design().GetAll<GuildRaidBossProgressionData>())
            MakeSmall(*raid, own->Design());
        return own;
    }();
    return *content;
}

}  // namespace Havrel
