#pragma once

#include <array>

#include "core/Namespaces.h"

namespace OvrinNet {

/// What the age gate has found.
enum class LegislationState { Unknown, Inactive, Underage, Overage };
constexpr auto WireTexts(LegislationState) { return std::array{"N", "Disabled", "U", "O"}; }

}  // namespace OvrinNet
