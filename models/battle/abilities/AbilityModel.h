#pragma once

#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class CastAbility;

/// The casts in force, in the order in which they were cast.
struct AbilityModel {
    std::vector<std::shared_ptr<CastAbility>> ActiveAbilities;
};

}  // namespace Havrel
