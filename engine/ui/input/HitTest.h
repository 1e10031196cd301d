#pragma once

#include "engine/math/Vector2.h"

namespace Ostrel {

class GameObject;

/// The frontmost object of any canvas that catches a touch at this point of the screen, or none.
GameObject* HitTest(Vector2 point);

}  // namespace Ostrel
