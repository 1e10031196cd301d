#pragma once

#include "engine/math/Vector2.h"

namespace Ostrel {

/// A component that catches touches on its object's rectangle.
class IHitTarget {
public:
    /// The point is in the object's own space, and may lie outside its rectangle.
    virtual bool IsHit(Vector2 point) const = 0;

protected:
    ~IHitTarget() = default;
};

/// A component that keeps touches from parts of its object and of all below it.
class IHitFilter {
public:
    virtual bool LetsThrough(Vector2 point) const = 0;

protected:
    ~IHitFilter() = default;
};

}  // namespace Ostrel
