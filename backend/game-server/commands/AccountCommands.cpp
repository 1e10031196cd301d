/*
 * Makes the id by which a repeated donation is known.
 */
#include "backend/game-server/commands/AccountCommands.h"

#include "backend/core/services/Provider.h"
#include "backend/core/time/TirroTime.h"
#include "backend/game-server/commands/OperationCounters.h"

namespace OvrinNet {

std::int64_t RegisterResourceDonationRequest::NewOperationUid() {
    const std::int64_t count = Provider::Resolve<OperationCounters>()->Next("c.rd") + 1;
    // The count takes the lowest eight bits and the timestamp those above: timestamp 1000 with a
    // first count of 1 gives 256001. So 256 different ids fit into one timestamp.
    return Provider::Resolve<TirroTime>()->CurrentUnixTimestamp() << 8 | (count & 0xFF);
}

}  // namespace OvrinNet
