#pragma once

#include <memory>
#include <span>
#include <vector>

#include "models/requirements/RequirementModel.h"

namespace Havrel {

struct BattleRestriction;

/// What the restrictions ask of a team, in their order. A null one is skipped; so is, with a warning, what
/// isn't about characters.
std::vector<RequirementModel> SetupRequirementModels(
    std::span<const std::shared_ptr<const BattleRestriction>> restrictions);

/// Only what a restriction asks of the team's characters in general, not those that it names.
std::vector<RequirementModel> CharacterRequirementModels(const BattleRestriction& restriction);

}  // namespace Havrel
