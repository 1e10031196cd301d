#pragma once

#include "engine/math/Rect.h"
#include "engine/objects/Component.h"

namespace Ostrel {

/// Lets the renderers on and below its object show only within a rectangle of its own space.
class SpriteMask final : public Component {
public:
    Rect Area{-0.5f, -0.5f, 1, 1};
};

}  // namespace Ostrel
