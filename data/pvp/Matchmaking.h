#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Havrel {

struct PvpConfig;

/// What the next refresh of the casual opponents costs, after so many of them. The first is free, and so is
/// the first after a period that began with the refresh at the timestamp.
int GetRefreshCasualMatchmakingCosts(const PvpConfig& config, int nbRefresh,
                                     std::int64_t firstRefreshTimestamp);

}  // namespace Havrel
