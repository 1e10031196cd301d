#pragma once

#include <compare>
#include <cstdint>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct RaidBossTierContributions;
struct RaidDamageContribution;

/// More damage is greater, and of equal damage the later.
std::weak_ordering CompareTo(const RaidDamageContribution& left,
                             const RaidDamageContribution& right) noexcept;

/// The members of a guild by what they have done to one tier of a raid boss, as it was when the ranking was
/// made.
class RaidRanking {
public:
    explicit RaidRanking(const RaidBossTierContributions& contributions);

    /// 0 for the greatest contribution, -1 for an account without any.
    int GetRank(std::int64_t accountId) const noexcept;

private:
    std::vector<std::int64_t> _accountIds;
};

}  // namespace Havrel
