/*
 * Reads raid progress from guild and boss records and supplies empty results for raids without
 * any. The damage total builds on GetContributions, so a current tier that has no stored
 * contributions yet counts as 0.
 */
#include "data/raids/RaidProgress.h"

#include <cstdint>
#include <utility>

#include "core/errors/Errors.h"
#include "data/GetGuildStorageResponse.h"
#include "data/GuildState.h"
#include "data/RaidBossResult.h"
#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"
#include "data/RaidState.h"

namespace Havrel {

const RaidBossTierContributions& GetContributions(const RaidBossResult& result, int tier) {
    // Static because a reference to it is returned, which has to outlive the call.
    static const RaidBossTierContributions none;
    if (tier < 0) throw IndexOutOfRangeException();
    // With three stored tiers, 0 to 2 give their own entry and 3 gives the empty one, while -1 has
    // already thrown.
    return tier < std::ssize(result.ContributionsPerTier) ? *result.ContributionsPerTier[tier] : none;
}

int GetTotalDamageDoneToCurrentTier(const RaidBossResult& result) {
    // Summed in 64 bits, so that a total beyond int is noticed by the check below instead of
    // overflowing on the way.
    std::int64_t total = 0;
    for (const auto& [accountId, contribution] :
         GetContributions(result, result.CurrentTierZeroBased).AccountIdToDamageContribution)
        total += contribution->DamageDone;
    if (!std::in_range<int>(total)) throw OverflowException("The damage to a raid boss is out of range.");
    return static_cast<int>(total);
}

int GetNextTierToClaimForEvent(const GuildState& guild, std::string_view eventTrackingId) noexcept {
    // The current raid comes first, so it wins if both carry the id. Either pointer may be null.
    for (const auto* raid : {guild.CurrentRaidState.get(), guild.PreviousRaidState.get()}) {
        if (raid && raid->EventTrackingId == eventTrackingId) return raid->NextTierToClaim;
    }
    return 0;
}

bool IsValid(const GetGuildStorageResponse& response) noexcept {
    return response.GuildBossStorage && response.GuildState;
}

// Each call makes a new object that the caller may fill in, unlike the shared constant below.
std::shared_ptr<RaidBossResult> CreateEmptyHistory() { return std::make_shared<RaidBossResult>(); }

const RaidBossResult& EmptyRaidBossResult() {
    static const RaidBossResult empty;
    return empty;
}

}  // namespace Havrel
