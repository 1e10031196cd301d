#pragma once

#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class RosterCharacterModel;
class RosterModel;

/// Up to two, drawn from the five strongest recruits of each faction.
std::vector<std::shared_ptr<RosterCharacterModel>> GetShowcaseCharacters(const RosterModel& roster);

}  // namespace Havrel
