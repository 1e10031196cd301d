#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Ostrel {

/// Of what one camera sees, that on a later layer is drawn in front, whatever its order and distance.
enum class SortingLayer : std::uint8_t { Background, Default, Characters, Ui, Popups, OverLoadingPopups };

}  // namespace Ostrel
