/*
 * Checks the reward tables and energy settings of a guild raid, picks the reward for a tier and a
 * rank, and times the ramp-down before the end. Validation goes from the event down through tiers
 * and ranks to the single rewards, with one error string handed along. The lookups build on what
 * validation asks for: lists that aren't empty, and one entry of rank -1 in each tier.
 */
#include "data/live-events/missions/GuildRaidBossEvent.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/live-events/payloads/Verify.h"
#include "support/collections/ElementAt.h"

namespace Havrel {
namespace {

constexpr std::int64_t RampDownMs = 600'000;
constexpr int AnyRank = -1;

}  // namespace

bool GuildRaidRewardObject::IsValid(std::string& error) const {
    // The results are joined with &= and not with &&, so the later checks still run after a
    // failure and can report their own errors.
    bool isValid = Verify(!Rewards.empty(), "Rewards cannot be empty\n", error);
    isValid &= AreValid(Rewards, error);
    isValid &= Verify(GuildPoints >= 0, "Guild points cannot be negative\n", error);
    isValid &= Verify(MinimumRank == AnyRank || MinimumRank > 0,
                      "Miminum rank need to be above 0 or -1 (infinite)\n", error);
    return isValid;
}

const GuildRaidRewardObject& GuildRaidTierRewardObject::GetRewardForRank(int rank) const {
    // For an empty list min_element would give the end iterator, which must not be dereferenced.
    if (RewardsPerRank.empty()) throw IndexOutOfRangeException();
    // Validation allows no rank below -1, so in a valid list the smallest one marks the entry for
    // everybody else.
    const auto& forTheRest =
        *std::ranges::min_element(RewardsPerRank, {}, &GuildRaidRewardObject::MinimumRank);
    const GuildRaidRewardObject* nearest = nullptr;
    for (const auto& entry : RewardsPerRank) {
        // With entries for 1, 10 and -1, rank 7 gets the entry for 10, the lowest that still
        // reaches it. Rank 11 is past both and gets the one for -1.
        if (&entry == &forTheRest || entry.MinimumRank < rank) continue;
        if (!nearest || entry.MinimumRank < nearest->MinimumRank) nearest = &entry;
    }
    return nearest ? *nearest : forTheRest;
}

bool GuildRaidTierRewardObject::IsValid(std::string& error) const {
    const auto count = [this](int rank) {
        return std::ranges::count(RewardsPerRank, rank, &GuildRaidRewardObject::MinimumRank);
    };
    // Counts through the whole list for each entry, so two entries for rank 10 both fail.
    const auto isUnique = [&](const auto& entry) { return count(entry.MinimumRank) == 1; };
    bool isValid = Verify(!RewardsPerRank.empty(), "Rewards cannot be empty\n", error);
    isValid &=
        Verify(count(AnyRank) == 1, "Exactly one entry has to have a minimum rank of -1 (infinite)\n", error);
    isValid &= Verify(std::ranges::all_of(RewardsPerRank, isUnique),
                      "Duplicated minimum rank in the rewards list\n", error);
    isValid &= AreValid(RewardsPerRank, error);
    return isValid;
}

const GuildRaidTierRewardObject& GuildRaidRewardListObject::GetRewardsForTier(int index) const {
    // With three tiers, index 5 becomes 2. The signed size matters for an empty list, where the
    // last index has to be -1 and not a huge number.
    return ElementAt(RewardsPerTier, std::min<std::ptrdiff_t>(index, std::ssize(RewardsPerTier) - 1));
}

bool GuildRaidRewardListObject::IsValid(std::string& error) const {
    return Verify(!RewardsPerTier.empty(), "Rewards per tier cannot be empty\n", error) &&
           AreValid(RewardsPerTier, error);
}

std::int64_t GuildRaidBossEvent::RampsDownIn() const {
    // With 900,000 ms left the result is 300,000, with 400,000 left it is -200,000. An event
    // without an end takes the limit itself as its time left, which gives 0.
    return Actual.EndIn().value_or(RampDownMs) - RampDownMs;
}

bool GuildRaidBossEvent::IsInRampDown() const {
    const auto left = Actual.EndIn();
    // The time left can be within the limit while the event isn't active, so both are asked.
    return left && *left <= RampDownMs && Actual.IsActive();
}

bool GuildRaidBossEvent::IsContentValid(std::string& error) const {
    bool isValid = Verify(GuildRaidBossProgressionReference.Reference().has_value(),
                          "Raid boss progression reference is null or empty\n", error);
    isValid &= Verify(RewardList.has_value(), "The rewards per tier object should be set\n", error);
    // A missing list has already failed the check above. Testing for it again keeps the empty
    // optional from being dereferenced.
    isValid &=
        Verify(!RewardList || RewardList->IsValid(error), "The rewards per tiers object is invalid\n", error);
    isValid &= Verify(MaximumEnergy > 0, "Maximum energy needs to be above zero\n", error);
    isValid &= Verify(StartingEnergy <= MaximumEnergy,
                      "Starting energy should be less or equal than the maximum energy\n", error);
    isValid &= Verify(EnergyRefresRateInMinutes > 0,
                      "The energy refresh rate in minutes needs to be above zero\n", error);
    return isValid;
}

}  // namespace Havrel
