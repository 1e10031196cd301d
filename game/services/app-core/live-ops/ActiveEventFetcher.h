#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "data/live-events/FimbrelEvent.h"

namespace Havrel {

class ServerDispatcher;

/// Asks the game server for its schedule, and makes the events of it, in the server's order. Those that this
/// client doesn't know or can't read are left out.
namespace ActiveEventFetcher {

using Events = std::vector<std::shared_ptr<const FimbrelEvent>>;

/// What runs between two times, in milliseconds.
Task<Events> GetActiveEventsForDateRange(Ref<ServerDispatcher> dispatcher, std::int64_t utcFrom,
                                         std::int64_t utcTo);
/// What runs at this moment.
Task<Events> GetActiveEvents(Ref<ServerDispatcher> dispatcher);

}  // namespace ActiveEventFetcher

}  // namespace Havrel
