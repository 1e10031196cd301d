#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Where the arrow of a floating tooltip points.
enum class TooltipDirection { PoitingLeft, PointingRight, PointingUp, PoitingDown };

}  // namespace Havrel
