#pragma once

#include "client-kit/components/UIComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/tooltips/TooltipDirection.h"

namespace Havrel {

/// A box beside what was pressed, with an arrow that points at it. The box stays on the screen.
class ADynamicFloatingItemTooltip : public UIComponent {
protected:
    /// Returns the box, a column.
    static Builder<RectTransform> BuildBox(const Builder<RectTransform>& ui);

    /// Once the box has been filled.
    void ShowBeside(const RectTransform& source, TooltipDirection direction);

private:
    Wired<RectTransform> _offset;
    Wired<RectTransform> _poitingArrow;
};

}  // namespace Havrel
