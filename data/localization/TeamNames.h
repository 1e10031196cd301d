#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// What the player's team with this number is called. They count from 1.
std::string GetLocalizedTeamIndexText(int teamIndex);

}  // namespace Havrel
