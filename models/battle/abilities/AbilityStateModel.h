/*
 * Pairs a shared, read-only ability record with a level.
 */
#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

struct AbilityData;

struct AbilityStateModel {
    std::shared_ptr<const Havrel::AbilityData> AbilityData;
    int AbilityLevel = 0;
};

}  // namespace Havrel
