/*
 * Counts the tiers that a number of trophies has reached, by adding up whole leagues, part of the
 * current one and any endless tiers. It sorts its own copy of the leagues by their highest
 * requirement.
 */
#include "models/pvp/PvpUtil.h"

#include <algorithm>
#include <memory>

#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpTierLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "data/pvp/PvpLeagues.h"

namespace Havrel {
namespace {

int HighestRequirement(const std::shared_ptr<const PvpLeagueData>& league) {
    int highest = 0;
    for (const auto& tier : league->Tiers)
        highest = std::max(highest, tier->NbMinTrophyRequirement);
    return highest;
}

}  // namespace

int PvpUtil::GetLeagueTierIndex(int trophyNumber, const PvpLeagueData* currentLeague,
                                const IDatabaseService& database) {
    auto leagues = database.GetAll<PvpLeagueData>();
    std::ranges::stable_sort(leagues, {}, HighestRequirement);
    const int last = leagues.empty() ? 0 : GetLeagueLastTrophyRequirement(*leagues.back());
    const bool isEndless = trophyNumber >= last;

    int index = 0;
    for (const auto& league : leagues) {
        const bool isCurrent = !isEndless && currentLeague && league->Uid == currentLeague->Uid;
        // With three leagues of five tiers, the second being current and its tier number 2, the
        // sum is 5 + 2 = 7. In the endless range no league counts as current, so all 15 are added.
        index += isCurrent ? GetTierNumber(*league, trophyNumber) : static_cast<int>(league->Tiers.size());
        if (isCurrent && index > 0) break;
    }
    if (!isEndless) return index;

    const int step = database.GetConfig<PvpConfig>()->CasualEndlessTrophyNumber;
    // With 15 tiers, the last at 1000, and a step of 100, 1250 trophies give 17. A step of zero
    // would divide by zero, so it adds no endless tiers.
    return step == 0 ? index : index + (trophyNumber - last) / step;
}

}  // namespace Havrel
