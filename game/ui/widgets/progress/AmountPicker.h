#pragma once

#include "game/ui/widgets/progress/NumericProgressBarComponent.h"

namespace Havrel {

/// The numeric bar as the player sets it: with a handle, and the buttons "Less" and "More".
class AmountPicker : public NumericProgressBarComponent {
public:
    static void Build(Builder<AmountPicker>& ui);
};

}  // namespace Havrel
