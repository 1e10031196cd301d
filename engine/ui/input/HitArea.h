#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/input/IHitTarget.h"

namespace Ostrel {

/// Catches the touches on its object's rectangle, and draws nothing.
class HitArea : public Component, public IHitTarget {
public:
    bool IsHit(Vector2 point) const override { return GetRectTransform()->LocalRect().Contains(point); }
};

}  // namespace Ostrel
