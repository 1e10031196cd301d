#pragma once

#include "engine/math/Vector3.h"

namespace Havrel {

/// Whoever runs the battle, as far as the board's input has to ask it.
class IBoardInputGate {
public:
    virtual bool IsThereBlockingActionIncoming() const = 0;
    virtual bool CanPlayerInteractWithBoard() const = 0;
    virtual void ShowInputBlockedAtPosition(Vector3 worldPoint) = 0;

protected:
    ~IBoardInputGate() = default;
};

}  // namespace Havrel
