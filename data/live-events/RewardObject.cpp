/*
 * Accepts a reward that names a resource or a pool; either is enough, whatever the amount.
 */
#include "data/live-events/RewardObject.h"

#include "data/live-events/payloads/Verify.h"

namespace Havrel {

bool RewardObject::IsValid(std::string& error) const {
    return Verify(Resource.Reference() || Pool.Reference(), "Resource can't be null or blank.\n", error);
}

}  // namespace Havrel
