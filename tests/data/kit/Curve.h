/*
 * Moves a list of steps into a new IntCurve and hands it out shared and read-only.
 */
#pragma once

#include <memory>
#include <vector>

#include "data/IntCurve.h"

namespace Havrel {

inline std::shared_ptr<const IntCurve> Curve(std::vector<std::int32_t> steps) {
    auto curve = std::make_shared<IntCurve>();
    curve->Curve = std::move(steps);
    return curve;
}

}  // namespace Havrel
