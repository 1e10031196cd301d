#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/ui/input/IHitTarget.h"

namespace Ostrel {

/// Lets what lies below its object show, and be touched, only within its rectangle.
class RectMask : public Component, public IHitFilter {
public:
    float CornerRadius = 0;

    /// Adds points in its own space. What shows is the convex outline around them.
    virtual void AddOutline(std::vector<Vector2>& points);

    bool LetsThrough(Vector2 point) const override;
};

}  // namespace Ostrel
