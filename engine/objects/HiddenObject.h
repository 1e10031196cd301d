#pragma once

#include "engine/objects/Component.h"

namespace Ostrel {

/// Marks an object that belongs to a library and lives for the whole run: whoever clears the scenes to start
/// the game anew leaves it alone.
class HiddenObject final : public Component {};

}  // namespace Ostrel
