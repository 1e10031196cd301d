#pragma once

#include "core/Namespaces.h"

namespace Havrel {

struct ResourceData;

/// Titles, portraits and frames of the player's profile.
bool IsPlayerProfileResource(const ResourceData& resource) noexcept;

}  // namespace Havrel
