#pragma once

#include <memory>
#include <span>

#include "stand-in/world/Call.h"

namespace Havrel {
struct Requirement;
}

namespace StandIn {

/// Of the caller. It knows those that ask for a level, a mission of the map or a tutorial, and takes all
/// others as met.
bool AreRequirementsMet(Call& call, std::span<const std::shared_ptr<const Requirement>> requirements);

}  // namespace StandIn
