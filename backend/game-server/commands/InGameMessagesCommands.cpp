/*
 * Makes the reference id that goes out with a message.
 */
#include "backend/game-server/commands/InGameMessagesCommands.h"

#include <fmt/format.h>

#include "backend/core/services/Provider.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/game-server/commands/OperationCounters.h"

namespace OvrinNet {

std::string NewMessageRefId(std::string_view command) {
    // For account 42 at timestamp 1000, the first message of a command gets "42-1000-0" if its
    // count is still unused, and the next within that timestamp "42-1000-1".
    return fmt::format("{}-{}-{}", Provider::Resolve<AccountInformation>()->AccountId(),
                       Provider::Resolve<TirroTime>()->CurrentUnixTimestamp(),
                       Provider::Resolve<OperationCounters>()->Next(command));
}

}  // namespace OvrinNet
