/*
 * Checks a list of rewards and adds up its amounts by resource, looking each resource up in the
 * database that the caller passes.
 */
#include "data/live-events/RewardListObject.h"

#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/payloads/Verify.h"

namespace Havrel {

bool RewardListObject::IsValid(std::string& error) const { return AreValid(Rewards, error); }

PotentialRewards RewardListObject::GetPotentialRewards(const IDatabaseService& database) const {
    PotentialRewards amounts;
    for (const RewardObject& reward : Rewards) {
        // Rewards without resource data are skipped here, since the sums are keyed by that data.
        // Two rewards of 50 and 70 of one resource become a single 120.
        if (const auto resource = reward.Resource.GetData(database))
            amounts.GetOrAdd(resource) += reward.Amount;
    }
    return amounts;
}

}  // namespace Havrel
