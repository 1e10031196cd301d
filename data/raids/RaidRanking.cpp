/*
 * Turns the contributions to one tier into a list of account ids sorted greatest first, so that a
 * position in the list is the rank. The constructor sorts once, and GetRank then just searches the
 * list.
 */
#include "data/raids/RaidRanking.h"

#include <algorithm>
#include <tuple>

#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"

namespace Havrel {

std::weak_ordering CompareTo(const RaidDamageContribution& left,
                             const RaidDamageContribution& right) noexcept {
    return std::tie(left.DamageDone, left.TimestampMs) <=> std::tie(right.DamageDone, right.TimestampMs);
}

RaidRanking::RaidRanking(const RaidBossTierContributions& contributions) {
    const auto& byAccount = contributions.AccountIdToDamageContribution;
    _accountIds.reserve(byAccount.size());
    for (const auto& [accountId, contribution] : byAccount)
        _accountIds.push_back(accountId);
    std::ranges::stable_sort(_accountIds, [&](std::int64_t left, std::int64_t right) {
        // Above 0 sorts downwards: damage 50, 80 at time 10 and 80 at time 20 become 80 at 20, 80
        // at 10, 50.
        return CompareTo(*byAccount[left], *byAccount[right]) > 0;
    });
}

int RaidRanking::GetRank(std::int64_t accountId) const noexcept {
    const auto found = std::ranges::find(_accountIds, accountId);
    return found == _accountIds.end() ? -1 : static_cast<int>(found - _accountIds.begin());
}

}  // namespace Havrel
