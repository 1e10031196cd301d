#pragma once

#include <memory>
#include <vector>

#include "models/requirements/CharacterMatching.h"

namespace Havrel {

struct GroupBonusData;

/// The bonuses that a team's members carry, each with its members, in the order of the slots.
using TeamGroupBonuses = std::vector<std::pair<std::shared_ptr<const GroupBonusData>, CharacterList>>;

/// Empty slots may be among them.
TeamGroupBonuses CalculateTeamGroupBonuses(const CharacterList& team);

}  // namespace Havrel
