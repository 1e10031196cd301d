#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

/// The keys that write no character. `Back` is a phone's back key, and Escape.
enum class Key { Back, Enter, Backspace, Delete, Left, Right, Home, End };

}  // namespace Ostrel
