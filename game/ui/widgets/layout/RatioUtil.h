#pragma once

#include "engine/cameras/Camera.h"

namespace Havrel {

namespace RatioUtil {

/// What to add to an anchor at the side of a scene that was placed for 16:9, so that it stays in view on a
/// taller screen.
Vector3 GetRatioFitOffset(Vector3 anchor, const Camera& camera);

}  // namespace RatioUtil

}  // namespace Havrel
