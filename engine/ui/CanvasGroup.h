#pragma once

#include "engine/objects/Component.h"

namespace Ostrel {

/// Fades all that lies on and below its object, or keeps it from being used.
class CanvasGroup : public Component {
public:
    float Alpha = 1;
    /// Without this, touches pass through to what lies behind.
    bool BlocksInput = true;

    /// Controls below still catch touches when this is off, but do nothing.
    bool IsInteractable = true;

    /// Whether no group on or above the object forbids it.
    static bool AllowInteraction(const Transform& transform);
};

}  // namespace Ostrel
