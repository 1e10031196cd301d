/*
 * Looks up stored parts of the player's state by type and checks resource amounts against them.
 */
#include "models/state/PlayerStateService.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "data/ResourceState.h"
#include "data/logging/HvLogger.h"
#include "data/resources/ResourceAmounts.h"

namespace Havrel {

// Each miss is logged as an error, so HasState is the quiet way to ask.
std::shared_ptr<IState> PlayerStateService::Find(std::type_index type) const {
    if (const auto found = _states.find(type); found != _states.end()) return found->second;
    HvLogger::LogError(fmt::format("Could not find state data of type {} will use default", TypeName(type)));
    return nullptr;
}

bool PlayerStateService::CheckIfEnoughResource(std::string_view resourceUid,
                                               std::int64_t amountNeeded) const {
    const auto resources = Get<ResourceState>();
    // Without a resource state the answer is false, even for an amount of 0.
    return resources && HasEnoughResource(*resources, resourceUid, amountNeeded);
}

}  // namespace Havrel
