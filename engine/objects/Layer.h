#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Ostrel {

/// Says which cameras see an object. None sees `HiddenUI`, nor can it be touched.
enum class Layer : std::uint8_t { Default, UI, HiddenUI, Outline };

}  // namespace Ostrel
