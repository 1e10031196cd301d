#pragma once

#include <optional>

#include "core/Namespaces.h"
#include "sdk/analytics/records/UUID.h"

namespace Havrel {

/// The records of the analytics SDK, some of which have the names of the game's own.
namespace Tracked = Talvera::Events;

/// What later events link to. None when nothing was sent.
using EventId = std::optional<Tracked::UUID>;

}  // namespace Havrel
