#pragma once

#include "engine/ui/controls/ControlEvent.h"
#include "engine/ui/controls/Selectable.h"

namespace Ostrel {

class Button : public Selectable {
public:
    /// Code may raise it as well, whether or not the button can be used.
    ControlEvent<> Clicked;

    void OnPointerClick(const PointerEvent&) override {
        if (CanBeUsed()) Clicked();
    }
};

}  // namespace Ostrel
