#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// What made a cast: a status effect that brings an ability, an effect that forces one, or a character
/// itself.
enum class AbilityOrigin { Inflict, ForceAbility, Direct };

}  // namespace Havrel
