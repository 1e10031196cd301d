#pragma once

#include <string_view>
#include <vector>

#include "core/Namespaces.h"

// A live event carries its ids in one text, with slashes between them: those of its campaign, for tracking,
// and its own.

namespace Havrel {

/// Some of them may be empty.
std::vector<std::string_view> GetEventIds(std::string_view trackingId);

/// The second one, by which the game knows the event. Fails when there is only one.
std::string_view GetTrackingId(std::string_view trackingId);

}  // namespace Havrel
