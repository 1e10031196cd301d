#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Ovrin {

/// What is known of a value's length in bytes before it is written.
enum class SizeHint : std::uint32_t {
    Small,  // fewer than 128
    Large
};

}  // namespace Ovrin
