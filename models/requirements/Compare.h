/*
 * Compares two whole numbers by an operator that comes from data; 64 bits hold both levels and
 * resource amounts.
 */
#pragma once

#include <cstdint>

#include "core/errors/Errors.h"
#include "data/RequirementComparison.h"

namespace Havrel {

/// The player's value stands on the left.
inline bool Compare(std::int64_t own, RequirementComparison comparison, std::int64_t required) {
    switch (comparison) {
        case RequirementComparison::Equal:
            return own == required;
        case RequirementComparison::Less:
            return own < required;
        case RequirementComparison::Greater:
            return own > required;
        case RequirementComparison::LessEqual:
            return own <= required;
        case RequirementComparison::GreaterEqual:
            return own >= required;
    }
    // Reached when the value is none of the enumerators above, so an unknown comparison fails
    // loudly instead of counting as unmet.
    throw ArgumentOutOfRangeException("comparison");
}

}  // namespace Havrel
