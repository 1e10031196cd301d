#pragma once

#include "engine/graphics/RectMask.h"

namespace Ostrel {

/// Lets what lies below its object show only within the triangles of the object's graphic, whatever mesh
/// modifiers have made of them.
class Mask : public RectMask {
public:
    bool ShowsGraphic = true;

    void AddOutline(std::vector<Vector2>& points) override;
};

}  // namespace Ostrel
